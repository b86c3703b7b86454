/*
 * Tests the wishlist page on a guest's nine products, which come as a page of six and a page of
 * three. `openWishlist` starts the app at another address, stores the product ids, then goes to
 * the wanted address and mounts the page. The tests change the page, window, category or list and
 * poll for the number of tiles or the `p` of the address, since loading goes on after the mount.
 */
import { openApp } from '@tests/openApp'
import { expect, test } from 'vitest'
import type { ProductListReply } from '@/data/records/product'
import Wishlist from './Wishlist.vue'

/** A guest's list of nine products: two pages. */
async function openWishlist(path: string) {
  const opened = await openApp({ path: '/about' })
  const query = { categoryIds: [], size: 9 }
  const found = await opened.esTaskClient.post<ProductListReply>('/elastic/product/load-products-for-catalog', query)
  const ids = found.items.map(item => item.configurable_children![0].id)
  // Has to be stored before the page is mounted, because mounting starts the load.
  localStorage.setItem(
    'shop/wishlist/default-wishlist',
    JSON.stringify(ids.map(product_id => ({ product_id, store_id: '1', qty: 1 }))),
  )
  await opened.router.push(path)
  const page = opened.mount(Wishlist)
  return { ...opened, page, tiles: () => page.findAll('article').length }
}

// 999 lies past the last page, so the store goes to page 2 and the address follows. `abc` counts
// as page 1, where the store already is, so nothing rewrites the address.
test.for([
  ['/wishlist', 6, undefined],
  ['/wishlist?p=2', 3, '2'],
  ['/wishlist?p=999', 3, '2'],
  ['/wishlist?p=abc', 6, 'abc'],
] as const)('%s shows %i products', async ([path, count, p]) => {
  const { router, tiles } = await openWishlist(path)
  await expect.poll(tiles).toBe(count)
  await expect.poll(() => router.currentRoute.value.query.p).toBe(p)
})

test('in a wider window no product is lost', async () => {
  const { store, router, tiles } = await openWishlist('/wishlist?p=2')
  await expect.poll(tiles).toBe(3)
  // Page index 1 with six to a page starts at product 6; divided by a page size of nine or more,
  // that rounds down to index 0.
  await store.dispatch('client-device/resize', { windowWidth: 1440, windowHeight: 900 })
  await expect.poll(tiles).toBe(9)
  await expect.poll(() => router.currentRoute.value.query.p).toBeUndefined()
})

test('a category opens at its first page; after a removal the next product moves up', async () => {
  const { router, storefront, page, tiles } = await openWishlist('/wishlist?p=2')
  await expect.poll(tiles).toBe(3)
  await page.findAll('.categories button')[1].trigger('click')
  await expect.poll(() => router.currentRoute.value.query.p).toBeUndefined()
  expect(page.find('[aria-label=Страницы]').exists()).toBe(false)

  await page.findAll('.categories button')[0].trigger('click')
  await expect.poll(tiles).toBe(6)
  // The tile goes, even if the list can't be loaded again; the next removal loads it.
  await storefront.addFault({ path: '/es/wishlist/list', do: 'fail', status: 400, times: 1 })
  await page.get('[data-testid=deleteIcon]').trigger('click')
  await expect.poll(tiles).toBe(5)
  await page.get('[data-testid=deleteIcon]').trigger('click')
  // Seven of nine are left, enough to fill the six places again.
  await expect.poll(tiles).toBe(6)
})

test('a list that can’t be loaded is not an empty one', async () => {
  const { storefront, page, tiles } = await openWishlist('/about')
  await storefront.addFault({ path: '/es/wishlist/list', do: 'fail', status: 400, times: 1 })
  await expect.poll(() => page.text()).toContain('Не удалось загрузить')
  await page.get('button').trigger('click')
  await expect.poll(tiles).toBe(6)
})

test('a page that can’t be loaded doesn’t show the products of the one before', async () => {
  const { router, storefront, page, tiles } = await openWishlist('/wishlist')
  await expect.poll(tiles).toBe(6)
  await storefront.addFault({ path: '/es/wishlist/list', do: 'fail', status: 400, times: 1 })
  await router.push('/wishlist?p=2')
  await expect.poll(() => page.text()).toContain('Не удалось загрузить')
  // The page index was set before the load failed, so the retry asks for page 2.
  await page.get('button').trigger('click')
  await expect.poll(tiles).toBe(3)
})
