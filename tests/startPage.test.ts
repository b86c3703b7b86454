import { gzipSync } from 'node:zlib'
import type { Page } from 'playwright-core'
import { expect } from 'vitest'
import { test, untilAlive } from './browserTest'

test('the start page comes alive, also after a reload', async ({ openPage }) => {
  const page = await openPage('/')
  expect(await page.title()).toBe('Вельмора')
  await page.reload()
  await untilAlive(page)
})

test.for([
  ['the empty frame', '/error', 55],
  ['the start page', '/', 75],
] as const)('%s (%s) loads at most %i KB of script on a phone', async ([, path, limit], { openPage }) => {
  const scripts = new Map<string, Promise<Buffer>>()
  const collect = (page: Page) =>
    page.on('response', answer => {
      if (answer.headers()['content-type']?.includes('javascript')) scripts.set(answer.url(), answer.body())
    })
  const page = await openPage(path, { width: 412, prepare: collect })
  await page.waitForLoadState('networkidle')
  await page.waitForTimeout(2000)

  const sizes = await Promise.all(
    [...scripts].map(async ([url, script]) => [new URL(url).pathname, gzipSync(await script).length] as const),
  )
  const total = sizes.reduce((sum, [, size]) => sum + size, 0)
  expect(total / 1024, sizes.map(size => size.join(' ')).join('\n')).toBeLessThanOrEqual(limit)
})
