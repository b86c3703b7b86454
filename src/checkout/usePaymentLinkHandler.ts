import { ref } from 'vue'
import { useRouter } from 'vue-router'
import { i18n } from '@/core/i18n'
import { toPaidOrder } from '@/data/checkout/sentOrder'
import { notify } from '@/data/notify'
import type { Order } from '@/data/records/order'
import { useStore } from '@/data/store'
import { useMobileApp } from '@/ui/useMobileApp'
import type { PaymentResult } from './bankReturn'
import { paymentMessageKeys } from './texts'

/** How a payment in the phone app ended; null when the customer came back without a result. */
export type PaymentRedirectResult = { type: PaymentResult; message: string } | null

export interface PaymentLink {
  /** The bank's page. */
  link: string
  /** One that was made earlier: the pages to which the bank leads back speak of it, not of the last checkout. */
  order?: Order
  /** In the phone app, the page of the result opens. */
  needRedirectToTyPage?: boolean
  /** In the phone app, hears of the end. A browser leaves this page for the bank's. */
  paymentRedirectCallback?: (result: PaymentRedirectResult) => unknown
}

/** Leads to the bank's page, and in the phone app notices how the payment ended. */
export function usePaymentLinkHandler() {
  const { state, dispatch } = useStore()
  const router = useRouter()
  const { isMobileApp } = useMobileApp()
  /** The last known status of the order that the page shows. */
  const orderCanPay = ref(false)

  async function openPaymentLink(payment: PaymentLink) {
    const { order, link } = payment
    // The browser may leave before the code for it has come.
    if (order) await dispatch('vl-checkout/setCreatedOrder', toPaidOrder(order, link)).catch(() => {})
    if (!isMobileApp) return location.assign(link)
    const { openBankWindow } = await import('./openBankWindow')
    openBankWindow(payment, router, [state.config.baseUrl, location.origin])
  }

  interface CanPayInfo {
    needNotify?: boolean
    canPayStatus: boolean
    /** Says in the log where. */
    contextInfo: string
  }
  /** Keeps whether the order can still be paid, and tells the customer what has become of an attempt. */
  function updateOrderCanPayInfo({ needNotify = false, canPayStatus, contextInfo }: CanPayInfo) {
    if (needNotify && orderCanPay.value) {
      const type = canPayStatus ? 'error' : 'success'
      notify(type, i18n.t(paymentMessageKeys[type]), `${contextInfo} :: Обновление статуса заказа`)
    }
    orderCanPay.value = canPayStatus
  }
  return { orderCanPay, openPaymentLink, updateOrderCanPayInfo }
}
