/*
 * Drives the mounted checkout against a sample storefront and checks both sides: what the customer
 * reads, and which calls and orders the storefront has. Most tests choose delivery and payment
 * through the store, mount the page, then add faults or change the cart behind the page's back
 * before they press the button. A reload is played by unmounting the page, clearing the checkout's
 * state and mounting it again, so what is left has to come from the browser's storage or the
 * storefront. Answers arrive later than the press, which is why results are polled for.
 */
import { findSize } from '@tests/fillCart'
import { chooseCourierAddress, choosePayment, choosePickup, openCheckout, prepare } from '@tests/openCheckout'
import { expect, test, vi } from 'vitest'
import { watch } from 'vue'
import Cart from '@/cart/Cart.vue'
import { customerAttribute } from '@/data/customerAttribute'
import { checkoutOf } from '@/data/modules/vl-checkout/checkoutOf'
import { grandTotal } from '@/data/modules/vl-checkout/checkoutRules'
import { loadOrders } from '@/data/modules/vl-checkout/loadOrders'
import { noteReturnedCoupon } from '@/data/modules/vl-checkout/returnedCoupon'
import type { Fault } from '../../sample/Shop'
import Checkout from './Checkout.vue'
import { confirmPickupPoint } from './delivery/confirmPickupPoint'
import { setBuyer } from './delivery/recipient/setBuyer'

const dress = 'zhenskaya-odezhda/platya'
const boots = 'zhenskaya-obuv/botinki'
const place = '/api/ext/bx-checkout/place-order'
const history = '/api/ext/bx-user/get/customers/orders/liteData'

/**
 * An answer that succeeds but lists nothing: the history works and doesn't know the order yet.
 * That is another case than a history that fails, after which the page can't tell whether an order
 * exists. Tests add their own `times`.
 */
const noOrders = { path: history, do: 'fail', status: 200, body: { result: { items: [], total_count: 0 } } } as const

/** Opens the checkout's page with everything chosen, so that one press orders. */
async function openPage({ payment = 'cashondelivery', things = [dress] as Parameters<typeof openCheckout> } = {}) {
  // Delivery comes before payment here, and tests that choose another delivery later choose the
  // payment again after it.
  const app = await openCheckout(...things)
  await choosePickup(app)
  await choosePayment(app, payment)
  await app.store.dispatch('vl-checkout/setEmailAgreement', true)
  return { ...app, ...(await mountPage(app)) }
}
type App = Awaited<ReturnType<typeof openCheckout>>

/**
 * Takes just these three, so that a test can mount the page a second time in the same app after it
 * has cleared the state.
 */
async function mountPage({ mount, router, store }: Pick<App, 'mount' | 'router' | 'store'>) {
  await router.push('/checkout')
  const page = mount(Checkout)
  await expect.poll(() => page.find('[data-testid="checkout-main"]').exists()).toBe(true)
  // A press may come right after this, and a lost order is easier to tell from older ones when the
  // newest of those is known. The test with the fast device sets this id back to null to try the
  // other case.
  await expect.poll(() => checkoutOf(store.state).newestOrderId).not.toBeNull()
  // Searched anew at each call, since the label depends on the payment and the button can go away.
  // The result is undefined then, which one test checks for; `press` would throw in that case.
  const button = () => page.findAll('button').find(button => ['Оформить', 'Оплатить'].includes(button.text()))
  // The promise of `trigger` settles after Vue's next tick and not when the order is made. Whoever
  // needs the outcome has to poll for it.
  return { page, button, press: () => button()!.trigger('click') }
}

const isThanked = ({ page }: { page: { text(): string } }) => page.text().includes('Ваш заказ успешно создан')

