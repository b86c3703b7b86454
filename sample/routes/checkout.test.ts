/*
 * Tests the checkout through its requests, as a signed-in customer would go through it.
 * `openCheckout` fills a cart, turns it into a quote and returns the senders that the tests share;
 * each test then sends an address and looks at what that changed in the coupon, the line totals or
 * the delivery time. The products are searched for by stock and price, so the tests hold no
 * product ids.
 */
import { findSize } from '@tests/fillCart'
import { openShop } from '@tests/openShop'
import { expect, test } from 'vitest'
import type { CartData, CartTotals } from '@/data/records/cart'
import type { CreatedOrder, SetProductsResult, ShippingEstimateReply } from '@/data/records/checkout'
import { getProducts } from '../assortment/products'

const base = '/api/ext/bx-checkout'
const buyer = { firstname: 'Анна', lastname: 'Королёва', telephone: '79000000001' }
const kazan = { id: 71, ...buyer, city: 'Казань' }

/** A customer of the site for Moscow, with an address in Kazan, at the checkout with these products. */
async function openCheckout(sizeIds: number[], coupon_code = '') {
  const { call, storefront } = openShop()
  const { token } = await storefront.signIn({ addresses: [kazan] })
  const cart = String(await call('/api/cart/create', { token, body: {} }))
  const ask = <T>(path: string, body?: object) => call<T>(path, { token, cart, body })
  // Items are added one after another, so the cart's lines follow the order of `sizeIds`. The
  // second test compares line totals by position and needs this.
  for (const product_id of sizeIds) await ask('/api/cart/add-item', { cartItem: { product_id, qty: 1 } })
  // The cart is read back because set-products picks lines by the cart's own item ids, not by the
  // product ids sent above.
  const { items } = await ask<CartData>('/api/ext/bx-basket/items')
  const { quote_id } = await ask<SetProductsResult>(`${base}/set-products`, { coupon_code, items_info: items })
  const send = (address: object, slot?: object) =>
    ask(`${base}/shipping-information/${quote_id}`, {
      addressInformation: { shipping_address: { ...buyer, ...address }, shipping_method_code: 'any' },
      delivery_date_time_interval: slot,
    })
  return { call, ask, storefront, token, quote_id, send }
}
/**
 * Without a `customerAddressId` the route takes an address as pickup; the courier address below
 * has that key and is taken as a saved address.
 */
const pointAddress = (code: string) => ({ custom_attributes: [{ attribute_code: 'terminal_id', value: code }] })
const courierAddress = { customerAddressId: kazan.id, customAttributes: [] }

/** What the second shop of Moscow has, or lacks: it gets nothing from the warehouse. */
function findFor(isThere: boolean, fits: (price: number) => boolean) {
  for (const { record, sizes } of getProducts()) {
    const price = record.price_rule!
    // `===` binds tighter than `&&`: the size must be in the warehouse in more than one piece, and
    // its presence in VL102 must equal `isThere`.
    const size = sizes.find(({ inWarehouse, inShops }) => inWarehouse > 1 && inShops.includes('VL102') === isThere)
    if (size && fits(price)) return { id: size.id, price }
  }
  // Fails loudly if the assortment changes so that no size fits, instead of letting a test run on
  // nothing.
  throw new Error('No such size')
}

test('a coupon that no longer fits goes, and the checkout with it goes on', async () => {
  // The prices lie on either side of 9000. Both products together carry the coupon; with VL102
  // chosen only the cheaper one is there, and the coupon is expected to go.
  const things = [findFor(true, price => price < 9000), findFor(false, price => price > 9000)]
  const { ask, quote_id, send } = await openCheckout(
    things.map(({ id }) => id),
    'MINUS1000',
  )
  const getCoupon = async () => (await ask<CartTotals>(`${base}/totals/${quote_id}`)).coupon_code
  expect(await getCoupon()).toBe('MINUS1000')
  await send(pointAddress('VL102'))
  expect(await getCoupon()).toBeUndefined()
})

test('a coupon takes its whole sum off what the shop has', async () => {
  // For a first product of 12,000, its line must come to 11,000, and the other line must keep its
  // full price.
  const things = [findFor(true, price => price > 11_000), findFor(false, () => true)]
  const { ask, quote_id, send } = await openCheckout(
    things.map(({ id }) => id),
    'MINUS1000',
  )
  await send(pointAddress('VL102'))
  const { items } = await ask<CartData>(`/api/ext/bx-user/get/monocart/${quote_id}/split-cart`)
  expect(items.map(line => line.row_total_with_discount)).toEqual([things[0].price - 1000, things[1].price])
})

test('the hours that are offered for an address can be had there, on days to come, and not for pickup', async () => {
  const { call, ask, storefront, token, quote_id, send } = await openCheckout([
    findSize('zhenskaya-odezhda/platya').childId,
  ])
  await send(pointAddress('VL101'))
  const path = `${base}/estimate-shipping-methods-by-address-id`
  const question = { method: 'POST', token, body: { cartId: quote_id, addressId: kazan.id } }
  // This request must come after the pickup point is sent and before the time is chosen: asking
  // for hours makes Kazan the city that the chosen time is checked against.
  const { parent_estimate } = await call<ShippingEstimateReply>(path, {
    ...question,
    headers: { 'x-get-intervals': '1' },
  })
  const days = parent_estimate![0].extension_attributes.delivery_days!
  const slot = { delivery_date: days.at(-1)!.date, delivery_time_interval: days[0].intervals[0] }
  expect(await ask(`${base}/delivery-date-time`, { ...slot, cartId: quote_id })).toBe(true)

  await send(courierAddress, slot)
  const place = () => ask<CreatedOrder>(`${base}/place-order/${quote_id}`, { payment_method: { method: 'rbs' } })
  // Thirty days are 43,200 minutes. After them the kept time is expected to be over, so placing
  // the order must fail.
  await storefront.passMinutes(30 * 24 * 60)
  expect(await place()).toHaveProperty('error')
  // The same quote can still be ordered after the failure: as pickup, it must carry no delivery
  // date.
  await send(pointAddress('VL101'))
  expect(await place()).not.toHaveProperty('customer_delivery_date')
})
