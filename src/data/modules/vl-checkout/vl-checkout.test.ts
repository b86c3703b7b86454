/*
 * Runs the checkout's store actions against a simulated storefront, from an open cart to the
 * orders made of it. Each test opens an app of its own with `openCheckout`, makes the choices that
 * it needs through the helpers, and then disturbs something: an answer fails, gets lost or comes
 * late, or another tab changes the cart. What counts afterwards is the state in the store, the
 * calls that the storefront has recorded and the orders that it lists. The order of the steps
 * matters, because faults have to be set before the call that is to meet them.
 */
import { findSize } from '@tests/fillCart'
import { type Checkout, chooseCourier, choosePayment, choosePickup, openCheckout, prepare } from '@tests/openCheckout'
import { expect, test } from 'vitest'
import { confirmPickupPoint } from '@/checkout/delivery/confirmPickupPoint'
import { setBuyer } from '@/checkout/delivery/recipient/setBuyer'
import { grandTotal } from './checkoutRules'
import { loadOrders } from './loadOrders'
import { withLoader } from './withLoader'

/**
 * A cart with something from both of these categories splits into two shipments, which several
 * tests below rely on.
 */
const dress = 'zhenskaya-odezhda/platya'
const boots = 'zhenskaya-obuv/botinki'

test('the checkout knows what bonuses pay and what the order earns, also when that is nothing', async () => {
  const { store, storefront, checkout } = await openCheckout(dress)
  const { idmfc, row_total_with_discount: price } = checkout.chosenCart!.items[0]!
  await store.dispatch('vl-checkout/fetchAvailablePayBonusesByCart')
  // A tenth of the price, rounded down, but at most 1500: a price of 6990 gives 699, and one of
  // 20000 gives 1500. The earning below is a twentieth, so 6990 gives 349.
  expect(checkout.maxAvailableBonuses).toBe(Math.min(1500, Math.floor(price / 10)))
  await store.dispatch('vl-checkout/fetchBonusesWillBeAwordedByCart')
  expect(store.state.bonuses!.quotesInfo).toEqual([{ quote_id: checkout.cartId, amount: Math.floor(price / 20) }])
  const [{ body }] = await storefront.getCalls('/api/ext/bx-bonuses/get-pay-calc-by-cart')
  expect(body).toMatchObject({ items: [{ idmfc, price, qty: 1 }] })

  const path = '/api/ext/bx-bonuses/get-pay-calc-by-cart'
  // Replaces the answer by a valid one that says zero. Zero has to overwrite the earlier amount; a
  // check for truthiness would leave the old one in place.
  await storefront.addFault({ path, do: 'fail', status: 200, body: { result: { max_available_amount: 0 } } })
  await store.dispatch('vl-checkout/fetchAvailablePayBonusesByCart')
  expect(checkout).toMatchObject({ maxAvailableBonuses: 0, availableCartBonusesLoader: false })

  await storefront.addFault({ path: '/api/ext/bx-bonuses/cart', do: 'fail', status: 400 })
  await expect(store.dispatch('vl-checkout/fetchBonusesWillBeAwordedByCart')).rejects.toThrow()
  expect(store.state.bonuses!.quotesInfo, 'those of an earlier sum').toEqual([])
})

/**
 * Reads the totals at the moment of the call, so a result kept before a change can be compared
 * with a later one.
 */
const sumOf = ({ checkout }: Checkout) => grandTotal(checkout.totals)