test.for<[string, Fault[]]>([
  ['two presses', [{ path: place, do: 'delay', ms: 50 }]],
  ['a lost answer', [{ path: place, do: 'lose' }]],
  ['a time-out of the gateway', [{ path: place, do: 'lose', status: 504 }]],
  ['an error after the order was made', [{ path: place, do: 'lose', status: 500 }]],
  ['an answer without sense', [{ path: place, do: 'lose', status: 200, body: 'no' }]],
  [
    'a storefront that needs its time',
    [
      { path: place, do: 'lose' },
      { ...noOrders, times: 4 },
    ],
  ],
])('%s: the storefront holds one order, and the customer sees it', async ([, faults]) => {
  // Faults are added after the page has opened, so that its own first requests can't use them up.
  const app = await openPage()
  await Promise.all(faults.map(app.storefront.addFault))
  // Not awaited, so Vue has no time to draw the button anew between the two presses, just as with
  // a quick double click.
  app.press()
  await app.press()
  await expect.poll(() => isThanked(app)).toBe(true)
  // Counts requests and not just orders: a second sending would show here even if the storefront
  // had turned it down.
  expect(await app.storefront.getCalls(place)).toHaveLength(1)
  const [order, ...others] = await loadOrders(app.store)
  expect(others).toEqual([])
  expect(app.page.text()).toContain(order!.increment_id)
  // The note of the sent order has to go once the order is seen.
  expect(localStorage.getItem('shop/checkout/sent-order')).toBeNull()
})

/**
 * Presses again at each poll until the thanks appear, so a press that merely brings a message is
 * followed by another. The button may be gone by then, hence the `?.`. The array makes sure that
 * the text is read after the press.
 */
async function order(app: Awaited<ReturnType<typeof openPage>>) {
  const press = () => app.button()?.trigger('click')
  await expect.poll(async () => [await press(), isThanked(app)].at(-1)).toBe(true)
}

test.for([
  ['a code', 'input[placeholder=Промокод]', 'DRESS10', 'Промокод применен. Проверьте новую сумму и оформите заказ'],
  ['a wrong code', 'input[placeholder=Промокод]', 'NONE', 'Такого промокода нет'],
  ['bonuses', '.bonus-info input', true, 'Бонусные рубли ещё не применены. Примените их или оформите заказ без них'],
] as const)('%s: filled in and not applied, it holds up one press', async ([, field, value, text]) => {
  const app = await openPage()
  const told = () => app.store.getters['notification/notifications'].map(({ message }) => message)
  await expect.poll(() => app.page.find(field).exists()).toBe(true)
  await app.page.get(field).setValue(value)
  app.press()
  await expect.poll(told).toEqual([text])
  await app.press() // the second half of a double click: must not order
  // The sum that the customer could read after the message. The order is compared with it below:
  // for the right code this is the reduced sum, and for the other two rows the sum without code or
  // bonuses.
  const read = grandTotal(app.checkout.totals)
  expect(await app.storefront.getCalls(place)).toEqual([])

  await order(app)
  // `order` has pressed at least once more. Still one message means that the field held up a
  // single press and didn't speak up again.
  expect(told()).toEqual([text])
  expect((await loadOrders(app.store))[0]!.grand_total).toBe(read)
})

test('a recipient who is changed holds up every press until that is saved', async () => {
  const app = await openPage()
  const { page, store, storefront } = app
  const told = () => store.getters['notification/notifications'].at(-1)?.message
  // `openPage` has set this agreement already, so the click changes it, and the test then waits
  // for the recipient's form.
  await page.get('#email-agreement').trigger('click')
  await expect.poll(() => page.find('#recipient').exists()).toBe(true)
  await page.get('#recipient [name=firstname]').setValue('Ольга')
  // Two rounds show that this hold-up doesn't wear off, unlike that of a code that isn't applied.
  // The message is removed in between, or the second round would pass on the text of the first.
  for (const _ of ['first', 'second']) {
    await expect.poll(() => app.press().then(told)).toBe('Сохраните данные получателя')
    await store.dispatch('notification/removeNotification')
  }
  await page.get('#recipient').trigger('submit')
  await order(app)
  // The request itself is read: a name that had changed on the page alone would not be enough.
  const [{ body }] = await storefront.getCalls(place)
  expect(body).toMatchObject({ customer_order_info: { firstname: 'Ольга' } })
})

