import { requestAdriverPixel } from '@/analytics/adriverPixel'
import {
  adjustTrackEvent,
  appMetrica,
  ecommerceTracker,
  perfMarkEnd,
  perfMarkStart,
  sendGtmEvent,
  trackRrocketPurchase,
  trackVkEvent,
} from '@/analytics/trackers'
import { chosenMethod } from '@/data/modules/vl-checkout/checkoutRules'
import type { CheckoutState } from '@/data/modules/vl-checkout/vl-checkout.state'

const labelOf = (checkout: CheckoutState) =>
  `${checkout.paymentMethod?.title ?? ''} / ${chosenMethod(checkout)?.method_title ?? ''}`

const key = 'placeOrderOfflinePayment'

/** Reports the press. If the order is paid on receipt, also measures how long it takes. */
export function reportOrderClick({ paymentMethod }: CheckoutState) {
  const isOnline = paymentMethod?.code === 'rbs'
  if (!isOnline) perfMarkStart({ key, startTime: performance.now() })
  sendGtmEvent({ event: 'clickPlaceOrderButton', label: isOnline ? 'Оплатить' : 'Оформить' })
  return {
    endMark: () => isOnline || perfMarkEnd({ key }),
    failMark: () => perfMarkEnd({ key: 'validationFailedPlaceOrder', defaultStartName: key }),
  }
}

/** Tells the trackers that an order is about to be sent. */
export const reportOrderAttempt = (checkout: CheckoutState) =>
  ecommerceTracker().ecommerceCheckoutClickOrder({
    eventLabel: labelOf(checkout),
    productList: checkout.chosenCart?.items ?? [],
  })

/** Tells the trackers what has been ordered, once the storefront has made the orders. */
export function reportOrders(checkout: CheckoutState) {
  const { createdOrder, createdOrderList, chosenCart } = checkout
  const orders = createdOrder.entity_id ? [createdOrder] : createdOrderList
  if (!chosenCart || !orders.length) return
  requestAdriverPixel('knopka_oformit')
  for (const order of orders) {
    appMetrica().purchaseEvent({ cartItems: chosenCart.items, order })
    trackRrocketPurchase(order)
    trackVkEvent({ event: 'orderPurchases', content: { order } })
  }
  ecommerceTracker().ecommerceCheckoutOrderPlaced({ eventLabel: labelOf(checkout), orderList: orders })
  adjustTrackEvent('checkoutClickOrderButton')
}
