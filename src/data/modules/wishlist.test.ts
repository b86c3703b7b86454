import { openApp } from '@tests/openApp'
import { expect, test } from 'vitest'
import type { ProductListReply } from '../records/product'
import type { WishlistItem } from './wishlist'

const keyOf = (owner: number | string) => `shop/wishlist/${owner}-wishlist`
const readIds = (owner: number | string) =>
  JSON.parse(localStorage.getItem(keyOf(owner)) ?? '[]').map(({ product_id }: WishlistItem) => product_id)

/** A shop with three sizes to like, and lists of them on this device. */
async function openWithSizes() {
  const opened = await openApp()
  const query = { categoryIds: [], size: 3 }
  const path = '/elastic/product/load-products-for-catalog'
  const { items } = await opened.esTaskClient.post<ProductListReply>(path, query)
  const keep = (owner: number | string, ids: number[]) =>
    localStorage.setItem(keyOf(owner), JSON.stringify(ids.map(product_id => ({ product_id, store_id: '1', qty: 1 }))))
  return { ...opened, sizes: items.map(item => item.configurable_children![0].id), keep }
}

test('a guest who likes nothing asks nothing', async () => {
  const { store, storefront } = await openApp()
  await store.dispatch('wishlist/load')
  expect(store.state.wishlist).toMatchObject({ items: [], itemsCount: 0, isLoading: false })
  expect(await storefront.getCalls('/es/wishlist')).toEqual([])
})

test('what a guest had liked comes first in the customer’s own list, and is not lost on the way', async () => {
  const { store, storefront, sizes, keep } = await openWithSizes()
  const [a, b, c] = sizes
  const { token } = await storefront.signIn()
  localStorage.setItem('shop/user/current-token', token)
  await store.dispatch('user/startSession')
  await expect.poll(() => store.state.user.current).not.toBeNull()
  const { id } = store.state.user.current!
  keep('default', [a, b])
  keep(id, [b, c])

  await storefront.addFault({ path: '/es/wishlist/list', do: 'fail', status: 400, times: 1 })
  await expect(store.dispatch('wishlist/load')).rejects.toThrow()
  expect(store.getters['notification/notifications']).toMatchObject([{ type: 'error' }])
  expect([readIds('default'), readIds(id)]).toEqual([[], [a, b, c]])

  await store.dispatch('wishlist/load')
  expect(store.state.wishlist.items.map(({ product_id }) => product_id)).toEqual([a, b, c])
  expect(store.getters['wishlist/wishlistCount']).toBe(3)

  await store.dispatch('user/logout')
  expect(store.state.wishlist.items).toEqual([])
  expect(readIds(id)).toEqual([])
})
