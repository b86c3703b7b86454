/*
 * Checks two habits of the sample storefront through a shop opened for each test: giving the same
 * answer in other forms, and noting what is wrong with a call. The first test asks the same
 * questions before and after the switch, so the first answers serve as the measure for the second.
 */
import { expect, test } from 'vitest'
import type { CartData } from '@/data/records/cart'
import type { Product } from '@/data/records/product'
import { openShop } from '../tests/openShop'

test('in its other dialect the storefront gives the same answers in other words', async () => {
  const { call, storefront } = openShop()
  const listing = {
    path: '/elastic/product/load-products-for-catalog',
    body: { size: 1, from: 0, searchText: 'пальто' },
  }
  const ask = async () => (await call<{ items: Product[] }>(listing.path, listing)).items[0]
  const { id, url_key, configurable_children: [size] = [], regular_price } = await ask()
  const cart = await call<string>('/api/cart/create', { body: {} })
  // An empty cart shows the difference best: its list becomes `null` later, and its 0 becomes "0".
  expect(await call<CartData>('/api/ext/bx-basket/items', { cart })).toMatchObject({ items: [], items_qty: 0 })

  await storefront.speakOtherwise()
  const said = await ask()
  expect(said).toMatchObject({ product_id: `${id}`, product_url_key: url_key, regular_price: `${regular_price}.00` })
  // The field is renamed, not copied. The size below keeps its `id`, since renaming applies only
  // to records with `product_idfmc`.
  expect(said).not.toHaveProperty('id')
  expect(said.configurable_children![0]).toMatchObject({
    id: `${size.id}`,
    sku: size.sku,
    childAvailableForOnlineBuy: '1',
  })
  expect(await call<CartData>('/api/ext/bx-basket/items', { cart })).toMatchObject({ items: null, items_qty: '0' })
})

test('a call that lacks what it needs, or says "undefined", is remembered', async () => {
  const { call, storefront } = openShop()
  // A field that is present but `null` counts as missing.
  const cartItem = { item_id: 1, product_id: null, qty: 2 }
  await call('/api/ext/bx-basket/items-qty', { body: { cartItem } })
  await call('/api/ext/bx-user/requisites/?token=undefined')
  // The order matters to `toEqual`: flaws are kept call by call, and the second call has two.
  expect(await storefront.getFlaws()).toEqual([
    'POST /api/ext/bx-basket/items-qty: cartItem.product_id is missing',
    'POST /api/ext/bx-basket/items-qty: x-city-id: is missing',
    'GET /api/ext/bx-user/requisites/: x-city-id: is missing',
    'GET /api/ext/bx-user/requisites/: query.token says "undefined"',
  ])
})
