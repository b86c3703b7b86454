import type { Router } from 'vue-router'
import { keepCreatedOrder } from '@/data/modules/vl-checkout/checkoutCache'
import { toPaidOrder } from '@/data/modules/vl-checkout/sentOrder'
import type { Order } from '@/data/records/order'
import type { Store } from '@/data/store'
import type { PaymentResult } from './bankReturn'

/** How a payment in the phone app ended; null if the customer came back without a result. */
export type PaymentRedirectResult = { type: PaymentResult; message: string } | null

export interface PaymentLink {
  /** The address of the bank's page. */
  link: string
  /** The id of the order to pay. */
  orderId: number
  /** An order that was made earlier. The pages after the payment then show this one, not that of the last checkout. */
  order?: Order
  /** In the phone app: whether the page of the result opens. */
  needRedirectToTyPage?: boolean
  /** In the phone app: called when the payment has ended. A browser leaves this page for the bank's. */
  paymentRedirectCallback?: (result: PaymentRedirectResult) => unknown
}

/** Opens the bank's page. The phone app also finds out how the payment ended. */
export async function openPaymentLink({ state, dispatch }: Store, router: Router, payment: PaymentLink) {
  const { link } = payment
  const order = payment.order && toPaidOrder(payment.order, link)
  if (!state.config.isMobileApp) {
    // The bank leads back to a new page, which finds the order on the device.
    if (order) keepCreatedOrder(order)
    return location.assign(link)
  }
  if (order) await dispatch('vl-checkout/setCreatedOrder', order)
  const { openBankWindow } = await import('./openBankWindow')
  openBankWindow(payment, router, [state.config.baseUrl, location.origin])
}
