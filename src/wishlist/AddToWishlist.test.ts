/*
 * A signed-in customer clicks the heart while one wishlist request is set to fail, so the button
 * is seen first pressed, then released.
 */
import { openApp } from '@tests/openApp'
import { expect, test } from 'vitest'
import AddToWishlist from './AddToWishlist.vue'

test('the heart answers at once, and takes it back when the storefront refuses', async () => {
  const { store, storefront, mount } = await openApp()
  const { token } = await storefront.signIn()
  localStorage.setItem('shop/user/current-token', token)
  await store.dispatch('user/startSession')
  const heart = mount(AddToWishlist, { props: { product: { id: 5, childId: 1 } } }).get('button')
  await storefront.addFault({ path: '/api/ext/bx-user/wishlist', do: 'fail', status: 400, times: 1 })

  await heart.trigger('click')
  // Read without polling: a heart that waited for the storefront's reply would not be pressed yet.
  expect(heart.attributes('aria-pressed')).toBe('true')
  await expect.poll(() => heart.attributes('aria-pressed')).toBe('false')
  expect(store.getters['notification/notifications']).toMatchObject([{ type: 'error' }])
  expect(store.state.wishlist.isLoading).toBe(false)
})