test('a courier brings the order; its lines leave the cart, and can’t be ordered again', async () => {
  const app = await openCheckout(dress)
  const { store, checkout, storefront } = app
  await chooseCourier(app)
  await choosePayment(app, 'cashondelivery')
  // Until this is set, the `isCorrect...` getters find nothing wrong, and the expectation for the
  // shipping would hold for an empty form too.
  await store.dispatch('vl-checkout/setShowErrors', true)
  expect(store.getters['vl-checkout/isCorrectShipping']).toBe(true)
  expect(store.getters['vl-checkout/isSelectedShippingDate']).toBe(true)

  // Started together, as by a double click: both calls resolve, but one request reaches the
  // storefront.
  await Promise.all([store.dispatch('vl-checkout/placeOrder'), store.dispatch('vl-checkout/placeOrder')])
  expect(await storefront.getCalls('/api/ext/bx-checkout/place-order')).toHaveLength(1)
  const sent = await storefront.getCalls('/api/ext/bx-checkout/shipping-information')
  expect(sent, 'what the storefront knows isn’t sent again').toHaveLength(1)
  expect(checkout.createdOrder).toMatchObject({ grand_total: sumOf(app), customer_delivery_time: '10:00–14:00' })
  expect(checkout).toMatchObject({ paymentLink: '', loader: false })
  await store.dispatch('basket/fetchItems')
  expect(store.getters['basket/cartIsEmpty']).toBe(true)

  // The chosen cart is already ordered, so this resolves without another request.
  await store.dispatch('vl-checkout/placeOrder')
  expect(await storefront.getCalls('/api/ext/bx-checkout/place-order')).toHaveLength(1)
  // Stands for a reload: after the store is emptied, what is known of the cart and its order can
  // only come from the device.
  store.commit('vl-checkout/vl-checkout/CLEAR')
  await store.dispatch('vl-checkout/setCartFromLocalstorage')
  expect(store.getters['vl-checkout/isCartOrdered']).toBe(true)
  expect(await store.dispatch('vl-checkout/setOrderFromCache')).toHaveProperty('increment_id')

  await store.dispatch('basket/addItem', { product: findSize(dress) })
  await store.dispatch('basket/fetchItems')
  await prepare(store)
  // The new cart starts with the delivery of the order before, yet isn't taken for ordered itself.
  expect(checkout.chosenCart).toMatchObject({ last_shipping_method: 'delivery', customer_last_address_id: 71 })
  expect(store.getters['vl-checkout/isCartOrdered']).toBe(false)
})

/** Who receives the order, by last name. */
const recipients: Record<string, (app: Checkout) => Promise<unknown>> = {
  // The signed-in buyer receives the order herself; this also undoes an earlier choice of another
  // recipient.
  Королёва: ({ store: { dispatch } }) => dispatch('vl-checkout/setChosenAnotherRecipient', false),
  Белова: ({ store }) => setBuyer(store, { lastname: 'Белова' }),
  async Орлов({ store: { dispatch }, checkout }) {
    await dispatch('vl-checkout/setChosenAnotherRecipient', true)
    // The details at hand are passed along, so that the buyer's own name and phone stay beside the
    // recipient's.
    await dispatch('vl-checkout/setShippingPersonalDetails', {
      ...checkout.shippingPersonalDetails,
      another_recipient_firstname: 'Пётр',
      another_recipient_lastname: 'Орлов',
      another_recipient_telephone: '+7 (900) 000-00-02',
    })
  },
}

// Two deliveries times three pairs of recipients make six tests. The last pair changes the buyer,
// not the recipient's fields, which has to reach the order as well.
test.for(
  [chooseCourier, choosePickup].flatMap(chooseDelivery =>
    [
      ['Королёва', 'Орлов'],
      ['Орлов', 'Королёва'],
      ['Королёва', 'Белова'],
    ].map(([before, after]) => ({ chooseDelivery, before: before!, after: after! })),
  ),
)(
  '$chooseDelivery.name for $before, then $after: the order names the last one',
  async ({ chooseDelivery, before, after }) => {
    const app = await openCheckout(dress)
    const { store, storefront } = app
    await recipients[before]!(app)
    await chooseDelivery(app)
    await choosePayment(app, 'cashondelivery')
    const countSent = async () => (await storefront.getCalls('/api/ext/bx-checkout/shipping-information')).length
    // Counted after the delivery and the payment are chosen, so that the one more request expected
    // at the end belongs to the change of the recipient alone.
    const sent = await countSent()
    await recipients[after]!(app)
    await store.dispatch('vl-checkout/placeOrder')
    // The customer's orders come newest first, so the first is the one just placed.
    expect((await loadOrders(store))[0]!.shipping_address!.lastname).toBe(after)
    expect(await countSent()).toBe(sent + 1)
  },
)

/**
 * Moves each shipment to the evening on the same day. The new slots go straight to the storefront,
 * past the store, so the page's state still holds the earlier ones.
 */
