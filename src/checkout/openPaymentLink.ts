import type { Router } from 'vue-router'
import { keepCreatedOrder } from '@/data/modules/vl-checkout/checkoutCache'
import { toPaidOrder } from '@/data/modules/vl-checkout/sentOrder'
import type { Order } from '@/data/records/order'
import type { Store } from '@/data/store'
import type { PaymentResult } from './bankReturn'

/** How a payment in the phone app ended; null when the customer came back without a result. */
export type PaymentRedirectResult = { type: PaymentResult; message: string } | null

export interface PaymentLink {
  /** The bank's page. */
  link: string
  /** Of the order that is paid there. */
  orderId: number
  /** One that was made earlier: the pages to which the bank leads back speak of it, not of the last checkout. */
  order?: Order
  /** In the phone app, the page of the result opens. */
  needRedirectToTyPage?: boolean
  /** In the phone app, hears of the end. A browser leaves this page for the bank's. */
  paymentRedirectCallback?: (result: PaymentRedirectResult) => unknown
}

/** Leads to the bank's page, and in the phone app notices how the payment ended. */
export async function openPaymentLink({ state, dispatch }: Store, router: Router, payment: PaymentLink) {
  const { link } = payment
  const order = payment.order && toPaidOrder(payment.order, link)
  if (!state.config.isMobileApp) {
    // The bank leads back to a new page, which finds it on the device.
    if (order) keepCreatedOrder(order)
    return location.assign(link)
  }
  if (order) await dispatch('vl-checkout/setCreatedOrder', order)
  const { openBankWindow } = await import('./openBankWindow')
  openBankWindow(payment, router, [state.config.baseUrl, location.origin])
}
