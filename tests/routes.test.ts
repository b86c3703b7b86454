import type { Page } from 'playwright-core'
import { createRoutes } from '@/app/routes'
import { buildConfig } from '@/core/config'
import { test, untilAlive } from './browserTest'

/** What stands in for the parameters of the route table; for any other it is "1". */
const samples: Record<string, string> = { prefix_url: 'kazan' }

const fill = (path: string) =>
  path.replace(/:(\w+)(?:\(([^()]*)\))?[?*+]*/g, (_, name, pattern = '') =>
    /^\w+$/.test(pattern) ? pattern : pattern === '.*' ? '' : (samples[name] ?? '1'),
  )
const pages = createRoutes(buildConfig, [])
  .flatMap(({ path, alias = [], meta }) => [path, ...alias].map(path => ({ path, isClosed: meta?.requiresAuth })))
  .filter(({ path }) => !path.includes('pathMatch'))
  .map(({ path, isClosed }) => ({ address: fill(path), isClosed }))

const isInCity = ({ address }: { address: string }) => address.startsWith(`/${samples.prefix_url}`)

test.concurrent.for([
  ['without a city', pages.filter(page => !isInCity(page))],
  ['in a city', pages.filter(isInCity)],
] as const)(
  'every address %s opens its screen, with scripts and, unless it is closed, without',
  { timeout: 120_000 },
  async ([, pages], { storefront, openPage, expect }) => {
    const { token } = await storefront.signIn()
    const [page, plainPage] = await Promise.all([openPage('/', { token }), openPage('/', { javaScriptEnabled: false })])
    const titleOf = (page: Page) =>
      page
        .getByRole('heading', { level: 1 })
        .textContent({ timeout: 5_000 })
        .catch(() => 'no title')

    for (const { address, isClosed } of pages) {
      const [answer] = await Promise.all([plainPage.goto(address), page.goto(address).then(() => untilAlive(page))])
      const title = await titleOf(page)
      expect.soft([answer!.status(), isClosed ? title : await titleOf(plainPage)], address).toEqual([200, title])
      expect.soft(new URL(page.url()).pathname).toBe(address)
    }
  },
)