async function chooseLateCourier(app: Checkout) {
  await chooseCourier(app)
  for (const [quote, { delivery_date }] of Object.entries(app.checkout.singleOrderShippingTime)) {
    const slot = { delivery_date, delivery_time_interval: '18:00–22:00' }
    await app.taskClient.post('/api/ext/bx-checkout/delivery-date-time', { ...slot, cartId: Number(quote) })
  }
}

test.for([
  { shown: chooseCourier, other: choosePickup },
  { shown: chooseCourier, other: chooseLateCourier },
  { shown: choosePickup, other: chooseCourier },
])('$shown.name here, $other.name in another tab: the order goes where this page says', async ({ shown, other }) => {
  const app = await openCheckout(findSize('detskaya-odezhda/futbolki', 0), findSize('detskaya-obuv/kedy', 0))
  const { store, checkout } = app
  await shown(app)
  await choosePayment(app, 'rbs')
  // A deep copy, since the steps below go on changing the same state object. It holds what this
  // page shows before the other tab acts.
  const page = JSON.parse(JSON.stringify(checkout)) as typeof checkout

  // The same app plays the other tab: recipient, delivery and payment now differ at the
  // storefront.
  await recipients.Орлов!(app)
  await other(app)
  await choosePayment(app, 'cashondelivery')
  // Puts this page's view back, including `lastChange`, while the storefront and the device keep
  // what the other tab did. `placeOrder` has to notice the difference and send this page's choices
  // again.
  Object.assign(checkout, page)
  // A part that is sent from here doesn't hide what the other tab has sent.
  if (other === choosePickup) await choosePayment(app, 'rbs')

  await store.dispatch('vl-checkout/placeOrder')
  const orders = await loadOrders(store)
  const told = orders.map(({ shipping_address, shipping_description, payment_method, ...order }) => ({
    name: shipping_address!.lastname,
    isCourier: shipping_description === 'Доставка курьером',
    payment_method,
    slot: order.customer_delivery_date && `${order.customer_delivery_date} ${order.customer_delivery_time}`,
  }))
  // Date and interval joined by a space, the same form that `told` gives an order's slot. Pickup
  // has no slot, so two undefined ones are expected for its two shipments.
  const slots = Object.values(page.singleOrderShippingTime).map(slot => Object.values(slot).join(' '))
  const isCourier = shown === chooseCourier
  const order = { name: 'Королёва', isCourier, payment_method: 'rbs' }
  // Reversed, because the orders come newest first while the slots follow the order of the
  // shipments.
  expect(told.reverse()).toEqual((isCourier ? slots : [undefined, undefined]).map(slot => ({ ...order, slot })))
  expect(orders.reduce((sum, { grand_total }) => sum + grand_total, 0)).toBe(grandTotal(page.totals))
})

test('somebody else fetches the order from a shop; it is paid by card', async () => {
  const app = await openCheckout(dress)
  const { store, checkout, storefront } = app
  await choosePickup(app)
  await choosePayment(app, 'rbs')
  await recipients.Орлов!(app)
  // Set after the delivery has been chosen, as the recipient is, so ordering has to bring both to
  // the storefront.
  await store.dispatch('vl-checkout/setAvailability', { availability: { code: 'fitting', items: [] } })
  await store.dispatch('vl-checkout/placeOrder')

  expect(checkout.paymentLink).toBe(checkout.createdOrder.payment_link)
  // Needed beside the line above, which would also hold if both links were undefined.
  expect(checkout.paymentLink).toBeTruthy()
  // The last request counts: the one sent when the point was chosen doesn't have this recipient
  // yet.
  const [{ body: shipping }] = (await storefront.getCalls('/api/ext/bx-checkout/shipping-information')).slice(-1)
  expect(shipping).toMatchObject({
    addressInformation: {
      shipping_address: {
        another_recipient_firstname: 'Пётр',
        extension_attributes: { selected_availability_type: 'fitting' },
      },
      billing_address: { firstname: 'Анна' },
    },
  })
  const [{ body }] = await storefront.getCalls('/api/ext/bx-checkout/place-order')
  // The phone goes out as digits only: what was typed as +7 (900) 000-00-02 arrives as
  // 79000000002.
  expect(body).toMatchObject({
    customer_order_info: { firstname: 'Анна', another_recipient_telephone: '79000000002' },
    payment_method: { method: 'rbs' },
    test_variant_catalog: 'bx_ABtest_VisitorSegment_0',
  })
})

