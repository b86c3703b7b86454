import { expect } from 'vitest'
import { buildConfig } from '@/app/config'
import { createRoutes } from '@/app/routes'
import { test } from './browserTest'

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

test.concurrent.for(addresses)('%s opens its screen, with scripts and without', async (address, { openPage }) => {
  const [page, plainPage] = await Promise.all([openPage(address), openPage(address, { javaScriptEnabled: false })])
  const title = plainPage.getByRole('heading', { level: 1 })
  expect(await title.textContent()).toBe(await page.getByRole('heading', { level: 1 }).textContent())
  expect(new URL(page.url()).pathname).toBe(address)
  expect(await title.textContent()).not.toBe('Страница не найдена')
})
