import { openApp } from '@tests/openApp'
import { expect, test } from 'vitest'
import { startSession } from './startSession'

async function openPage() {
  const { store, storefront } = await openApp({ path: '/about' })
  await startSession(store)
  const { user, basket, wishlist } = store.state
  return {
    state: { user: { ...user, session_started: 0 }, basket, wishlist },
    calls: await storefront.getCalls('/api'),
  }
}

test('a newcomer, who has nothing to restore, ends up where a guest does whose entries are empty', async () => {
  const newcomer = await openPage()
  expect(newcomer.state.user.userSessionInitStatus).toBe(true)
  localStorage.setItem('shop/wishlist/default-wishlist', '[]')
  expect(newcomer).toEqual(await openPage())
})
