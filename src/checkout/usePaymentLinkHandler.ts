import { ref } from 'vue'
import { useRouter } from 'vue-router'
import { i18n } from '@/core/i18n'
import { notify } from '@/data/notify'
import { useStore } from '@/data/store'
import { openPaymentLink, type PaymentLink } from './openPaymentLink'
import './texts'

/** Pays an order that was made earlier. */
export function usePaymentLinkHandler() {
  const store = useStore()
  const router = useRouter()
  /** Whether the page's order could still be paid when it was last loaded. */
  const orderCanPay = ref(false)

  interface CanPayInfo {
    needNotify?: boolean
    canPayStatus: boolean
    /** Names the place in the log. */
    contextInfo: string
  }
  /** Notes whether the order can still be paid. After an attempt, tells the customer how it ended. */
  function updateOrderCanPayInfo({ needNotify = false, canPayStatus, contextInfo }: CanPayInfo) {
    if (needNotify && orderCanPay.value) {
      const [type, key] = canPayStatus ? (['error', 'paymentError'] as const) : (['success', 'paymentSuccess'] as const)
      notify(type, i18n.t(key), `${contextInfo} :: Обновление статуса заказа`)
    }
    orderCanPay.value = canPayStatus
  }
  return {
    orderCanPay,
    openPaymentLink: (payment: PaymentLink) => openPaymentLink(store, router, payment),
    updateOrderCanPayInfo,
  }
}