test('shoes come from another warehouse: two shipments, two days, two orders', async () => {
  const app = await openCheckout(dress, boots)
  const { store, checkout } = app
  expect(checkout.chosenCart!.child_quotes).toHaveLength(2)
  await chooseCourier(app)
  await choosePayment(app, 'cashondelivery')

  // Copied before the store is cleared, since `checkout` is the live state. The fields compared
  // below have to come back from the device unchanged.
  const reloaded = JSON.parse(JSON.stringify({ ...checkout }))
  store.commit('vl-checkout/vl-checkout/CLEAR')
  await store.dispatch('vl-checkout/setCartFromLocalstorage')
  const { chosenCart, cartId, childEstimates, totals, shippingMethods, messagesCheckoutError } = reloaded
  expect(checkout).toMatchObject({ chosenCart, cartId, childEstimates, totals, shippingMethods, messagesCheckoutError })

  await store.dispatch('vl-checkout/setDefaultPersonalDetails', store.state.user.current!)
  await chooseCourier(app)
  await choosePayment(app, 'cashondelivery')
  await store.dispatch('vl-checkout/placeOrder')
  const orders = checkout.createdOrderList
  expect(orders).toHaveLength(2)
  // Each shipment keeps a day of its own; one slot used for both would show here.
  expect(orders[0]!.customer_delivery_date).not.toBe(orders[1]!.customer_delivery_date)
  expect(orders.reduce((sum, order) => sum + order.grand_total!, 0)).toBe(sumOf(app))
})

test('two parcels go by courier and are found after a lost answer, where the storefront says less and otherwise', async () => {
  const app = await openCheckout(dress, boots)
  const { store, storefront, checkout } = app
  await storefront.speakOtherwise()
  // Prepares the checkout again, so that its cart too is read from the changed answers.
  await prepare(store)
  expect(checkout.chosenCart!.child_quotes).toHaveLength(2)
  await chooseCourier(app)
  await choosePayment(app, 'cashondelivery')
  // The storefront makes the order but its answer doesn't arrive. `placeOrder` still resolves,
  // because it finds both orders among the customer's.
  await storefront.addFault({ path: '/api/ext/bx-checkout/place-order', do: 'lose', status: 504 })
  await store.dispatch('vl-checkout/placeOrder')
  // Pairs each quote with the name of its first item. Comparing the pairs in order shows that each
  // found order belongs to the right shipment, which a count of two wouldn't.
  const quotes = checkout.chosenCart!.child_quotes!.map(({ quote_id, items }) => [quote_id, items[0]!.name])
  expect(checkout.createdOrderList.map(({ quote_id, items }) => [quote_id, items[0]!.name])).toEqual(quotes)
})

test('the shipments add up to the total after each change of it', async () => {
  // So cheap that the delivery costs something, unless it is paid at once.
  const app = await openCheckout(findSize('detskaya-odezhda/futbolki', 0), findSize('detskaya-obuv/kedy', 0))
  const { store, storefront, checkout } = app
  const add = () => checkout.chosenCart!.child_quotes!.reduce((sum, { grand_total }) => sum + grand_total, 0)
  await choosePickup(app)
  const quoteId = checkout.cartId
  // Functions, not promises: each change starts only when the loop reaches it, after the sums of
  // the one before have been compared.
  const changes: (() => Promise<unknown>)[] = [
    () => choosePayment(app, 'cashondelivery'),
    () => store.dispatch('basket/applyCoupon', { quoteId, code: 'DRESS10' }),
    () => chooseCourier(app),
    () => choosePayment(app, 'rbs'),
    () => store.dispatch('basket/deleteCoupon', { quoteId }),
  ]
  const sums = new Set<number>()
  for (const change of changes) {
    await change()
    expect(add()).toBe(sumOf(app))
    sums.add(sumOf(app))
  }
  // Five changes must give five different sums. Otherwise a change without effect would pass the
  // comparison above with old numbers.
  expect(sums.size).toBe(changes.length)

  // Without the shipments there is no sum to order for.
  await storefront.addFault({ path: '/api/ext/bx-user/get/monocart', do: 'fail', times: 1 })
  // The coupon itself is accepted, but the shipments fail to load once. `loadSums` then drops the
  // total as well, since the two could contradict each other.
  await store.dispatch('basket/applyCoupon', { quoteId, code: 'DRESS10' })
  expect(store.getters['vl-checkout/isSumCurrent']).toBe(false)
})

