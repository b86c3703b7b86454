import { expect } from 'vitest'
import { test, untilAlive } from './browserTest'

test('the start page comes alive, also after a reload', async ({ openPage }) => {
  const page = await openPage('/')
  expect(await page.title()).toBe('Вельмора — одежда, обувь и аксессуары')
  await page.reload()
  await untilAlive(page)
})
