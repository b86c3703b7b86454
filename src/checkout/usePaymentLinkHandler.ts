import { useRouter } from 'vue-router'
import { i18n } from '@/core/i18n'
import { loadOrder } from '@/data/modules/user/loadOrder'
import { isCancelled, standingOf } from '@/data/modules/vl-checkout/sentOrder'
import { notify } from '@/data/notify'
import { useStore } from '@/data/store'
import { openPaymentLink, type PaymentLink, type PaymentRedirectResult } from './openPaymentLink'
import './texts'

/** Pays an order that was made earlier. */
export function usePaymentLinkHandler() {
  const store = useStore()
  const router = useRouter()

  /**
   * In the phone app: says how the payment ended. If the bank hasn't reported a success, the order tells: it may have
   * been paid elsewhere, or cancelled because that took too long. `contextInfo` names the place in the log.
   */
  async function tellResult(orderId: number, result: PaymentRedirectResult, contextInfo: string) {
    const tell = (type: 'success' | 'error', text: string) =>
      notify(type, text, `${contextInfo} :: Обновление статуса заказа`)
    if (result?.type === 'success') return tell('success', result.message)
    const order = await loadOrder(store, orderId).catch(() => undefined)
    if (order && isCancelled(order)) tell('error', standingOf([order]))
    else if (order?.payment_status) tell('success', i18n.t('paymentSuccess'))
    else if (order || result) tell('error', i18n.t('paymentError'))
  }
  return {
    openPaymentLink: (payment: PaymentLink) => openPaymentLink(store, router, payment),
    tellResult,
  }
}