test('an order that failed exists or not: the storefront is asked, and its answer decides', async () => {
  const app = await openCheckout(dress)
  const { store, storefront, checkout } = app
  await choosePickup(app)
  await choosePayment(app, 'cashondelivery')
  const placeOrder = () => store.dispatch('vl-checkout/placeOrder')
  const path = '/api/ext/bx-checkout/place-order'
  // An explicit error in the answer settles the matter: the outcome is `refused`, with the
  // storefront's own text.
  await storefront.addFault({ path, do: 'fail', status: 200, body: { result: { error: 'Нет' } }, times: 1 })
  await expect(placeOrder()).rejects.toMatchObject({ outcome: 'refused', message: 'Нет' })
  const nothing = { do: 'fail', status: 200, body: { result: null } } as const
  // An empty result, a failed request and an unreadable answer don't say whether an order was
  // made. The customer's orders are looked through, and as none is found, the outcome is
  // `missing`.
  for (const fault of [nothing, { do: 'fail' }, { do: 'rubbish' }] as const) {
    await storefront.addFault({ path, ...fault, times: 1 })
    await expect(placeOrder()).rejects.toMatchObject({ outcome: 'missing', message: /не подтвердил/ })
  }
  const hearOfChange = () => store.dispatch('vl-checkout/processedErrorCheckout', 'Корзина изменилась')
  await hearOfChange()
  const history = '/api/ext/bx-user/get/customers/orders/liteData'
  await storefront.addFault({ path, do: 'fail', times: 1 })
  // Now the search fails too, so nobody can tell whether the order exists: `unknown`, unlike
  // `missing` above.
  await storefront.addFault({ path: history, do: 'fail' })
  await expect(placeOrder()).rejects.toMatchObject({ outcome: 'unknown' })
  await hearOfChange()
  expect(store.state.ui.activeModalName, 'nobody knows whether it has been ordered').toBe('')
  // The note has to stay, because a later search reads from it which order to look for.
  expect(checkout.sentOrder).not.toBeNull()
})

test('what the chosen shop lacks stays in the cart: no bonuses for it, and a lost order is found without it', async () => {
  const app = await openCheckout(dress, 'zhenskaya-odezhda/zhakety')
  const { store, storefront, checkout } = app
  await choosePickup(app)
  const point = checkout.pickupPoint!
  await confirmPickupPoint(store, point, { code: 'today', items: [] })
  await choosePayment(app, 'cashondelivery')
  // The line that isn't the dress is the one this shop can hand over; the dress stays in the cart.
  const jacket = checkout.chosenCart!.items.find(({ name }) => !name.startsWith('Платье'))!
  // A twentieth of the jacket's price alone: at 5990 that is 299. Counting the dress too would
  // give more.
  const amount = Math.floor(jacket.row_total_with_discount / 20)
  await store.dispatch('vl-checkout/fetchBonusesWillBeAwordedByCart')
  expect(store.state.bonuses!.quotesInfo[0]?.amount).toBe(amount)

  // Notes the newest order before this one is sent, so that the search can tell the lost order
  // from earlier ones.
  await store.dispatch('vl-checkout/noteNewestOrder')
  await storefront.addFault({ path: '/api/ext/bx-checkout/place-order', do: 'lose', status: 504 })
  await store.dispatch('vl-checkout/placeOrder')
  const { name, sku: child_sku, size: option_text, row_total_with_discount: row_total } = jacket
  const product_options = { attributes_info: [{ label: 'Размер', option_text }] }
  const told = { name, child_sku, qty_ordered: 1, row_total, product_options } // as trackers read it
  // An array has to match in length too, so this also shows that the dress isn't in the order.
  expect(checkout.createdOrder.items).toMatchObject([told])
})

