import { createRoutes } from '@/app/routes'
import { buildConfig } from '@/core/config'
import { brands } from '../sample/assortment/brands'
import { categories } from '../sample/assortment/categories'
import { getProducts } from '../sample/assortment/products'
import { test as base, untilAlive } from './browserTest'

/** Uses the build that also reports where the browser has drawn something else than the server. */
const test = base.extend('build', 'dist/tests')

/**
 * Values for the parameters of the routes, some of them only behind a certain part of the path. Any other parameter is
 * "1".
 */
const samples: Record<string, string> = {
  prefix_url: 'kazan',
  'catalog/slug': categories[0].slug,
  'brands/slug': brands[0].url_key,
  'i/slug': 'about',
  'product/url_key': getProducts()[0].record.url_key!,
  'actions/url_key': 'nedelya-platev',
  'shops/shop': 'VL101',
  rest: '-limited-edition',
}

const fill = (path: string) =>
  path.replace(/((?:\w+\/)?):(\w+)(?:\(([^()]*)\))?[?*+]*/g, (_, before, name, pattern = '') => {
    if (/^\w+$/.test(pattern)) return before + pattern
    return before + (samples[before + name] ?? samples[name] ?? (pattern === '.*' ? '' : '1'))
  })
const pages = createRoutes(buildConfig, [])
  .flatMap(({ path, alias = [], meta }) => [path, ...alias].map(path => ({ path, meta })))
  // Without a letter's link or a cart, these pages lead elsewhere.
  .filter(({ path }) => !/pathMatch|createpassword|confirm_email|checkout/.test(path))
  .map(({ path, meta }) => ({
    address: fill(path),
    isClosed: meta?.requiresAuth,
    // These pages show what belongs to the customer, whom only the browser knows.
    isPersonal: /cart|myAccount/.test(meta?.rootComponent ?? ''),
  }))

const isInCity = ({ address }: { address: string }) => address.startsWith(`/${samples.prefix_url}`)

test.concurrent.for([
  ['without a city', pages.filter(page => !isInCity(page))],
  ['in a city', pages.filter(isInCity)],
] as const)(
  'every address %s opens its screen, with scripts and, unless it is the customer’s own, without',
  { timeout: 300_000 },
  async ([, pages], { storefront, openPage, expect }) => {
    const { token } = await storefront.signIn()
    const guest = await openPage('/')
    const customer = await openPage('/', { token })
    const titleIn = (html: string) =>
      guest.evaluate(html => new DOMParser().parseFromString(html, 'text/html').querySelector('h1')?.textContent, html)

    for (const { address, isClosed, isPersonal } of pages) {
      const page = isClosed ? customer : guest
      const title = page.getByRole('heading', { level: 1 })
      const answer = (await page.goto(address))!
      await untilAlive(page)
      const shown = await title.textContent({ timeout: 5_000 }).catch(() => 'no title')
      expect
        .soft([answer.status(), isPersonal ? shown : await titleIn(await answer.text())], address)
        .toEqual([200, shown])
      expect.soft(new URL(page.url()).pathname).toBe(address)
    }
  },
)
