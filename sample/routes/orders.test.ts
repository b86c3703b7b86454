/*
 * Runs the checkout from cart to payment against a shop opened for each test, through its HTTP
 * routes. The helper prepare signs a customer in, fills a cart and returns functions bound to that
 * customer, which the tests call in sequence: getQuote, then place, then payment or getHistory.
 * They check that an order is made once and paid once, and what it costs and earns.
 */
import { findSize } from '@tests/fillCart'
import { openShop } from '@tests/openShop'
import { expect, test } from 'vitest'
import type { CartBonusInfo } from '@/data/modules/bonuses/bonuses'
import type { BonusHistoryEntry } from '@/data/records/bonuses'
import type { CartData } from '@/data/records/cart'
import type { CreatedOrder, SetProductsResult } from '@/data/records/checkout'
import type { OrdersHistory } from '@/data/records/order'
import { deliveryPrice } from '../checkout/deliveryTerms'

const dress = 'zhenskaya-odezhda/platya'
const boots = 'zhenskaya-obuv/botinki'
const point = {
  firstname: 'Анна',
  lastname: 'Королёва',
  telephone: '79000000001',
  custom_attributes: [{ attribute_code: 'terminal_id', value: 'VL101' }],
}
type Shop = ReturnType<typeof openShop>

/** A customer who has chosen one of our shops for these products and only has to place the order. */
async function prepare({ call, storefront }: Shop, ...slugs: string[]) {
  const { token } = await storefront.signIn()
  const cart = String(await call('/api/cart/create', { token, body: {} }))
  // The products are added one at a time, and the cart is read only afterwards, so items holds all
  // of its lines.
  for (const slug of slugs) {
    const cartItem = { product_id: findSize(slug).childId, qty: 1 }
    await call('/api/cart/add-item', { token, cart, body: { cartItem } })
  }
  const { items } = await call<CartData>('/api/ext/bx-basket/items', { token, cart })
  const base = '/api/ext/bx-checkout'
  // Each call asks for another quote with the same items. The steps cannot be swapped, as the
  // quote's id is part of the path that takes the shipping address.
  async function getQuote() {
    const body = { coupon_code: '', items_info: items }
    const { quote_id } = await call<SetProductsResult>(`${base}/set-products`, { token, cart, body })
    const addressInformation = { shipping_address: point, shipping_method_code: 'generalpickup' }
    await call(`${base}/shipping-information/${quote_id}`, { token, cart, body: { addressInformation } })
    return quote_id
  }
  // The type parameter is there because the answer varies: one order by default, an array when the
  // cart splits into shipments.
  const place = <T = CreatedOrder>(quote: number, method = 'rbs') =>
    call<T>(`${base}/place-order/${quote}`, { token, cart, body: { payment_method: { method } } })
  // The query is appended to an address that already has parameters, so it must begin with "&".
  const getHistory = (query = '') =>
    call<OrdersHistory>(`/api/ext/bx-user/get/customers/orders/liteData?page=1&count=10${query}`, { token })
  return { token, items, getQuote, place, getHistory }
}

test('one quote, or two with the same lines, make one order, however often it is sent', async () => {
  const { items, getQuote, place, getHistory } = await prepare(openShop(), dress)
  const quotes = [await getQuote(), await getQuote()]
  // Two quotes, each sent twice, make four requests at the same time. One may create the order and
  // the other three must answer with an error, which the counts 1 and 3 below check.
  const answers = await Promise.all([...quotes, ...quotes].map(quote => place(quote)))
  const made = answers.filter(({ entity_id }) => entity_id)
  expect(made).toHaveLength(1)
  expect(made[0].items, 'trackers find the cart’s lines by it').toMatchObject([{ child_sku: items[0].sku }])
  expect(answers.filter(answer => 'error' in answer)).toHaveLength(3)
  expect((await getHistory()).total_count).toBe(1)
})

