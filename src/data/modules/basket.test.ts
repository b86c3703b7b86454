/*
 * Runs the short loading of the cart against a test storefront: for a guest without a cart, for a
 * customer who still holds a guest's token, and for a cart that the server no longer knows. Tokens
 * are put straight into localStorage.
 */
import { openApp } from '@tests/openApp'
import { expect, test } from 'vitest'
import type { ProductListReply } from '@/data/records/product'

const cartKey = 'shop/carts/current-cart-token'

test('a guest without a cart asks nothing', async () => {
  const { store, storefront } = await openApp()
  await store.dispatch('basket/fetchShortCartInfo')
  expect(store.getters['basket/cartIsEmpty']).toBe(true)
  // The state begins with `isLoading` true, so this shows that the early return switches it off as
  // well.
  expect(store.state.basket.isLoading).toBe(false)
  expect(await storefront.getCalls('/api')).toEqual([])
})

test('who signed in gets a cart of their own in place of the guest’s', async () => {
  const { store, storefront } = await openApp()
  const { token } = await storefront.signIn()
  localStorage.setItem('shop/user/current-token', token)
  localStorage.setItem(cartKey, 'guest-1')
  await store.dispatch('basket/fetchShortCartInfo')
  const own = localStorage.getItem(cartKey)
  expect(own).toMatch(/^\d+$/)

  await store.dispatch('basket/fetchShortCartInfo')
  expect(localStorage.getItem(cartKey)).toBe(own)
  // The first fetch replaced `guest-1`; the second found a token of digits and made no other cart.
  expect(await storefront.getCalls('/api/cart/create')).toHaveLength(1)
})

test('the number of products comes with their sizes, until the server forgets the cart', async () => {
  const { store, taskClient, esTaskClient } = await openApp()
  localStorage.setItem(cartKey, await taskClient.post('/api/cart/create?token='))
  const { items } = await esTaskClient.post<ProductListReply>('/elastic/product/load-products-for-catalog', {})
  // The cart takes the id of a size, not of the model, so this needs a child that can be bought
  // online.
  const size = items.flatMap(item => item.configurable_children ?? []).find(child => child.childAvailableForOnlineBuy)!
  const add = () => taskClient.post('/api/cart/add-item', { cartItem: { product_id: size.id, qty: 1 } })
  await add()

  await store.dispatch('basket/fetchShortCartInfo')
  expect(store.state.basket).toMatchObject({ productCount: 1, productIdsInCart: [size.id] })

  localStorage.setItem(cartKey, 'lost')
  await expect(store.dispatch('basket/fetchShortCartInfo')).rejects.toThrow('Нет такого объекта')
  // The cart is emptied although the fetch itself rejects; polling allows for that happening a
  // little later.
  await expect.poll(() => store.state.basket.productCount).toBe(0)
  expect(localStorage.getItem(cartKey)).toBeNull()
})
