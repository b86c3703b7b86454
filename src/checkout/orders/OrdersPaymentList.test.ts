/*
 * Tests the page that lists the orders of a checkout, from paying them one by one to thanks,
 * cancellation or being led elsewhere. The helpers place real orders through the store, empty it
 * and go to the payment page; each test then changes the orders at the storefront and mounts the
 * page with `open`. Results are polled, because the page loads the orders after it is mounted. The
 * last two tests check the titles alone.
 */
import { chooseCourier, choosePayment, choosePickup, openCheckout } from '@tests/openCheckout'
import { expect, test, vi } from 'vitest'
import type { Order } from '@/data/records/order'
import OrdersPaymentList from './OrdersPaymentList.vue'
import { pageTitle, sendingTitleText } from './orderTitles'

const dress = 'zhenskaya-odezhda/platya'
const boots = 'zhenskaya-obuv'
const history = '/api/ext/bx-user/get/customers/orders/liteData'

/** Opens the page as after a return from the bank: it knows only what the device has kept. */
async function openOrders(payment: string, ...things: string[]) {
  return openOrdersBy(chooseCourier, payment, ...things)
}
async function openOrdersBy(chooseDelivery: typeof chooseCourier, payment: string, ...things: string[]) {
  const app = await openCheckout(...things)
  await chooseDelivery(app)
  await choosePayment(app, payment)
  await app.store.dispatch('vl-checkout/placeOrder')
  // The ids must be read before CLEAR empties the store. Both the list and the single order are
  // looked through, and an order without an id drops out, as `flatMap` flattens the empty array.
  const ids = [app.checkout.createdOrderList, app.checkout.createdOrder].flat().flatMap(order => order.entity_id ?? [])
  app.store.commit('vl-checkout/vl-checkout/CLEAR')
  await app.router.push('/checkout/payment')
  // Mounting is left to the test, so that it can first pay, cancel or break something at the
  // storefront.
  return { ...app, ids, open: () => app.mount(OrdersPaymentList) }
}

test('shipments are paid one by one; the last payment turns the page into thanks', async () => {
  const { storefront, ids, open } = await openOrders('rbs', dress, boots)
  // Paid before the page opens, so the first shipment has to show as paid from the start.
  await storefront.payOrder(ids[0]!)
  const page = open()
  await expect.poll(() => page.findAll('[data-testid="createdOrder"]').length).toBe(2)
  const [first, second] = page.findAll('[data-testid="createdOrder"]').map(order => order.text())
  expect(first).toMatch(/^Первое отправление.*Оплачено/)
  expect(second).toMatch(/^Второе отправление.*в промежутке: .*К оплате.*Оплатить$/)
  expect(page.get('h1').text()).toBe('Оплата')

  await storefront.payOrder(ids[1]!)
  document.dispatchEvent(new Event('visibilitychange')) // the customer comes back to the tab
  await expect.poll(() => page.get('h1').text()).toBe('Ваш заказ полностью оплачен')
})

test.for([
  ['paid elsewhere', 'оплачен', 'Оплачено'],
  ['not paid in time', 'отменён', 'Заказ отменён'],
])('an order that was %s meanwhile is called so at the press, and its button goes', async ([how, standing, text]) => {
  const { storefront, store, ids, open } = await openOrders('rbs', dress, boots)
  const page = open()
  // A function, so that each poll looks the order up again after the page has rendered anew.
  const first = () => page.findAll('[data-testid="createdOrder"]')[0]!
  await expect.poll(() => page.text()).toContain('Оплатить')
  // Happens after the page has loaded, so its pay button is out of date when it is pressed.
  await (how === 'paid elsewhere' ? storefront.payOrder(ids[0]!) : storefront.passMinutes(41))
  await first().get('button.pay').trigger('click')
  const told = () => store.getters['notification/notifications'].map(({ message }) => message)
  // The whole list is compared, so a second notification would fail the test, too.
  await expect.poll(told).toEqual([expect.stringMatching(`^Ваш заказ № \\w+ ${standing}$`)])
  await expect.poll(() => first().text()).toContain(text)
  expect(first().find('button.pay').exists()).toBe(false)
})

