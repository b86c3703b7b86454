/*
 * Tests the page of one order and its buttons for paying, cancelling, repeating and returning.
 * `openOrder` signs in and goes to the order's address; `draw` then mounts the page, once a test
 * has prepared its faults. Several tests change the order at the storefront while the page still
 * shows the old state, and the outcome is read from the page, the notifications and the store.
 */
import { openApp } from '@tests/openApp'
import { signInFirst } from '@tests/signInFirst'
import { expect, onTestFinished, test, vi } from 'vitest'
import { checkoutOf } from '@/data/modules/vl-checkout/checkoutOf'
import SingleOrder from './SingleOrder.vue'

async function openOrder(id: number | string, target: 'browser' | 'android' = 'browser') {
  const app = await openApp({ path: '/shops', target })
  await signInFirst(app)
  await app.router.push(`/customer/order-view/order_id/${id}`)
  const draw = () => {
    const page = app.mount(SingleOrder)
    const press = async (name: string) => {
      // Looked up anew on each call, since the button may appear late or be replaced when the page
      // is drawn again.
      const find = () => page.findAll('button').find(button => button.text() === name)
      // Waits for a button that exists and is enabled: a missing one gives undefined, which is not
      // false.
      await expect.poll(() => find()?.element.disabled).toBe(false)
      await find()!.trigger('click')
    }
    return { page, press }
  }
  // Reads the getter on each call, so it can be handed to `expect.poll` as it is.
  const told = () => app.store.getters['notification/notifications'].map(({ message }) => message)
  return { ...app, draw, told }
}

// Besides an unknown number, these are ids that would change the request if they were put into it
// unchecked: an added parameter, an encoded '../' and two ids at once.
test.for(['77', '1&status=', '..%2F', '150,149'])('there is no order %s, and the page says so', async id => {
  const { draw } = await openOrder(id)
  const { page } = draw()
  await expect.poll(() => page.text()).toContain('Такого заказа нет')
  // Buttons without text are not counted, only those that offer an action by name.
  expect(page.findAll('button').filter(button => button.text())).toHaveLength(0)
})

test('an order that does not load can be asked for again; it shows without its carrier', async () => {
  const { storefront, draw } = await openOrder(146)
  for (const path of ['orders/liteData', 'order/by-increment']) {
    await storefront.addFault({ path: `/api/ext/bx-user/get/customers/${path}`, do: 'fail', status: 400, times: 1 })
  }
  const { page, press } = draw()
  await press('Попробовать ещё раз')
  await expect.poll(() => page.text()).toContain('Заказ №VL00000146')
  // When the carrier's data fails to load, `useOrder` gives an empty `progressdetail`, so the
  // current step is the order's own status.
  await expect.poll(() => page.findAll('li[aria-current=step]').map(step => step.text())[0]).toContain('Передан в ТК')
})

test('an order is cancelled once, and then can’t be paid', async () => {
  const { storefront, draw, told, store } = await openOrder(150)
  const path = '/api/ext/bx-user/cancel-order'
  const { page, press } = draw()
  // Only the first attempt fails. The order loaded after it can still be cancelled, so the message
  // is the general one and the button stays for a second try.
  await storefront.addFault({ path, do: 'fail', status: 400, times: 1 })
  await press('Отменить заказ')
  await press('Да')
  await expect.poll(told).toEqual(['Произошла ошибка при отмене заказа № VL00000150'])
  // The question closes after a failure too.
  expect(store.state.ui.activeModalName).toBe('')

  await press('Отменить заказ')
  await press('Да')
  await expect.poll(() => told().at(-1)).toBe('Заказ № VL00000150 скоро будет отменен')
  // Not polled: the buttons must be gone as soon as the message is there, even if the order still
  // loads with its old status.
  expect(page.text()).not.toMatch(/Оплатить заказ|Отменить заказ/)
  await expect.poll(() => page.text()).toContain('Отменён')
  expect(await storefront.getCalls(path)).toHaveLength(2)
})

