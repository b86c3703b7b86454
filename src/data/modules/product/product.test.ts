/*
 * Checks the parts of the product module that work outside the product page: listings, the preview
 * taken from a tile, and the history of viewed products. Each test opens a fresh app, dispatches
 * actions and compares the state, local storage or recorded calls with what is expected.
 */
import { openApp } from '@tests/openApp'
import { expect, test } from 'vitest'

test('a listing grows by pages, and another one takes its place', async () => {
  const { store, storefront } = await openApp()
  const { product } = store.state
  const load = (from: number, append = false) =>
    store.dispatch('product/fetchCatalogProductList', { categoryIds: [], searchText: 'платье', from, append })
  await load(0)
  await load(12, true)
  // Copied, so that the later loads can't change what they are compared with.
  const items = [...product.list.items]
  // Two pages of 12 with no product repeated make 24 different ids.
  expect(new Set(items.map(({ id }) => id)).size).toBe(24)
  expect(product.list).toMatchObject({ start: 12, total: expect.any(Number) })
  expect(items[0].productLinkWithPrefix).toBe(`/product/${items[0].url_key}`)

  await load(12)
  // Without `append` the page replaces the list, which leaves the second twelve alone.
  expect(product.list.items).toEqual(items.slice(12))
  await storefront.addFault({ path: '/elastic/product', do: 'fail', times: 1 })
  await load(24)
  // The failed load resolves and leaves the list as it was.
  expect(product.list.items).toEqual(items.slice(12))
})

test('the answer for a listing that was left behind is dropped', async () => {
  const { store, storefront } = await openApp()
  const load = (searchText: string) =>
    store.dispatch('product/fetchCatalogProductList', { categoryIds: [], searchText })
  await storefront.addFault({ path: '/elastic/product', do: 'delay', ms: 50, times: 1 })
  // The first search is delayed by 50 ms, so its answer arrives last, yet the second search has to
  // stay.
  await Promise.all([load('платье'), load('пальто')])
  expect(store.state.product.list.items[0].name).toMatch(/пальто/i)
})

test('a tile leaves its pictures for the product page', async () => {
  const { store } = await openApp()
  await store.dispatch('product/fetchCatalogProductList', { categoryIds: [] })
  const [tile] = store.state.product.list.items
  // Even with an empty `media_gallery` the preview has two pictures to show, the tile's main one
  // first.
  const product = { ...tile, media_gallery: [] }
  await store.dispatch('product/setupPreviewProduct', { product, width: 500, height: 750 })
  expect(store.getters['product/previewProductGallery']).toEqual([
    { type: 'image', image: `/catalog/product${tile.image}` },
    { type: 'image', image: '/catalog/product/no_selection' },
  ])
})

test('what a customer looked at is the same on all devices', async () => {
  const { store, storefront } = await openApp()
  const { token } = await storefront.signIn()
  localStorage.setItem('shop/user/current-token', token)
  await store.dispatch('user/startSession')
  await expect.poll(() => store.state.user.current).not.toBeNull()
  // The key contains the customer's id, so the test has to wait for the customer before building
  // it.
  const key = `shop/product/${store.state.user.current!.id}-history`
  const visit = (idfmc: string, day: number) => ({ idfmc, visit_date: `2027-01-0${day} 10:00:00` })
  const keepHere = (...visits: object[]) => localStorage.setItem(key, JSON.stringify(visits))

  keepHere(visit('a', 3), visit('c', 1))
  await store.dispatch('product/updateProductsHistoryAtServer')
  await store.dispatch('product/updateProductsHistoryAtServer')
  // The second update has nothing new to tell, so it sends no request.
  expect(await storefront.getCalls('/api/ext/bx-product/save-history')).toHaveLength(1)

  keepHere(visit('a', 1), visit('b', 2))
  await store.dispatch('product/getProductsHistoryFromServer')
  // The two lists are merged by model, the later visit wins, and the newest comes first: "a" keeps
  // day 3 from the server over the local day 1, "b" exists only here, and "c" only there.
  expect(JSON.parse(localStorage.getItem(key)!)).toEqual([visit('a', 3), visit('b', 2), visit('c', 1)])

  await store.dispatch('user/logout')
  // Signing out empties the list but keeps the key.
  expect(localStorage.getItem(key)).toBe('[]')
})
