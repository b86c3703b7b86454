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
const addresses = createRoutes(buildConfig, [])
  .flatMap(({ path, alias = [] }) => [path, ...alias])
  .filter(path => !path.includes('pathMatch'))
  .map(fill)

const isInCity = (address: string) => address.startsWith(`/${samples.prefix_url}`)

test.concurrent.for([
  ['without a city', addresses.filter(address => !isInCity(address))],
  ['in a city', addresses.filter(isInCity)],
] as const)(
  'every address %s opens its screen, with scripts and without',
  { timeout: 120_000 },
  async ([, addresses], { openPage, expect }) => {
    const [page, plainPage] = await Promise.all([openPage('/'), openPage('/', { javaScriptEnabled: false })])
    const titleOf = (page: Page) => page.getByRole('heading', { level: 1 }).textContent()

    for (const address of addresses) {
      const [answer] = await Promise.all([plainPage.goto(address), page.goto(address).then(() => untilAlive(page))])
      expect.soft([answer!.status(), await titleOf(plainPage)], address).toEqual([200, await titleOf(page)])
      expect.soft(new URL(page.url()).pathname).toBe(address)
    }
  },
)
