import { checkoutOf } from '@/data/modules/vl-checkout/checkoutOf'
import type { SetProductsResult } from '@/data/records/checkout'
import type { Store } from '@/data/store'
import { fillCart } from './fillCart'
import { openApp } from './openApp'

/** What the cart's page does when the customer goes to the checkout. */
export async function prepare(store: Store) {
  const { dispatch, getters } = store
  await dispatch('vl-checkout/clearOrderData')
  const items_info = getters['basket/selectedList'].map(({ item_id, qty }) => ({ item_id, qty }))
  const reply = (await dispatch('vl-checkout/setChosenProducts', { coupon_code: '', items_info })) as SetProductsResult
  await dispatch('vl-checkout/setChosenCart', { ...getters['basket/cart'], ...reply })
  const shippingMethodsData = { cartId: reply.quote_id, address: { city: 'Москва' } }
  await dispatch('vl-checkout/loadShippingMethods', { shippingMethodsData })
  await dispatch('vl-checkout/getTotalsInformation')
  await dispatch('vl-checkout/setDefaultPersonalDetails', store.state.user.current!)
  return reply
}

/** A checkout of one thing of each kind, with nothing chosen yet. */
export async function openCheckout(...things: Parameters<typeof fillCart>[1][]) {
  const app = await openApp()
  const { address } = await fillCart(app, ...things)
  const reply = await prepare(app.store)
  return { ...app, address, reply, checkout: checkoutOf(app.store.state) }
}
export type Checkout = Awaited<ReturnType<typeof openCheckout>>

export async function chooseCourierAddress({ store: { dispatch }, checkout, address }: Checkout) {
  await dispatch('vl-checkout/setDeliveryMethod', checkout.shippingMethods[0]!)
  await dispatch('vl-checkout/setChosenAddress', address)
  await dispatch('vl-checkout/updateShippingMethodByAddress', address)
  await dispatch('vl-checkout/setShippingInformation', { address })
}

export async function chooseCourier(app: Checkout) {
  const {
    store: { dispatch },
    checkout,
  } = app
  await chooseCourierAddress(app)
  const shipments = checkout.childEstimates.length
    ? checkout.childEstimates.map(({ quote_id, estimates }) => ({ cartId: quote_id, method: estimates[0]! }))
    : [{ cartId: checkout.cartId, method: checkout.shippingMethods[0]! }]
  for (const { cartId, method } of shipments) {
    const [day] = method.extension_attributes.delivery_days!
    await dispatch('vl-checkout/setShippingDate', { date: day!.date, cartId })
    await dispatch('vl-checkout/setShippingTime', { time: day!.intervals[0]!, cartId })
    await dispatch('vl-checkout/updateShippingDateByCart', cartId)
  }
  await dispatch('vl-checkout/sendShippingInformation')
}

export async function choosePickup({ store: { dispatch }, checkout }: Checkout) {
  await dispatch('vl-checkout/setDeliveryMethod', checkout.shippingMethods[1]!)
  await dispatch('vl-checkout/loadPickupPointsInfo', { city: 'Москва' })
  const point = checkout.pickupPointsByCity!.Москва![0]!
  await dispatch('vl-checkout/preSelectPickupPoint', { ...point, preselect: true })
  await dispatch('vl-checkout/setPickupInformation', { point, code: 'pvz' })
  await dispatch('vl-checkout/setPickupAddress', { point })
}

export async function choosePayment({ store: { dispatch }, checkout }: Checkout, code: string) {
  const method = checkout.paymentMethods.find(method => method.code === code)!
  await dispatch('vl-checkout/setPaymentMethod', method)
  await dispatch('vl-checkout/setPaymentInformation')
}
