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
   * Says how an attempt to pay has ended: refused at once, or in the phone app's window. Unless it was a success, the
   * order tells: it may have been paid in another tab, or cancelled because that took too long. `contextInfo` names the
   * place in the log.
   */
  async function tellResult(orderId: number, result: PaymentRedirectResult, contextInfo: string) {
    const tell = (type: 'success' | 'error', text: string) =>
      notify(type, text, `${contextInfo} :: Обновление статуса заказа`)
    if (result?.type === 'success') return tell('success', result.message)
    const order = await loadOrder(store, orderId).catch(() => undefined)
    if (order && isCancelled(order)) tell('error', standingOf([order]))
    else if (order?.payment_status) tell('success', result ? standingOf([order]) : i18n.t('paymentSuccess'))
    else if (order || result) tell('error', result?.message ?? i18n.t('paymentError'))
  }
  return {
    openPaymentLink: (payment: PaymentLink) => openPaymentLink(store, router, payment),
    tellResult,
  }
}