test('orders that are paid on receipt are thanked for, and forgotten when the customer goes on', async () => {
  const { storefront, router, checkout, open } = await openOrders('cashondelivery', dress, boots)
  // Only the first request for the orders fails; the press on the button in the failure message
  // then succeeds.
  await storefront.addFault({ path: history, do: 'fail', status: 400, times: 1 })
  const page = open()
  await expect.poll(() => page.find('[data-testid="loadFailure"]').exists()).toBe(true)
  await page.get('[data-testid="loadFailure"] button').trigger('click')
  await expect.poll(() => page.get('h1').text()).toBe('Ваши заказы успешно созданы')
  expect(page.text()).not.toContain('Оплатить')

  await page
    .findAll('button')
    .find(button => button.text() === 'Продолжить покупки')!
    .trigger('click')
  await expect.poll(() => router.currentRoute.value.path).toBe('/catalog')
  expect(checkout.createdOrderList).toEqual([])
})

test.for([
  ['still to be paid', '/checkout/payment/error'],
  ['paid', '/checkout/payment/success'],
  ['cancelled', '/customer/order-view/order_id/'],
  ['forgotten', '/customer/account'],
])('who comes back with one order that is %s is led on', async ([state, path]) => {
  // One product makes one order. For that the page shows no list but leads on, as `findOrderPage`
  // decides.
  const { storefront, store, router, ids, open } = await openOrders('rbs', dress)
  if (state === 'cancelled') await storefront.passMinutes(60)
  if (state === 'paid') await storefront.payOrder(ids[0]!)
  if (state === 'forgotten') await store.dispatch('vl-checkout/clearOrderData')
  open()
  // `toContain`, because the path of a cancelled order ends with its id.
  await expect.poll(() => router.currentRoute.value.path).toContain(path)
})

test('an order that wasn’t paid in time is no longer to be paid', async () => {
  const { storefront, ids, router, open } = await openOrders('rbs', dress, boots)
  await storefront.payOrder(ids[0]!)
  await storefront.passMinutes(60)
  const page = open()
  await expect.poll(() => page.text()).toContain('Заказ отменён')
  expect(page.text()).not.toContain('Оплатить')
  // Of the two orders, one is paid and one cancelled. The cancelled one neither keeps the title
  // from saying that all is paid nor counts among the goods, hence the 1 below.
  expect(page.get('h1').text()).toBe('Ваш заказ полностью оплачен')
  expect(page.text()).toContain('Стоимость товаров (1)')
  await router.push('/cart')
  expect(router.currentRoute.value.path).toBe('/cart')
})

test('the day after, the same days of delivery are promised', async () => {
  const { open } = await openOrdersBy(choosePickup, 'cashondelivery', dress, boots)
  async function readDays() {
    const page = open()
    // Takes the first two digits that are followed by a month: "07 мая" from "05-07 мая", but "30
    // мая" from "30 мая - 01 июня".
    const read = () => page.findAll('[data-testid="createdOrder"]').map(order => /\d\d [а-я]+/.exec(order.text())?.[0])
    await expect.poll(read).toEqual([expect.any(String), expect.any(String)])
    return read()
  }
  const days = await readDays()
  const now = Date.now()
  // Moves the clock on by one day. Days counted anew from today would shift with it, so the second
  // page must show those of the day of the order.
  vi.spyOn(Date, 'now').mockReturnValue(now + 86_400_000)
  expect(await readDays()).toEqual(days)
})

test('whatever isn’t paid online is paid on receipt', () => {
  // The title depends on the method of payment here, as both orders are pending.
  const titleOf = (payment_method: string) => pageTitle([{ payment_method, status: 'pending' } as Order])
  expect(titleOf('checkmo')).toBe('Ваш заказ успешно создан')
  expect(titleOf('rbs_sbp')).toBe('Оплата')
})

test('five shipments have an ordinal', () => {
  // The index starts at 0, so 4 is the fifth. A single shipment gets no ordinal, and from the
  // sixth on the plain word is used.
  expect([sendingTitleText(0, 1), sendingTitleText(4, 7), sendingTitleText(5, 7)]).toEqual([
    'Отдельное отправление',
    'Пятое отправление',
    'Отправление',
  ])
})