test('the loader goes off with the last of several works, also when the customer signs out meanwhile', async () => {
  const { store, checkout } = await openCheckout(dress)
  const ends: (() => void)[] = []
  // The work has to start within the call: `ends` must hold its resolver by the time the next
  // lines use it.
  const work = () => withLoader(store, () => new Promise<void>(resolve => ends.push(resolve)))
  const [first, last] = [work(), work()]
  ends[0]!()
  await first
  expect(checkout.loader).toBe(true)
  // Signing out empties the checkout while one work still runs. The count of works has to survive
  // that, or the loader would go off too early.
  store.commit('vl-checkout/vl-checkout/CLEAR')
  expect(checkout.loader).toBe(true)
  ends[1]!()
  await last
  expect(checkout.loader).toBe(false)
  await store.dispatch('vl-checkout/setDisableLoader') // once too often
  // The count may not fall below zero: from -1, this step would bring it just to 0, and the loader
  // would stay off.
  await store.dispatch('vl-checkout/setEnableLoader')
  expect(checkout.loader).toBe(true)
})

test('a late answer to the choice of payment puts no old sum back', async () => {
  const app = await openCheckout(dress)
  const { store, storefront, checkout } = app
  await chooseCourier(app)
  const { totals } = checkout
  const path = '/api/ext/bx-checkout/selected-payment-method'
  // The answer carries the totals from before the coupon and takes 300 ms, which lets the coupon's
  // own sums arrive first.
  await storefront.addFault({ path, do: 'fail', status: 200, ms: 300, body: { result: { totals } }, times: 1 })
  // Not awaited yet, so that the coupon is applied while this answer is on its way. By the time it
  // comes, its totals are no longer the newest and the sums are loaded again.
  const choice = choosePayment(app, 'cashondelivery')
  await store.dispatch('basket/applyCoupon', { quoteId: checkout.cartId, code: 'DRESS10' })
  await choice
  expect(checkout.totals?.coupon_code).toBe('DRESS10')
})

test('nobody orders for a sum that they haven’t read', async () => {
  const app = await openCheckout(dress)
  const { store, storefront, checkout, taskClient } = app
  const { getters, dispatch } = store
  const coupon = { quoteId: checkout.cartId, code: 'DRESS10' }
  await chooseCourier(app)
  await choosePayment(app, 'cashondelivery')
  await storefront.addFault({ path: '/api/ext/bx-checkout/totals', do: 'fail', times: 1 })
  await dispatch('basket/applyCoupon', coupon)
  // The coupon's action doesn't reject, but no total is left: the old one would lack the discount.
  expect(checkout).toMatchObject({ totals: null, loader: false })
  expect(getters['vl-checkout/isSumCurrent']).toBe(false)
  await dispatch('vl-checkout/getTotalsInformation')
  expect(getters['vl-checkout/isSumCurrent']).toBe(true)

  const read = sumOf(app)
  // Goes through the client, past the store, so this page still shows the sum with the coupon.
  await taskClient.delete(`/api/ext/bx-basket/remove-coupon/${checkout.cartId}`) // in another tab
  await expect(dispatch('vl-checkout/placeOrder')).rejects.toThrow('Сумма заказа изменилась')
  expect(await storefront.getCalls('/api/ext/bx-checkout/place-order')).toEqual([])
  // The refused attempt has left the new, higher sum in the store. The customer can read it now,
  // which is why the next attempt goes through.
  expect(sumOf(app)).toBeGreaterThan(read)
  await dispatch('vl-checkout/placeOrder')
  expect(checkout.createdOrder.grand_total).toBe(sumOf(app))
})

test('a payment that another recipient can’t have is not ordered with', async () => {
  const app = await openCheckout(dress)
  const { store, storefront, checkout } = app
  await choosePickup(app)
  await choosePayment(app, 'cashondelivery')
  await recipients.Орлов!(app)
  const body = { result: { payment_methods: [{ code: 'rbs' }] } }
  // Ordering has to send the new recipient first, and this answer leaves card payment as the only
  // method. The cash payment chosen earlier is dropped before anything is ordered.
  await storefront.addFault({ path: '/api/ext/bx-checkout/shipping-information', do: 'fail', status: 200, body })
  await expect(store.dispatch('vl-checkout/placeOrder')).rejects.toThrow('Не выбран способ')
  expect(await storefront.getCalls('/api/ext/bx-checkout/place-order')).toEqual([])
  expect(checkout.paymentMethods.map(({ code }) => code)).toEqual(['rbs'])
})

