/*
 * Checks through the shop's API that sessions and carts belong to one customer. Each test opens a
 * shop, signs customers in through its storefront, sends the tokens with later calls and reads a
 * refusal from the `error` of the answer.
 */
import { openShop } from '@tests/openShop'
import { expect, test } from 'vitest'
import type { CartItemRequest, ShortCartInfo } from '@/data/records/cart'
import type { Customer } from '@/data/records/customer'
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
  // Boris's session is good, so it is the cart that is refused, as if it didn't exist. Anna is
  // refused next for her ended session, though the cart is hers.
  expect((await call<ShortCartInfo>(info, { token: boris.token, cart })).error).toContain('Нет такого объекта')
  expect((await call<ShortCartInfo>(info, { token: anna.token, cart })).error).toContain('Ваша сессия устарела')
})

test('a customer signs out on one device, or on all of them', async () => {
  const { call, storefront } = openShop()
  const { token } = await storefront.signIn({ phone: '+7 912 345-67-89', password: 'open-sesame' })
  const login = async () => {
    // The same phone in another form: both come down to the last ten digits, 9123456789.
    const body = { username: '79123456789', password: 'open-sesame' }
    return (await call<Customer>('/api/ext/bx-user/login-by-phone', { body })).extension_attributes!.login_token!
  }
  const isSignedIn = async (token: string) => !(await call('/api/user/me', { token })).error
  // With the token from signing in, this makes three sessions of one customer.
  const [phone, laptop] = [await login(), await login()]
  await call('/api/ext/bx-user/logout', { token: phone, body: {} })
  expect(await Promise.all([phone, laptop, token].map(isSignedIn))).toEqual([false, true, true])
  // Ends sessions by customer, not by token, so the laptop's goes too.
  await call('/api/ext/bx-user/logout-all-devices', { token })
  expect(await Promise.all([laptop, token].map(isSignedIn))).toEqual([false, false])
})
