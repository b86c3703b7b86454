/*
 * Tests the notification module through a real store: how long notices stay, what closing one does
 * to the others, and how repeated texts are treated. Each test opens its own app and moves a fake
 * clock by hand.
 */
import { afterEach, expect, test, vi } from 'vitest'
import '../log/sendLogRecord' // loaded before the tests: or one's reports would be sent in the next one
import { openApp } from '@tests/openApp'
import type { NotificationRecord } from './notification'

async function openList() {
  const { store, storefront } = await openApp()
  // Only setTimeout is faked, and only after the app has opened, so its start runs on real time.
  vi.useFakeTimers({ toFake: ['setTimeout'] })
  return {
    storefront,
    show: (message: string, more: Partial<NotificationRecord> = {}) =>
      store.dispatch('notification/spawnNotification', { type: 'success', message, ...more }),
    close: (index?: number) => store.dispatch('notification/removeNotification', index),
    read: () => store.getters['notification/notifications'].map(({ message }) => message).join(' '),
  }
}
afterEach(() => void vi.useRealTimers())

test('each notice has a life of its own', async () => {
  const { show, read } = await openList()
  // Zero does not mean "at once": it falls back to the default of 5000.
  await show('brief', { timeToLive: 0 })
  vi.advanceTimersByTime(1000)
  await show('next')
  await show('long', { timeToLive: 10_000 })
  await show('lasting', { hasNoTimeout: true })

  // The clock is now at 4999. "brief" goes at 5000, "next", made at 1000, goes at 6000, and "long"
  // at 11000.
  vi.advanceTimersByTime(3999)
  expect(read()).toBe('brief next long lasting')
  vi.advanceTimersByTime(1)
  expect(read()).toBe('next long lasting')
  vi.advanceTimersByTime(1000)
  expect(read()).toBe('long lasting')
  vi.advanceTimersByTime(60_000)
  expect(read()).toBe('lasting')
})

test('a notice that was closed takes no other with it', async () => {
  const { show, close, read } = await openList()
  await show('first')
  await show('second')
  await show('third', { hasNoTimeout: true })
  await close(0)
  expect(read()).toBe('second third')
  // Without an index the newest goes, here "third".
  await close()
  await show('fourth', { hasNoTimeout: true })
  // The timer of "first" still fires but no longer finds its notice, so it must not remove another
  // one.
  vi.advanceTimersByTime(5000)
  expect(read()).toBe('fourth')
  await close()
  // Closing with nothing left does nothing.
  await close()
  expect(read()).toBe('')
})

test('the same text twice in a row is shown and reported once', async () => {
  const { storefront, show, read } = await openList()
  // Only the newest notice is compared, so the last "A", coming after "B", is shown again: four
  // calls, three notices.
  for (const message of ['A', 'A', 'B', 'A']) await show(message, { context: message === 'B' ? 'Корзина' : '' })
  expect(read()).toBe('A B A')
  await expect.poll(storefront.getLogs).toHaveLength(3)
  expect(await storefront.getLogs()).toContainEqual(
    expect.objectContaining({ type: 'info', message: 'B', tags: ['showNotificationsForUser', 'Корзина'] }),
  )
})