test('a code that a part of the order can’t have is told of, and comes back with the whole order', async () => {
  const app = await openPage({ things: [dress, findSize(dress, 3000, 'VL101')] })
  const { store, storefront, checkout } = app
  const told = () => store.getters['notification/notifications'].at(-1)?.message
  // Kept in a constant, because the state is cleared below and the same point is confirmed again
  // afterwards.
  const point = checkout.pickupPoint!
  await store.dispatch('basket/applyCoupon', { quoteId: checkout.cartId, code: 'MINUS1000' })
  const reduced = grandTotal(checkout.totals)
  // Confirms the point for a part of the order, and the storefront takes the code off. The second
  // call below names no part and so stands for the whole order.
  await confirmPickupPoint(store, point, { code: 'today', items: [] })
  await expect.poll(told).toBe('Промокод MINUS1000 снят с заказа')

  app.page.unmount()
  store.commit('vl-checkout/vl-checkout/CLEAR')
  store.commit('basket/keepCoupon', '')
  const { press } = await mountPage(app)
  await expect.poll(() => checkout.loader).toBe(false)
  await confirmPickupPoint(store, point)
  await choosePayment(app, 'cashondelivery')
  await store.dispatch('vl-checkout/setEmailAgreement', true)
  // The code is not back yet, so the sum is 1000 higher than the reduced one. The press brings the
  // code back and lowers the sum by those 1000; as the customer hasn't read that sum, nothing may
  // be sent yet.
  expect(grandTotal(checkout.totals)).toBe(reduced! + 1000)
  await press()
  await expect.poll(told).toBe('Промокод применен. Проверьте новую сумму и оформите заказ')
  expect(grandTotal(checkout.totals)).toBe(reduced)
  expect(await storefront.getCalls(place)).toEqual([])
})

test('a code that was taken back in another tab stays away: the second press orders without it', async () => {
  const app = await openPage()
  const { store, checkout, taskClient } = app
  await store.dispatch('basket/applyCoupon', { quoteId: checkout.cartId, code: 'DRESS10' })
  // Goes straight to the storefront and past the page's store, as another tab would. The page
  // still shows the sum with the code.
  await taskClient.delete(`/api/ext/bx-basket/remove-coupon/${checkout.cartId}`)
  noteReturnedCoupon(checkout.cartId)
  await app.press()
  const told = () => store.getters['notification/notifications'].at(-1)?.message
  await expect.poll(told).toBe('Сумма заказа изменилась. Проверьте её и оформите заказ ещё раз')
  // The new sums are still loading when the message appears; the second press has to come after
  // them.
  await expect.poll(() => checkout.loader).toBe(false)
  await app.press()
  await expect.poll(() => isThanked(app)).toBe(true)
})

test('bonuses that were taken off in another tab hold up one press, not two', async () => {
  const app = await openPage()
  const { store, storefront, checkout, taskClient, page } = app
  const { dispatch, state } = store
  const told = () => store.getters['notification/notifications'].map(({ message }) => message)
  await expect.poll(() => page.find('.bonus-info input').exists()).toBe(true)
  await page.get('.bonus-info input').setValue(true)
  // Applying takes two calls with the same data: the first has no code and makes the storefront
  // issue one for the customer's phone, the second sends that code along.
  const spend = { cartId: checkout.cartId, bonuses: 100, confirmationCode: null as string | null }
  await dispatch('bonuses/applyBonuses', { ...spend, confirmCodeType: 'push' })
  spend.confirmationCode = (await storefront.getCode(customerAttribute(state.user.current, 'phone')!))!
  await dispatch('bonuses/applyBonuses', { ...spend, confirmCodeType: 'push' })
  // The page has to show the sum with the bonuses first, or taking them off would change nothing
  // that the customer has read.
  await dispatch('vl-checkout/loadSums')

  await taskClient.post('/api/ext/bx-bonuses/remove', { quoteId: checkout.cartId })
  await app.press()
  await expect.poll(told).toContain('Сумма заказа изменилась. Проверьте её и оформите заказ ещё раз')
  expect(told()).toContain('Сумма заказа изменилась, бонусные рубли были сброшены.')
  await expect.poll(() => checkout.loader).toBe(false)
  // The box was ticked above, and a ticked box without applied bonuses can hold up a press by
  // itself. Here the changed sum has already cost one press, so this one must order.
  await app.press()
  await expect.poll(() => isThanked(app)).toBe(true)
})

