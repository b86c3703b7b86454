import { openShop } from '@tests/openShop'
import { expect, test } from 'vitest'
import type { CartItemRequest, ShortCartInfo } from '@/data/records/cart'
import { getProducts } from '../assortment/products'

test('customers and their carts stay apart, whoever signs out', async () => {
  const { call, storefront } = openShop()
  const [size] = getProducts().flatMap(({ sizes }) => sizes.filter(({ inWarehouse }) => inWarehouse > 1))
  const cartItem: Partial<CartItemRequest> = { product_id: size.id, qty: 1 }

  const anna = await storefront.signIn()
  const cart = await call<string>('/api/cart/create', { token: anna.token, body: {} })
  await call('/api/cart/add-item', { token: anna.token, cart, body: { cartItem } })
  await call('/api/ext/bx-user/logout', { token: anna.token, body: {} })

  const boris = await storefront.signIn({ firstname: 'Борис' })
  expect(boris.customer.id).not.toBe(anna.customer.id)
  expect(await call(`/api/user/me?token=${boris.token}`)).toMatchObject({ firstname: 'Борис' })
  expect(await call<string>('/api/cart/create', { token: boris.token, body: {} })).not.toBe(cart)

  const info = '/api/ext/bx-basket/get-short-cart-info'
  expect((await call<ShortCartInfo>(info, { token: boris.token, cart })).error).toContain('Нет такого объекта')
  expect((await call<ShortCartInfo>(info, { token: anna.token, cart })).error).toContain('Ваша сессия устарела')
})
