import { openApp } from '@tests/openApp'
import { expect, test } from 'vitest'
import { startSession } from './startSession'

async function openWishlist() {
  const { store, storefront } = await openApp({ path: '/wishlist' })
  await startSession(store)
  const { user, basket, wishlist } = store.state
  return {
    state: { user: { ...user, session_started: 0 }, basket, wishlist },
    calls: await storefront.getCalls('/api'),
  }
}

test('a newcomer, who has nothing to restore, ends up where a guest does whose entries are empty', async () => {
  const newcomer = await openWishlist()
  expect(newcomer.state.user.userSessionInitStatus).toBe(true)
  localStorage.setItem('shop/wishlist/default-wishlist', '[]')
  expect(newcomer).toEqual(await openWishlist())
})