test('after a refusal its text is told and nothing is lost: the next press orders', async () => {
  const app = await openPage()
  // A refusal comes with status 200 and an error in the body: the shop has answered clearly, so
  // its text can be told and no order has to be looked for.
  const refusal = {
    path: place,
    do: 'fail',
    status: 200,
    body: { result: { error: 'Курьер занят' } },
    times: 1,
  } as const
  await app.storefront.addFault(refusal)
  const told = () => app.store.getters['notification/notifications'].map(({ message }) => message)
  await app.press()
  await expect.poll(told).toEqual(['Курьер занят'])
  // This failure has no text of the shop, so the page can't know at once what became of the order.
  // It was not made, and the page keeps its button for the third press.
  await app.storefront.addFault({ path: place, do: 'fail', times: 1 })
  await app.press()
  await expect.poll(() => app.page.text()).toContain('Магазин ещё не подтвердил заказ')
  await app.press()
  await expect.poll(() => isThanked(app)).toBe(true)
  // Three presses, one order: neither of the two failed ones has left an order behind.
  expect(await loadOrders(app.store)).toHaveLength(1)
})

/** Chooses the first day and hours that the page offers. */
async function chooseSlot({ page, checkout }: Awaited<ReturnType<typeof openPage>>) {
  // The day goes first, and the box of the hours is waited for until it is enabled. `get` takes
  // the first match, hence the first option of each list.
  for (const list of ['Date', 'Time']) {
    const select = `[data-testid=courierDelivery${list}]`
    await expect.poll(() => page.find(`${select} [role=combobox]:not([disabled])`).exists()).toBe(true)
    await page.get(`${select} [role=combobox]`).trigger('click')
    await page.get(`${select} [role=option]`).trigger('click')
  }
  await expect.poll(() => checkout.loader).toBe(false)
}

// Both changes happen outside the page: 24 * 60 minutes move the storefront's clock by one day,
// past the first slot offered, and the other row changes the city of the saved address.
test.for([
  ['the chosen day passes', 'Выберите день и время доставки', ({ storefront }: App) => storefront.passMinutes(24 * 60)],
  [
    'the address is changed on the phone',
    'Адрес доставки изменён',
    ({ taskClient, address }: App) =>
      taskClient.post('/api/ext/bx-user/user-address', { address: { ...address, city: 'Казань' } }),
  ],
] as const)(
  '%s before the press: the page says so, and the next order goes by what it shows',
  async ([, text, change]) => {
    const app = await openPage()
    const { store, checkout } = app
    await chooseCourierAddress(app)
    await chooseSlot(app)
    await choosePayment(app, 'cashondelivery')
    // The slot as it was before the change. It must be gone from the state before a new one is
    // chosen; otherwise the test could order with the old one.
    const [slot] = Object.values(checkout.singleOrderShippingTime)
    await change(app)
    await app.press()
    await expect.poll(() => store.getters['notification/notifications'].at(-1)?.message).toContain(text)
    expect(await loadOrders(store)).toEqual([])
    await expect.poll(() => Object.values(checkout.singleOrderShippingTime)).not.toContainEqual(slot)

    await chooseSlot(app)
    await choosePayment(app, 'cashondelivery')
    await order(app)
    const [made] = await loadOrders(store)
    expect(made).toMatchObject({
      customer_delivery_date: Object.values(checkout.singleOrderShippingTime)[0]!.delivery_date,
    })
    // Compared with the address that the page holds and not with a fixed city, so that the same
    // line fits both rows: in the first the address is unchanged, in the second it is the new one.
    expect(made!.shipping_address!.city).toBe(checkout.chosenAddress!.city)
  },
)

