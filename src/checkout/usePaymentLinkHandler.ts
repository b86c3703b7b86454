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
  /** The last known status of the order that the page shows. */
  const orderCanPay = ref(false)

  interface CanPayInfo {
    needNotify?: boolean
    canPayStatus: boolean
    /** Says in the log where. */
    contextInfo: string
  }
  /** Keeps whether the order can still be paid, and tells the customer what has become of an attempt. */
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
