/*
 * Builds the phone app and runs it in an ordinary browser, with `serveApp` answering in place of
 * the phone's shell. The page opens under the app's own address with its route in the hash, and
 * must show the same screen after a reload.
 */
import { existsSync } from 'node:fs'
import type { Page } from 'playwright-core'
import { beforeAll, expect, inject } from 'vitest'
import { buildConfig } from '@/core/config'
import { test, untilAlive } from './browserTest'
import { run } from './run'

beforeAll(() => run('npm run build:phone'), 60_000)

/**
 * Serves the app as the phone's shell does: the app's own files come from the build, everything else from the shop's
 * site.
 */
const serveApp = (page: Page) =>
  page.route(`${buildConfig.baseUrl}/**`, async route => {
    const { pathname, search } = new URL(route.request().url())
    const file = `dist/android${pathname === '/' ? '/index.html' : pathname}`
    if (existsSync(file)) return route.fulfill({ path: file })
    // The answer is fetched from another address, but the browser sees it as coming from the app's
    // own.
    return route.fulfill({ response: await route.fetch({ url: inject('siteUrl') + pathname + search }) })
  })

test('the phone app runs in a browser', async ({ openPage }) => {
  const calls: string[] = []
  const page = await openPage('/#/kazan/brands', { width: 390, baseURL: buildConfig.baseUrl, prepare: serveApp })
  // Attached after the opening, so what was requested during it is not in `calls`.
  page.on('request', request => calls.push(new URL(request.url()).pathname))
  const title = page.getByRole('heading', { level: 1 })
  expect(await title.textContent()).toBe('Бренды')

  await page.reload()
  await untilAlive(page)
  expect(await title.textContent()).toBe('Бренды')
  expect(new URL(page.url()).hash).toBe('#/kazan/brands')
  expect(calls).toContain('/mobile-es/cities')
})