test('an address that was deleted on the phone goes from the page, too', async () => {
  const app = await openPage()
  const { store, checkout, taskClient, address } = app
  await chooseCourierAddress(app)
  await chooseSlot(app)
  await choosePayment(app, 'cashondelivery')
  await taskClient.post('/api/ext/bx-user/user-address-delete', { addressId: address.id })
  const told = () => store.getters['notification/notifications'].at(-1)?.message
  await app.press()
  await expect.poll(told).toContain('Выбранный адрес не доступен')
  // All three have to be emptied. An address left in one of them could still go into an order,
  // although the customer no longer has it.
  await expect.poll(() => checkout).toMatchObject({ method_code: '', chosenAddress: null, shippingAddress: null })
  await expect.poll(() => app.press().then(told)).toBe('Не выбран способ доставки')
  expect(await loadOrders(store)).toEqual([])
})

test.for(['the connection returns', 'the customer asks', 'the page is loaded anew', 'the page asks by itself'])(
  'while nobody can say whether the order exists it can’t be sent again; then %s',
  async event => {
    const app = await openPage()
    // With a delay of 1000 the page's own next question comes late, so that in the other three
    // cases the event has to settle the matter. With 20 the page asks soon without help.
    app.store.state.config.retry.delay = event === 'the page asks by itself' ? 20 : 1000
    await app.storefront.addFault({ path: place, do: 'lose', times: 1 })
    // The order is made but its answer is lost, and the history fails as well. With no answer from
    // either side, a second sending could make a second order, so the button has to go.
    await app.storefront.addFault({ path: history, do: 'fail', times: 2 })
    await app.press()
    await expect.poll(() => app.page.text()).toContain('Возможно, заказ уже оформлен')
    expect(app.button()).toBeUndefined()
    // Another tab has removed the note, since it has an order of its own.
    if (event === 'the page asks by itself') localStorage.removeItem('shop/checkout/sent-order')

    let { page } = app
    if (event === 'the connection returns') window.dispatchEvent(new Event('online'))
    else if (event === 'the customer asks') await page.get('[data-testid="orderUnclear"] button').trigger('click')
    else if (event === 'the page is loaded anew') {
      // Mounted without `mountPage`, which would wait for the checkout's form; here the thanks
      // have to appear.
      page.unmount()
      app.store.commit('vl-checkout/vl-checkout/CLEAR')
      page = app.mount(Checkout)
    }
    await expect.poll(() => isThanked({ page })).toBe(true)
    // However the doubt was ended, the order was found and not sent again.
    expect(await app.storefront.getCalls(place)).toHaveLength(1)
  },
)

test('who returns from the bank, or waits for it in vain, is led to the order', async () => {
  const app = await openPage({ payment: 'rbs' })
  // After a reload, the place is chosen again while the order is found.
  const reset = () => app.store.commit('vl-checkout/vl-checkout/RESET_SELECTED_DELIVERY_METHOD')
  // With `flush: 'sync'` the reset runs at the very moment the link is set, before the code that
  // set it goes on. A usual watcher would run later and could miss the point where the reset does
  // harm.
  watch(
    () => app.checkout.paymentLink,
    link => link && reset(),
    { flush: 'sync' },
  )
  await app.press()
  const getPath = () => {
    window.dispatchEvent(new Event('pageshow')) // the browser shows the page as it was left
    return app.router.currentRoute.value.path
  }
  await expect.poll(getPath).toBe('/checkout/payment')
})