test('a cart that has changed meanwhile is told as such', async () => {
  const app = await openCheckout(dress)
  const { store, checkout } = app
  await choosePickup(app)
  await choosePayment(app, 'cashondelivery')
  // The dialog belongs to the checkout's page, so the route has to be there for it to open.
  await app.router.push('/checkout')
  const { item_id, product_id } = checkout.chosenCart!.items[0]!
  await store.dispatch('basket/changeQty', { item_id, product_id, qty: 2 })
  const steps = [
    () => store.dispatch('vl-checkout/updateShippingMethodByAddress', app.address),
    () => store.dispatch('vl-checkout/placeOrder'),
  ]
  for (const step of steps) {
    // Both traces of the earlier step are removed, or the second step would pass on what the first
    // has left.
    await store.dispatch('vl-checkout/setStateCartIsChanged', false)
    await store.dispatch('ui/setActiveModalName', '')
    await expect(step()).rejects.toThrow('Корзина изменилась')
    expect(store.state.ui.activeModalName).toBe('exit-page-confirm-modal-errorChangeCart')
    expect(checkout.isCartBeChanged).toBe(true)
  }

  await store.dispatch('ui/setActiveModalName', '')
  // Starts on the checkout's page and fails after the customer has left it: the error is still
  // thrown, but no dialog opens.
  const late = steps[0]!()
  await app.router.push('/cart')
  await expect(late).rejects.toThrow('Корзина изменилась')
  expect(store.state.ui.activeModalName, 'the cart doesn’t have the dialog').toBe('')
})

test('what the storefront refuses is not chosen', async () => {
  const app = await openCheckout(dress)
  const { store, storefront, checkout } = app
  await choosePickup(app)
  // A real point except for its code, which the storefront doesn't know.
  const gone = { ...checkout.pickupPoint!, source_code: 'gone' }
  await expect(store.dispatch('vl-checkout/setPickupAddress', { point: gone })).rejects.toThrow('больше не выдаёт')
  // The point is stored before the storefront is asked, so null here means that the refusal has
  // undone the choice.
  expect(checkout).toMatchObject({ pickupPoint: null, loader: false })

  await chooseCourier(app)
  await choosePayment(app, 'cashondelivery')
  // The profile now comes without addresses, so the one chosen for the courier no longer exists
  // when the order is placed.
  await storefront.addFault({
    path: '/api/user/me',
    do: 'fail',
    status: 200,
    body: { result: { ...store.state.user.current, addresses: [] } },
  })
  await expect(store.dispatch('vl-checkout/placeOrder')).rejects.toThrow('Выбранный адрес не доступен')
  expect(await storefront.getCalls('/api/ext/bx-checkout/place-order')).toEqual([])
  expect(store.getters['notification/notifications']).toHaveLength(1)
})

test('without an estimate the storefront’s reason is told, or that there is none', async () => {
  const { store, storefront, checkout } = await openCheckout(dress)
  const { shippingMethods, cartId } = checkout
  const path = '/api/ext/bx-checkout/estimate-shipping-methods'
  const load = () => store.dispatch('vl-checkout/loadShippingMethods', { shippingMethodsData: { cartId } })
  // Without any result a general text is thrown; with a message from the storefront, that message.
  for (const [result, text] of [
    [null, 'Не удалось получить данные о доставке'],
    [{ error_message: 'Доставки сейчас нет' }, 'Доставки сейчас нет'],
  ] as const) {
    await storefront.addFault({ path, do: 'fail', status: 200, body: { result }, times: 1 })
    await expect(load()).rejects.toThrow(text)
    // A failed estimate leaves the methods loaded before as they were.
    expect(checkout.shippingMethods).toEqual(shippingMethods)
  }
})

test('after a sign-out nothing of the checkout is left, in the store or on the device', async () => {
  const { store, checkout } = await openCheckout(dress)
  // Shows that something is on the device beforehand; without that, the empty list at the end
  // would prove nothing.
  expect(localStorage.getItem('shop/checkout/chosen-cart')).toContain('quote_id')
  await store.dispatch('user/logout')
  expect(checkout).toMatchObject({ chosenCart: null, totals: null })
  expect(Object.keys(localStorage).filter(key => key.includes('/checkout/'))).toEqual([])
})
