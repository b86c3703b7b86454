/*
 * Runs the wishlist through a whole app and checks, after each flow, what the store holds, what
 * localStorage keeps and which calls the storefront got. Lists on the device are kept per owner:
 * `default` for a guest, the customer's id after sign-in. The tests seed these lists directly,
 * then dispatch `wishlist/load` or sign in, and look at how the two lists and the server's answer
 * were joined. A fault is set before the action it has to hit, and `times: 1` lets the next such
 * request through.
 */
import { openApp } from '@tests/openApp'
import { signInFirst } from '@tests/signInFirst'
import { expect, test } from 'vitest'
import type { ProductListReply } from '../records/product'
import type { WishlistItem } from './wishlist'

/**
 * Has to be the very key that the wishlist module uses, such as `shop/wishlist/default-wishlist`,
 * or seeded lists would go unread.
 */
const keyOf = (owner: number | string) => `shop/wishlist/${owner}-wishlist`
/**
 * A key that is missing reads as an empty list, so the tests don't tell a deleted list from an
 * emptied one.
 */
const readIds = (owner: number | string) =>
  JSON.parse(localStorage.getItem(keyOf(owner)) ?? '[]').map(({ product_id }: WishlistItem) => product_id)

/** A shop with three sizes to like, and lists of them on this device. */
async function openWithSizes() {
  const opened = await openApp()
  const query = { categoryIds: [], size: 3 }
  const path = '/elastic/product/load-products-for-catalog'
  const { items } = await opened.esTaskClient.post<ProductListReply>(path, query)
  // Writes past the store: the state knows nothing of these entries until the next load.
  const keep = (owner: number | string, ids: number[]) =>
    localStorage.setItem(keyOf(owner), JSON.stringify(ids.map(product_id => ({ product_id, store_id: '1', qty: 1 }))))
  // The token has to be in localStorage before the session starts. The poll makes sure that the
  // customer is there, so that callers may read `user.current!.id`.
  async function signIn() {
    const { token } = await opened.storefront.signIn()
    localStorage.setItem('shop/user/current-token', token)
    await opened.store.dispatch('user/startSession')
    await expect.poll(() => opened.store.state.user.current).not.toBeNull()
  }
  // One size from each of three products, so the ids belong to different products.
  return { ...opened, signIn, sizes: items.map(item => item.configurable_children![0].id), keep }
}

test('a guest who likes nothing asks nothing', async () => {
  const { store, storefront } = await openApp()
  await store.dispatch('wishlist/load')
  // `isLoading` is true in a new state, so false shows that the load came to its end without a
  // request.
  expect(store.state.wishlist).toMatchObject({ items: [], itemsCount: 0, isLoading: false })
  expect(await storefront.getCalls('/es/wishlist')).toEqual([])
})

test('what a guest had liked comes first in the customer’s own list, and is not lost on the way', async () => {
  const { store, storefront, signIn, sizes, keep } = await openWithSizes()
  const [a, b, c] = sizes
  await signIn()
  const { id } = store.state.user.current!
  keep('default', [a, b])
  keep(id, [b, c])

  // Only the first load fails; the second, further down, gets its answer.
  await storefront.addFault({ path: '/es/wishlist/list', do: 'fail', status: 400, times: 1 })
  await expect(store.dispatch('wishlist/load')).rejects.toThrow()
  expect(store.getters['notification/notifications']).toMatchObject([{ type: 'error' }])
  // The lists are joined on the device before the server answers: [a, b] and then [b, c] without
  // the repeated b give [a, b, c], and the guest's list is empty even though the request failed.
  expect([readIds('default'), readIds(id)]).toEqual([[], [a, b, c]])

  await store.dispatch('wishlist/load')
  expect(store.state.wishlist.items.map(({ product_id }) => product_id)).toEqual([a, b, c])
  expect(store.getters['wishlist/wishlistCount']).toBe(3)

  await store.dispatch('user/logout')
  expect(store.state.wishlist.items).toEqual([])
  expect(readIds(id)).toEqual([])
})