test('an order that the storefront is still making is found after a reload, and on the cart’s page', async () => {
  const app = await openPage()
  app.store.state.config.retry.delay = 20
  await app.storefront.addFault({ path: place, do: 'lose', times: 1 })
  // Sixteen empty answers of the history outlast the first page, even at a delay of 20, so the
  // order is still unknown when the cart opens. The cart's page first says that it isn't confirmed
  // and later that it is made.
  await app.storefront.addFault({ ...noOrders, times: 16 })
  await app.press()
  await expect.poll(() => app.page.text()).toContain('Магазин ещё не подтвердил заказ')

  app.page.unmount()
  app.store.commit('vl-checkout/vl-checkout/CLEAR')
  await app.router.push('/cart')
  app.mount(Cart)
  const told = () => app.store.getters['notification/notifications'].map(({ message }) => message)
  await expect.poll(told).toEqual([expect.stringContaining('не подтвердил'), expect.stringContaining('оформлен')])
  expect(app.store.getters['vl-checkout/isCartOrdered']).toBe(true)
  // The ordered goods must leave the cart as well, or the customer could order them a second time.
  await expect.poll(() => app.store.getters['basket/cartIsEmpty']).toBe(true)
})

test('after a reload the order still goes where it should, and to who was named', async () => {
  const app = await openPage()
  const { dispatch, commit } = app.store
  // Takes the page as an argument, because each reload gives a new one and the old wrapper is
  // unmounted.
  const name = (page: typeof app.page) => page.get('[data-testid=recipientInfoBlock]').text()
  const reload = async () => {
    app.page.unmount()
    commit('vl-checkout/vl-checkout/CLEAR')
    return mountPage(app)
  }
  // Just the code is compared after the reload, as the point itself is loaded anew.
  const point = app.checkout.pickupPoint!.source_code
  await setBuyer(app.store, { firstname: 'Ольга' })
  expect(name((await reload()).page)).toContain('Королёва Ольга')
  await expect.poll(() => checkoutOf(app.store.state).pickupPoint?.source_code).toBe(point)
  await dispatch('vl-checkout/setChosenAnotherRecipient', true)
  await dispatch('vl-checkout/setShippingPersonalDetails', {
    ...checkoutOf(app.store.state).shippingPersonalDetails,
    another_recipient_firstname: 'Пётр',
    another_recipient_lastname: 'Орлов',
    another_recipient_telephone: '+7 900 000-00-02',
  })
  const { page } = await reload()
  expect(name(page)).toContain('Орлов Пётр')
  expect(page.get('[role=switch]').attributes('aria-checked')).toBe('true')

  await expect.poll(() => app.checkout.loader).toBe(false)
  await chooseCourierAddress(app)
  await reload()
  // Both halves have to survive together: the courier's address and the other recipient, who was
  // named while a pickup point was chosen.
  await expect
    .poll(() => app.checkout.shippingAddress)
    .toMatchObject({ customerAddressId: app.address.id, another_recipient_lastname: 'Орлов' })

  // Another checkout begins with the customer as recipient.
  await prepare(app.store)
  // The buyer was renamed to Ольга above. A new checkout goes back to the customer's own name,
  // Анна, and drops the other recipient.
  expect(checkoutOf(app.store.state)).toMatchObject({
    isAnotherRecipient: false,
    billingPersonalDetails: { firstname: 'Анна' },
  })
})

test('after a reload the newest sum shows, and not the one that this device has kept', async () => {
  const app = await openPage()
  const { dispatch, commit, state } = app.store
  const kept = app.checkout.totals!
  await dispatch('basket/applyCoupon', { quoteId: app.checkout.cartId, code: 'DRESS10' })
  const newest = grandTotal(app.checkout.totals)
  // If both sums were equal, the last line would pass with the old one, too.
  expect(newest).not.toBe(grandTotal(kept))
  // Puts the totals from before the code back, so that what is kept is older than what the
  // storefront knows.
  await dispatch('vl-checkout/setCheckoutTotals', kept)

  app.page.unmount()
  commit('vl-checkout/vl-checkout/CLEAR')
  await mountPage(app)
  await expect.poll(() => grandTotal(checkoutOf(state).totals)).toBe(newest)
})

