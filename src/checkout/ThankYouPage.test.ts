/*
 * Opens the page to which the bank leads back, with or without a kept order, and checks its texts,
 * links and where it sends the customer on. Orders reach it by the checkout's cache or the store,
 * so they have to be there before the page is mounted.
 */
import { openApp } from '@tests/openApp'
import { signInFirst } from '@tests/signInFirst'
import { expect, test } from 'vitest'
import { keepInCheckoutCache } from '@/data/modules/vl-checkout/checkoutCache'
import type { CreatedOrder } from '@/data/records/checkout'
import ThankYouPage from './ThankYouPage.vue'

const order = {
  entity_id: 7,
  increment_id: 'VL7',
  payment: { method: 'rbs' },
  items: [
    { name: 'Платье', image: '/dress.jpg', product_options: { simple_sku: '1' } },
    { name: 'Доставка', product_options: { simple_sku: '999111777' } },
  ],
} as CreatedOrder

async function openPage(path: string, kept?: CreatedOrder) {
  // The app is opened first and the page mounted last; the order is kept in between.
  const app = await openApp({ path })
  if (kept) keepInCheckoutCache('created-order', kept)
  return { ...app, page: app.mount(ThankYouPage) }
}

test.for([
  ['success', order, '№ VL7 ', '/catalog'],
  ['success', undefined, '№ ', '/catalog'],
  ['error', order, 'заказ № VL7 в течение', '/customer/order-view/order_id/7'],
  ['error', undefined, 'заказ № в течение', '/customer/order-history'],
] as const)('the bank leads back to "%s" with the order %o', async ([result, kept, text, link]) => {
  const { page } = await openPage(`/checkout/payment/${result}`, kept)
  await expect.poll(() => page.findAll('img').length).toBe(kept ? 2 : 0)
  // Line breaks of the template are folded into single spaces. Without a kept order the text has
  // to read well with no number.
  expect(page.text().replace(/\s+/g, ' ')).toContain(text.trim())
  expect(page.get('a').attributes('href')).toBe(link)
  // The second item has no image of its own.
  if (kept) expect(page.findAll('img')[1]!.attributes('src')).toContain('delivery_placeholder')
})

test('of several orders the page of payments tells; an order that is paid later counts more than they', async () => {
  const { page, router, store, mount } = await openPage('/checkout/payment/success')
  page.unmount()
  // Two orders can't be told of by one number, so the page gives way to that of the payments.
  await store.dispatch('vl-checkout/setCreatedOrderList', [order, { ...order, entity_id: 8 }])
  mount(ThankYouPage)
  await expect.poll(() => router.currentRoute.value.path).toBe('/checkout/payment')

  await store.dispatch('vl-checkout/setCreatedOrder', order)
  store.commit('vl-checkout/vl-checkout/CLEAR')
  await store.dispatch('vl-checkout/setOrderFromCache')
  // The single order came later, so the cache must bring back that one and an empty list.
  expect(store.state['vl-checkout']).toMatchObject({ createdOrderList: [], createdOrder: { increment_id: 'VL7' } })
})

test.for([
  ['waits for its payment', 0, '/checkout/payment/error'],
  ['is cancelled, since that took too long', 41, '/customer/order-view/order_id/150'],
] as const)('after a refusal at the bank, the order %s', async ([, minutes, path]) => {
  const app = await openApp({ path: '/shops' })
  await signInFirst(app)
  await app.router.push('/checkout/payment/error')
  keepInCheckoutCache('created-order', { ...order, entity_id: 150 })
  const page = app.mount(ThankYouPage)
  const history = '/api/ext/bx-user/get/customers/orders/liteData'
  await expect.poll(() => app.storefront.getCalls(history)).toHaveLength(1)
  expect(page.text()).toContain('в течение 40 минут')

  // 41 minutes are just past the 40 that the page promises.
  await app.storefront.passMinutes(minutes)
  document.dispatchEvent(new Event('visibilitychange'))
  // In the first row the path stays the same, so without waiting for the second question the test
  // would pass before the page had looked again.
  await expect.poll(() => app.storefront.getCalls(history)).toHaveLength(2)
  await expect.poll(() => app.router.currentRoute.value.path).toBe(path)
})