test('what the server could not take of a guest’s likes waits for the customer who signed in', async () => {
  const app = await openWithSizes()
  const { store, storefront, sizes, keep } = app
  const [liked] = sizes
  keep('default', [liked!])
  await storefront.addFault({ path: '/es/wishlist/list', do: 'fail', status: 400, times: 1 })
  await signInFirst(app)
  // Nothing here dispatches `wishlist/load`: signing in leads to it, so its failure has to be
  // waited for.
  await expect.poll(() => store.getters['notification/notifications']).toMatchObject([{ type: 'error' }])
  const { id } = store.state.user.current!
  await store.dispatch('user/logout')
  // The sign-out keeps a list that the server has not taken. Once it is taken, as at the end of
  // this test, the sign-out clears it.
  expect([readIds('default'), readIds(id)]).toEqual([[], [liked]])

  await signInFirst(app)
  await expect.poll(() => store.getters['wishlist/isIdIncludesInWishlist'](liked!)).toBe(true)
  await store.dispatch('user/logout')
  expect(readIds(id)).toEqual([])
})

test('what the customer has removed on another device stays away, though this one still lists it', async () => {
  const { store, taskClient, signIn, sizes, keep } = await openWithSizes()
  const [a, b] = sizes
  await signIn()
  keep('default', [a, b])
  await store.dispatch('wishlist/load')
  // Goes to the server past the store, as another device would, so this device still lists both a
  // and b.
  await taskClient.delete(`/api/ext/bx-user/wishlist/${a}`)
  await store.dispatch('wishlist/load')
  expect(readIds(store.state.user.current!.id)).toEqual([b])
})

test('quick hearts are told one after another, and the list has them all', async () => {
  const { store, storefront, signIn, sizes } = await openWithSizes()
  const [a, b, c] = sizes
  await signIn()
  // Holds up the first change, so that the others are dispatched while it is still under way.
  await storefront.addFault({ path: '/api/ext/bx-user/wishlist', do: 'delay', ms: 50, times: 1 })
  const early = store.dispatch('wishlist/load')
  const changes = [
    store.dispatch('wishlist/addItem', { childId: a }),
    store.dispatch('wishlist/addItem', { childId: b }),
    store.dispatch('wishlist/removeItem', { product_id: a }),
    store.dispatch('wishlist/addItem', { id: c }),
  ]
  await Promise.all([early, ...changes])
  // Add a, add b, remove a, add c: in this order b and c remain. Were the removal to overtake the
  // first addition, a would be left in the list.
  expect(store.state.wishlist).toMatchObject({ itemsCount: 2, isLoading: false })
  expect([a, b, c].map(store.getters['wishlist/isIdIncludesInWishlist'])).toEqual([false, true, true])
  expect(readIds(store.state.user.current!.id)).toEqual([b, c])
  // One load and four changes ask for the list only twice.
  expect((await storefront.getCalls('/es/wishlist/list')).length).toBe(2)
})

test('an answer that comes after the sign-out is nobody’s list', async () => {
  const { store, storefront, signIn, sizes } = await openWithSizes()
  await signIn()
  await store.dispatch('wishlist/addItem', { id: sizes[0] })
  await storefront.addFault({ path: '/es/wishlist/list', do: 'delay', ms: 1000, times: 1 })
  // The expectation is attached before the sign-out, so the rejection has a handler whenever it
  // comes.
  const late = expect(store.dispatch('wishlist/load')).rejects.toThrow()
  await store.dispatch('user/logout').catch(() => {})
  await late
  expect(store.state.wishlist).toMatchObject({ items: [], itemsCount: 0, isLoading: false })
  // The late answer must not turn the customer's likes into a guest's.
  expect(readIds('default')).toEqual([])
})
