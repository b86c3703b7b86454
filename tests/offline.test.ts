import { expect } from 'vitest'
import { test, untilAlive } from './browserTest'
import { builtFile } from './builtFile'

test('the shop opens without a network once it has been kept for that', async ({ openPage }) => {
  const page = await openPage('/', { serviceWorkers: 'allow', expected: /ERR_INTERNET_DISCONNECTED/ })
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
    await lastBuild.put(file, new Response('from the last build'))
    await navigator.serviceWorker.ready
    const [thisBuild = ''] = (await caches.keys()).filter(name => name !== 'last build')
    return (await (await caches.open(thisBuild)).match(file))?.text()
  }, builtFile('src/account/page/MyAccount.vue'))
  expect(kept).toBe('from the last build')
})