test('nobody leaves while the order is on its way', async () => {
  const app = await openPage()
  await app.storefront.addFault({ path: place, do: 'delay', ms: 300 })
  await app.press()
  // Waits until the request has reached the storefront. The delay of 300 ms then leaves time to
  // try to leave.
  await expect.poll(() => app.storefront.getCalls(place)).toHaveLength(1)
  await app.router.push('/cart')
  // The way to the cart is refused without a question: the path stays and no modal opens. After
  // the thanks the same way is free.
  expect([app.router.currentRoute.value.path, app.store.state.ui.activeModalName]).toEqual(['/checkout', ''])
  await expect.poll(() => isThanked(app)).toBe(true)
  await app.router.push('/cart')
  expect(app.router.currentRoute.value.path).toBe('/cart')
})

type Page = Awaited<ReturnType<typeof openPage>>
/**
 * Fills the field without applying the code; the ways below decide what follows.
 */
const code = (app: Page) => app.page.get('[data-testid=coupon-input]').setValue('DRESS10')

/** What shows the customer that the cart has been ordered. */
const ways: Record<string, (app: Page) => unknown> = {
  'the press that orders': app => app.press(),
  'the press that would apply a code': app => code(app).then(app.press),
  'only a code': app => code(app).then(() => app.page.get('.coupon form').trigger('submit')),
  'a reload'({ page, store, mount }) {
    // The page isn't waited for, since it may lead away before its form appears.
    page.unmount()
    store.commit('vl-checkout/vl-checkout/CLEAR')
    mount(Checkout)
  },
}
// Four ways times three cases give twelve tests. A single open order leads to its own page with a
// message, a lapsed one there without it, and two orders, from goods that can't go together, lead
// to the page of payments.
test.for(
  Object.keys(ways).flatMap(way => [
    { way, what: 'an order', things: [dress], path: /order-view/, told: ['Эти товары уже заказаны'] },
    { way, what: 'an order that has lapsed', things: [dress], minutes: 60, path: /order-view/, told: [] },
    { way, what: 'two orders', things: [dress, boots], path: /payment$/, told: [] },
  ]),
)('the phone has made $what of this cart: $way leads there', async ({ way, things, minutes = 0, path, told }) => {
  const app = await openPage({ payment: 'rbs', things })
  const { store, router, storefront, taskClient, checkout } = app
  // Orders past the page's store, which therefore still takes the cart for open.
  await taskClient.post(`${place}/${checkout.cartId}`, { payment_method: { method: 'rbs' } })
  await storefront.passMinutes(minutes)
  await ways[way]!(app)
  await expect.poll(() => router.currentRoute.value.path).toMatch(path)
  expect(store.getters['notification/notifications'].map(({ message }) => message)).toEqual(told)
  // One order per thing, so 1 or 2, which is what the phone has made: the way that was tried has
  // added none.
  expect(await loadOrders(store)).toHaveLength(things.length)
})

test('while another tab is ordering the same goods, a press waits for that order', async () => {
  const app = await openPage()
  const { store, router, storefront, taskClient, checkout } = app
  store.state.config.retry.delay = 100
  await store.dispatch('vl-checkout/noteSentOrder')
  // The note is written and then taken from this tab's state and session. What remains is what
  // another tab would share with it, in `localStorage`.
  store.commit('vl-checkout//SET_SENT_ORDER', null)
  sessionStorage.clear()
  await storefront.addFault({ path: place, do: 'delay', ms: 300 })
  // Not awaited, so that this order is still on its way for 300 ms when the page's button is
  // pressed.
  const other = taskClient.post(`${place}/${checkout.cartId}`, { payment_method: { method: 'cashondelivery' } })
  await app.press()
  await other
  await expect.poll(() => router.currentRoute.value.path).toContain('order-view')
  expect(await storefront.getCalls(place)).toHaveLength(1)
})

