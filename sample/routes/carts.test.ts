/*
 * Runs the cart's routes as a client would, through the call function of an opened shop. Stock is
 * changed through that shop's storefront, while getProducts supplies the sizes to start from.
 * Requests name their cart by the token from its creation, so each test works on a cart of its
 * own.
 */
import { openShop } from '@tests/openShop'
import { expect, test } from 'vitest'
import type { AddItemsReply, CartData } from '@/data/records/cart'
import type { Product } from '@/data/records/product'
import { getProducts } from '../assortment/products'

test('lines are added, counted anew, removed and cleared', async () => {
  const { call, storefront } = openShop()
  // More than 2 in stock leaves room to raise the first line's quantity and gives the third size
  // something to sell out.
  const [first, second, gone] = getProducts().flatMap(({ sizes }) => sizes.filter(({ inWarehouse }) => inWarehouse > 2))
  await storefront.sellOut(gone.id)
  const cart = await call<string>('/api/cart/create', { body: {} })
  const cartItems = [first, second, gone].map(({ id, sku }) => ({ product_id: id, simple_sku: sku, qty: 1 }))
  // One size that can't be had doesn't stop the other two, and it is reported by its sku with the
  // reason.
  expect(await call<AddItemsReply>('/api/cart/add-items', { cart, body: { cartItems } })).toEqual({
    items: [{ product_id: first.id }, { product_id: second.id }],
    qty: 2,
    failed_items: [{ simple_sku: gone.sku, error_text: 'Этого размера больше нет в наличии' }],
  })

  const { items } = await call<CartData>('/api/ext/bx-basket/items', { cart })
  const changeQty = (qty: number) =>
    call<CartData>('/api/ext/bx-basket/items-qty', { cart, body: { cartItem: { item_id: items[0].item_id, qty } } })
  // The whole stock is still allowed. With 5 pieces of the first size the cart holds 6, counting
  // the one piece of the second.
  expect(await changeQty(first.inWarehouse)).toMatchObject({ items_qty: first.inWarehouse + 1 })
  // One more than the stock, zero, a negative number and a fraction are all refused.
  for (const qty of [first.inWarehouse + 1, 0, -1, 1.5]) expect(await changeQty(qty)).toHaveProperty('error')

  const remove = () => call<CartData>(`/api/ext/bx-basket/items/${items[0].item_id}`, { cart, method: 'DELETE' })
  expect((await remove()).items).toMatchObject([{ product_id: second.id }])
  // The same line is removed a second time, so it can't be found any more.
  expect((await remove()).error).toContain("doesn't contain the")

  // Without a token there is no cart to clear, yet the answer is true. The second line is still in
  // the cart for the next call to clear.
  expect(await call('/api/cart/clear/')).toBe(true)
  await call(`/api/cart/clear/${cart}`)
  expect(await call('/api/ext/bx-basket/items', { cart })).toMatchObject({ items: [], items_qty: 0 })
})

test('a size sold out in one storefront is there in the others', async () => {
  const [first, second] = [openShop(), openShop()]
  const size = getProducts()
    .flatMap(({ sizes }) => sizes)
    .find(({ inWarehouse }) => inWarehouse)!
  // The size is sold out in the first shop alone. Both shops then try to add the same size, each
  // to a new cart.
  await first.storefront.sellOut(size.id)
  const add = async ({ call }: typeof first) => {
    const cart = await call<string>('/api/cart/create', { body: {} })
    return call('/api/cart/add-item', { cart, body: { cartItem: { product_id: size.id, qty: 1 } } })
  }
  expect(await add(first)).toHaveProperty('error')
  expect(await add(second)).toMatchObject({ qty: 1 })
})

test('what is recommended isn’t in the cart yet; similar things can be had in the same size', async () => {
  const { call } = openShop()
  // The first size must be in stock, as it goes into the cart. Related products are needed too,
  // because an empty recommendation would pass the check below without proving anything.
  const product = getProducts().find(
    ({ sizes, record }) => sizes[0].inWarehouse && record.related_products_idmfc?.length,
  )!
  const [{ id, label }] = product.sizes
  const code = product.record.product_idfmc
  const cart = await call<string>('/api/cart/create', { body: {} })
  await call('/api/cart/add-item', { cart, body: { cartItem: { product_id: id, qty: 1 } } })
  const { idmfc_list } = await call<{ idmfc_list: string[] }>(`/api/cart/recommendation/${cart}`, { cart })
  expect(idmfc_list).not.toContain(code)
  // Passes the recommended codes on as the cart page would, to see that at least one of them can
  // be bought online.
  const body = { idfmcList: idmfc_list, cityId: 1, type: 'cart' }
  expect((await call<Product[]>('/es/recommendation-products', { body })).length).toBeGreaterThan(0)

  const path = '/elastic/product/load-replacement-products-for-order'
  const mapping = { productIdfmcWithSizeLabelMapping: { [code]: label } }
  const similar = (await call<Record<string, Product[]>>(path, { body: mapping }))[code]
  // Without this, an empty list would skip the loop and the test would pass.
  expect(similar.length).toBeGreaterThan(0)
  for (const { configurable_children } of similar) {
    // If a similar product lacks the label, this is undefined and the next check fails.
    const size = configurable_children!.find(({ product_size_simple }) => product_size_simple === label)
    expect(size).toMatchObject({ childAvailableForOnlineBuy: true })
  }
})
