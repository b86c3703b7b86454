/*
 * Checks the service worker: that it makes the shop open offline, takes over files from an earlier
 * cache, and refuses to install when page and files don't belong together. The tests switch
 * service workers on for their pages and wait for the worker's state before they look at the
 * result. The last one serves a changed copy of `dist` from a site of its own.
 */
import { cpSync, mkdtempSync, readFileSync, rmSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { expect, inject, onTestFinished } from 'vitest'
import { test, untilAlive } from './browserTest'
import { builtFile } from './builtFile'
import { startSite } from './startSite'

test('the shop opens without a network once it has been kept for that', async ({ openPage }) => {
  const page = await openPage('/', { serviceWorkers: 'allow', expected: /ERR_INTERNET_DISCONNECTED/ })
  // `ready` resolves once a worker is active, and so after its installation has ended. Going
  // offline earlier could cut off what it still has to fetch.
  await page.evaluate(() => navigator.serviceWorker.ready)
  await page.context().setOffline(true)
  await page.goto('/error')
  await untilAlive(page)
  expect(await page.getByRole('heading', { level: 1 }).textContent()).toBe('Что-то пошло не так...')
})

test('what the last build already had is not loaded again for offline use', async ({ openPage }) => {
  const page = await openPage('/', { serviceWorkers: 'allow' })
  const kept = await page.evaluate(async file => {
    const lastBuild = await caches.open('last build')
    // The entry must be there before the installation looks for it. Its text differs from the real
    // file, so it shows later whether the file was copied or loaded anew.
    await lastBuild.put(file, new Response('from the last build'))
    await navigator.serviceWorker.ready
    // The name of the new cache isn't known here, so it is found as the one that isn't the old
    // cache.
    const [thisBuild = ''] = (await caches.keys()).filter(name => name !== 'last build')
    return (await (await caches.open(thisBuild)).match(file))?.text()
  }, builtFile('src/account/page/MyAccount.vue'))
  expect(kept).toBe('from the last build')
})

test('while a release comes, the page of an older server is not kept with the files of the new one', async ({
  openPage,
}) => {
  const folder = mkdtempSync(join(tmpdir(), 'shop-'))
  onTestFinished(() => rmSync(folder, { recursive: true }))
  cpSync('dist', folder, { recursive: true })
  const index = join(folder, 'client/index.html')
  const account = builtFile('src/account/page/MyAccount.vue')
  // The page now names a script that differs from the one in this build, as a page from another
  // release would.
  writeFileSync(index, readFileSync(index, 'utf8').replace(account, '/assets/0.js'))
  const site = await startSite(inject('storefrontUrl'), {}, folder)
  onTestFinished(site.close)

  const page = await openPage('/error', { baseURL: site.url, serviceWorkers: 'allow' })
  const state = await page.evaluate(async () => {
    const { installing } = await navigator.serviceWorker.register('/service-worker.js')
    // The first change of state is enough: an installing worker becomes either `installed` or, if
    // the installation fails, `redundant`.
    await new Promise(resolve => installing!.addEventListener('statechange', resolve))
    return installing!.state
  })
  expect(state).toBe('redundant')
})