test.for([
  ['a minute', 1],
  ['ten minutes', 2],
  ['a month', 2],
] as const)('the shop was closed right after the press; who orders the same %s later has %i', async ([time, count]) => {
  const app = await openPage()
  const { store, storefront, taskClient, checkout } = app
  // The note is written and the order made, but the page never hears of it, as if it had been
  // closed in between. Clearing the session below stands for the closed tab.
  await store.dispatch('vl-checkout/noteSentOrder')
  await taskClient.post(`${place}/${checkout.cartId}`, { payment_method: { method: 'cashondelivery' } })
  app.page.unmount()
  sessionStorage.clear()
  // 43,200 minutes are 30 days.
  await storefront.passMinutes({ 'a minute': 1, 'ten minutes': 10, 'a month': 43_200 }[time])

  await store.dispatch('basket/addItem', { product: findSize(dress) })
  await store.dispatch('basket/fetchItems')
  await prepare(store)
  await choosePickup(app)
  await choosePayment(app, 'cashondelivery')
  await store.dispatch('vl-checkout/setEmailAgreement', true)
  // After one minute the same goods are taken for the lost order, and the page leads to it instead
  // of ordering: one order. After ten minutes or a month they are a new wish, and a second order
  // is made.
  if (count === 1) {
    app.mount(Checkout)
    await expect.poll(() => app.router.currentRoute.value.path).toContain('order-view')
  } else await order({ ...app, ...(await mountPage(app)) })
  expect(await loadOrders(store)).toHaveLength(count)
})

test.for([0, 30])(
  'where the orders before were never known, the lost one is found by its time, on a device that is %i minutes fast',
  async minutes => {
    // Taken before the spy is set; a mock that called `Date.now` would call itself without end.
    // With 30 minutes the device is 1,800,000 ms ahead of the storefront.
    const { now } = Date
    vi.spyOn(Date, 'now').mockImplementation(() => now() + minutes * 60_000)
    const app = await openPage()
    // Forgets the id that `mountPage` has waited for. Without it, a new order can't be told by
    // comparing ids, and its time has to do.
    app.store.commit('vl-checkout//SET_NEWEST_ORDER_ID', null)
    await app.storefront.addFault({ path: history, do: 'fail', times: 4 })
    await app.storefront.addFault({ path: place, do: 'lose' })
    app.store.state.config.retry.delay = 20 // the page soon asks again by itself
    await app.press()
    await expect.poll(() => isThanked(app)).toBe(true)
    expect(await app.storefront.getCalls(place)).toHaveLength(1)
  },
)

test('who comes back to a checkout whose order has been seen is led to the page that knows how it stands', async () => {
  const app = await openPage({ payment: 'rbs' })
  await app.press()
  // The link is there once the order has been seen. The customer hasn't paid, so the reload must
  // lead to the payment and not to an empty form.
  await expect.poll(() => app.checkout.paymentLink).toBeTruthy()
  ways['a reload']!(app)
  await expect.poll(() => app.router.currentRoute.value.path).toBe('/checkout/payment')
})

test('a card order without an answer, which has lapsed since, is no order that can’t be paid', async () => {
  const app = await openPage({ payment: 'rbs' })
  app.store.state.config.retry.delay = 1000
  await app.storefront.addFault({ path: place, do: 'lose', times: 1 })
  await app.storefront.addFault({ path: history, do: 'fail', times: 2 })
  await app.press()
  await expect.poll(() => app.page.text()).toContain('Возможно, заказ уже оформлен')
  // An hour passes on the storefront while the page is still in doubt, so the order is first seen
  // when it can no longer be paid.
  await app.storefront.passMinutes(60)
  await app.page.get('[data-testid="orderUnclear"] button').trigger('click')
  await expect.poll(() => app.router.currentRoute.value.path).toBe('/checkout/payment')
  expect(app.store.state.ui.activeModalName).toBe('')
})
