import { expect } from 'vitest'
import { test, untilAlive } from './browserTest'

test('the shop opens without a network once it has been kept for that', async ({ openPage }) => {
  const page = await openPage('/', { serviceWorkers: 'allow', expected: /ERR_INTERNET_DISCONNECTED/ })
  await page.evaluate(() => navigator.serviceWorker.ready)
  await page.context().setOffline(true)
  await page.goto('/error')
  await untilAlive(page)
  expect(await page.getByRole('heading', { level: 1 }).textContent()).toBe('Что-то пошло не так...')
})
