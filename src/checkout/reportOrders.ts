import { requestAdriverPixel } from '@/analytics/adriverPixel'
import {
  adjustTrackEvent,
  appMetrica,
  ecommerceTracker,
  sendGtmEvent,
  trackRrocketPurchase,
  trackVkEvent,
} from '@/analytics/trackers'
import { chosenMethod } from '@/data/checkout/checkoutRules'
import type { CheckoutState } from '@/data/modules/vl-checkout.state'

const labelOf = (checkout: CheckoutState) =>
  `${checkout.paymentMethod?.title ?? ''} / ${chosenMethod(checkout)?.method_title ?? ''}`

export function reportOrderClick(checkout: CheckoutState) {
  const label = checkout.paymentMethod?.code === 'rbs' ? 'Оплатить' : 'Оформить'
  sendGtmEvent({ event: 'clickPlaceOrderButton', label })
}

/** Tells the trackers of what has been ordered, once the storefront has made the orders. */
export function reportOrders(checkout: CheckoutState) {
  const { createdOrder, createdOrderList, chosenCart } = checkout
  const orders = createdOrder.entity_id ? [createdOrder] : createdOrderList
  const cartItems = chosenCart?.items ?? []
  const eventLabel = labelOf(checkout)
  ecommerceTracker().ecommerceCheckoutClickOrder({ eventLabel, productList: cartItems })
  requestAdriverPixel('knopka_oformit')
  for (const order of orders) {
    appMetrica().purchaseEvent({ cartItems, order })
    trackRrocketPurchase(order)
    trackVkEvent({ event: 'orderPurchases', content: { order } })
  }
  ecommerceTracker().ecommerceCheckoutOrderPlaced({ eventLabel, orderList: orders })
  adjustTrackEvent('checkoutClickOrderButton')
}
