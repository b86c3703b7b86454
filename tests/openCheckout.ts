/*
 * Takes a checkout through its steps by way of the store, without drawing a page. `openCheckout`
 * starts the app, fills the cart and prepares the checkout; the other helpers take its result and
 * choose delivery or payment. They read `checkout` again after their dispatches, so it has to show
 * the store's current state. The choices build on each other: a method comes before its address or
 * pickup point, and a date before its hours.
 */
import { prepareCheckout } from '@/cart/prepareCheckout'
import { confirmPickupPoint } from '@/checkout/delivery/confirmPickupPoint'
import { carrierMethodClick } from '@/checkout/delivery/courierAddress'
import { useSlotSending } from '@/checkout/delivery/slots/useSlotSending'
import { checkoutOf } from '@/data/modules/vl-checkout/checkoutOf'
import { isCourier, isPickup } from '@/data/modules/vl-checkout/checkoutRules'
import { withLoader } from '@/data/modules/vl-checkout/withLoader'
import type { Store } from '@/data/store'
import { fillCart } from './fillCart'
import { openApp } from './openApp'

/** Does what leads from the cart to the checkout's page. */
export async function prepare(store: Store) {
  await prepareCheckout(store, store.getters['basket/selectedList'])
  // Needs a customer in the store by now; filling the cart comes before this in `openCheckout`.
  await store.dispatch('vl-checkout/setDefaultPersonalDetails', store.state.user.current!)
}

/** Opens a checkout with one product of each kind. Nothing is chosen yet. */
export async function openCheckout(...things: Parameters<typeof fillCart>[1][]) {
  const app = await openApp()
  const { address } = await fillCart(app, ...things)
  await prepare(app.store)
  return { ...app, address, checkout: checkoutOf(app.store.state) }
}
export type Checkout = Awaited<ReturnType<typeof openCheckout>>

/**
 * Takes the first method whose code fits. The sample has to offer one, since a missing method
 * would be passed on as undefined.
 */
const chooseMethod = ({ store, checkout }: Checkout, fits: (code: string) => boolean) =>
  store.dispatch('vl-checkout/setDeliveryMethod', checkout.shippingMethods.find(method => fits(method.method_code))!)

export async function chooseCourierAddress(app: Checkout) {
  await chooseMethod(app, isCourier)
  await carrierMethodClick(app.store, app.address)
}

/** Chooses the courier, and the first possible day and hours for each shipment. */
export async function chooseCourier(app: Checkout) {
  const { store, checkout } = app
  await chooseCourierAddress(app)
  // A divided order has an estimate for each child cart, and each becomes a shipment with the
  // first method offered. Child carts 7 and 8 give two shipments; with no child estimates there is
  // one, for the checkout's own cart with its courier method. This is read after the address has
  // been chosen.
  const shipments = checkout.childEstimates.length
    ? checkout.childEstimates.map(({ quote_id, estimates }) => ({ cartId: quote_id, method: estimates[0]! }))
    : [{ cartId: checkout.cartId, method: checkout.shippingMethods.find(method => isCourier(method.method_code))! }]
  // The composable is called outside a component's setup, so it needs the app's context for what
  // it injects.
  const { updateShippingInformation } = app.app.runWithContext(useSlotSending)
  // One shipment after the other: its day, then the first hours of that day, then the sending for
  // the same cart.
  for (const { cartId, method } of shipments) {
    const [day] = method.extension_attributes.delivery_days!
    await store.dispatch('vl-checkout/setShippingDate', { date: day!.date, cartId })
    await store.dispatch('vl-checkout/setShippingTime', { time: day!.intervals[0]!, cartId })
    await updateShippingInformation(cartId)
  }
}

export async function choosePickup(app: Checkout) {
  const { store, checkout } = app
  await chooseMethod(app, isPickup)
  await store.dispatch('vl-checkout/loadPickupPointsInfo', { city: 'Москва' })
  // The points are stored by city name, so this key has to be the city that was loaded just above.
  // The first point is taken, and there must be at least one.
  const point = checkout.pickupPointsByCity!.Москва![0]!
  await store.dispatch('vl-checkout/preSelectPickupPoint', { ...point, preselect: true })
  // Confirming comes after the point has been preselected, and the helper returns when the
  // confirmation is through.
  await withLoader(store, () => confirmPickupPoint(store, point))
}

export async function choosePayment({ store, checkout }: Checkout, code: string) {
  // The code has to be among the methods offered at this moment, so delivery may need to be chosen
  // first if the offer depends on it.
  const method = checkout.paymentMethods.find(method => method.code === code)!
  await store.dispatch('vl-checkout/setPaymentMethod', method)
  await withLoader(store, () => store.dispatch('vl-checkout/setPaymentInformation'))
}