test('who pays at once has the delivery for free; an order earns what the checkout has promised', async () => {
  // The same delivery of goods for 3990 costs 149 when paid on receipt and 0 when paid by "rbs",
  // so the payment method alone makes the difference.
  const prices = ['cashondelivery', 'rbs'].map(method => deliveryPrice('Москва', 'pickup', 3990, method))
  expect(prices).toEqual([149, 0])

  const shop = openShop()
  const { token, getQuote, place } = await prepare(shop, dress)
  const quote = await getQuote()
  const body = { quoteList: [quote] }
  // The promised bonus is read before the order is placed, so that it can be compared with what
  // the history shows after payment.
  const [{ amount }] = await shop.call<CartBonusInfo[]>('/api/ext/bx-bonuses/cart', { token, body })
  await shop.storefront.payOrder((await place(quote)).entity_id!)
  const history = await shop.call<BonusHistoryEntry[]>('/api/ext/bx-bonuses/user-bonus-details', { token })
  // Comparing whole arrays also proves that the payment added exactly one entry.
  expect(history.map(({ bonus_total_na }) => bonus_total_na)).toEqual([amount])
})

test('the bank takes the money once, and only while the order waits for it', async () => {
  const shop = openShop()
  const { token, getQuote, place, getHistory } = await prepare(shop, dress)
  const { entity_id, payment_link = '' } = await place(await getQuote())
  const ask = async (action: string) => {
    // With manual redirects the location header stays readable; otherwise fetch would follow it
    // and return the next page.
    const answer = await fetch(shop.url + payment_link + action, { method: 'POST', redirect: 'manual' })
    return answer.headers.get('location')
  }
  // A refusal by the bank leaves the order open: it is still pending_payment, and asking for the
  // payment address gives the same link again.
  expect(await ask('/refuse')).toBe('/checkout/payment/error')
  expect((await getHistory()).items).toMatchObject([{ entity_id, status: 'pending_payment', can_pay: true }])
  const path = `/api/ext/bx-user/get/order/${entity_id}/payment-redirect`
  expect(await shop.call(path, { token })).toBe(payment_link)
  // A second customer asks for the first one's order and must get an error instead of the link.
  const stranger = await shop.storefront.signIn()
  expect(await shop.call(path, { token: stranger.token })).toHaveProperty('error')

  expect(await ask('/pay')).toBe('/checkout/payment/success')
  const paid = { status: 'pending', can_pay: false, payment_status: 'paid' }
  expect((await getHistory(`&entity_id=${entity_id}`)).items).toMatchObject([paid])
  expect(await shop.call(path, { token })).toHaveProperty('error', 'Этот заказ уже оплачен')

  // This is another customer in the same shop, so the history checked at the end holds just the
  // late order.
  const late = await prepare(shop, dress)
  const { payment_link: lateLink = '' } = await late.place(await late.getQuote())
  // After 41 minutes without payment the link's page says that the order can no longer be paid,
  // and the history shows it as canceled without any further request.
  await shop.storefront.passMinutes(41)
  const page = await (await fetch(shop.url + lateLink)).text()
  expect(page).toContain('больше нельзя оплатить')
  expect((await late.getHistory()).items).toMatchObject([{ status: 'canceled', can_pay: false }])
})

test('two shipments are two orders that the customer pays one after the other', async () => {
  const shop = openShop()
  const { getQuote, place, getHistory } = await prepare(shop, dress, boots)
  const orders = await place<CreatedOrder[]>(await getQuote())
  const answer = await fetch(`${shop.url}${orders[0].payment_link}/pay`, { method: 'POST', redirect: 'manual' })
  // One shipment is still unpaid, so paying the first leads back to the payment page and not to
  // the success page.
  expect(answer.headers.get('location')).toBe('/checkout/payment')
  const { items, total_info } = await getHistory(`&entity_id=${orders.map(({ entity_id }) => entity_id).join()}`)
  // The order paid was orders[0], yet it is listed second: the history runs in the reverse of the
  // sequence in which place returned them.
  expect(items.map(({ payment_status }) => payment_status)).toEqual([undefined, 'paid'])
  expect(total_info).toMatchObject({ items_count: 2, special_price_total: items[0].grand_total + items[1].grand_total })
})