// After 41 minutes the unpaid order 150 has been cancelled by itself; after 5 * 1440 minutes,
// which is five days, order 149 can no longer be cancelled. Each gets its own message.
test.for([
  [150, 41, 'Ваш заказ № VL00000150 отменён'],
  [149, 5 * 1440, 'Заказ № VL00000149 уже нельзя отменить'],
] as const)('order %i can’t be cancelled %i minutes later, and the press says why', async ([id, minutes, message]) => {
  const { storefront, draw, told } = await openOrder(id)
  const { page, press } = draw()
  await press('Отменить заказ')
  // Time passes while the question is open, so the answer is given on an outdated order.
  await storefront.passMinutes(minutes)
  await press('Да')
  await expect.poll(told).toEqual([message])
  expect(page.text()).not.toContain('Отменить заказ')
})

test('an order that has been paid in another tab loses its button', async () => {
  const { storefront, draw, told } = await openOrder(150)
  const { page, press } = draw()
  await expect.poll(() => page.text()).toContain('Оплатить заказ')
  // Pays at the storefront directly, so the page still offers the button when it is pressed.
  await storefront.payOrder(150)
  await press('Оплатить заказ')
  await expect.poll(told).toEqual(['Ваш заказ № VL00000150 оплачен'])
  await expect.poll(() => page.text()).not.toContain('Оплатить заказ')
})

// The first text of each case both completes the test's name and decides below what happens to the
// order.
test.for([
  ['paid', 'Оплата прошла успешно.'],
  ['still to be paid', 'Произошла ошибка во время оплаты.'],
  ['cancelled, since that took too long', 'Ваш заказ № VL00000150 отменён'],
] as const)('who closes the bank’s window in the phone app learns that the order is %s', async ([state, message]) => {
  const { storefront, draw, told, store } = await openOrder(150, 'android')
  // Records the listeners of the fake bank window, so that the test can close it by calling the
  // one for 'exit'.
  const addEventListener = vi.fn()
  const open = vi.fn(() => {
    // The pages after the payment show this order.
    expect(checkoutOf(store.state).createdOrder.increment_id).toBe('VL00000150')
    return { addEventListener, removeEventListener: vi.fn(), close: vi.fn() }
  })
  Object.assign(window, { cordova: { InAppBrowser: { open } } })
  // Runs even if the test fails, so that later tests don't find the fake window plugin.
  onTestFinished(() => void Reflect.deleteProperty(window, 'cordova'))
  const { page, press } = draw()
  await press('Оплатить заказ')
  const findExit = () => addEventListener.mock.calls.find(([event]) => event === 'exit')
  await expect.poll(findExit).toBeDefined()
  if (state === 'paid') await storefront.payOrder(150)
  if (state.startsWith('cancelled')) await storefront.passMinutes(41)
  // Calls the recorded listener without an event. Nothing in the call tells how the payment went,
  // so the message has to come from the state of the order.
  findExit()![1]()
  await expect.poll(told).toEqual([message])
  await expect.poll(() => page.text().includes('Оплатить заказ')).toBe(state === 'still to be paid')
})

test('a repeat fills the cart and names what is sold out', async () => {
  const { storefront, draw, told, store } = await openOrder(148)
  const { press } = draw()
  await press('Повторить заказ')
  await expect.poll(told).toEqual(['Ваша корзина обновлена'])
  expect(store.state.basket.productCount).toBe(2)
  // Sells out the first product between the two presses, so the same order now can't be repeated
  // in full.
  await storefront.sellOut(store.getters['user/getOrdersHistory'][0]!.items[0]!.product_id)
  await press('Повторить заказ')
  await expect.poll(() => told().at(-1)).toContain('Нет в наличии')
})

test('who goes on sending an order back finds the chosen goods; another order begins empty', async () => {
  const { draw, router, store } = await openOrder(142)
  const first = draw()
  await first.press('Оформить возврат')
  await expect.poll(() => router.currentRoute.value.fullPath).toBe('/customer/returns?tab=create')
  first.page.unmount()
  // Marks the return of order 142 as begun, which the next visits must either keep or reset.
  await store.dispatch('returns/setStartStep', 2)
  // The sequence matters: 142 comes first and keeps step 2, then 141 replaces it and starts at 0.
  // The other way round, the step would be lost before it is checked.
  for (const [id, step] of [
    [142, 2],
    [141, 0],
  ]) {
    await router.push(`/customer/order-view/order_id/${id}`)
    const { page, press } = draw()
    await press('Оформить возврат')
    await expect.poll(() => router.currentRoute.value.name).toBe('my-returns')
    expect(store.state.returns).toMatchObject({ startStep: step, chosenReturnOrder: { entity_id: id } })
    page.unmount()
  }
})
