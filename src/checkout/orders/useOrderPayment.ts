import { useEventListener } from '@vueuse/core'
import { computed, onBeforeUnmount, onMounted, ref, watch } from 'vue'
import { sendGtmEvent } from '@/analytics/trackers'
import { tabStorage } from '@/core/tabStorage'
import { isToPay } from '@/data/modules/vl-checkout/sentOrder'
import type { Order } from '@/data/records/order'
import { useStore } from '@/data/store'
import { useMobileApp } from '@/ui/useMobileApp'
import { usePaymentLinkHandler } from '../usePaymentLinkHandler'

interface Card {
  order: () => Order
  /** Loads all orders of the page again. */
  updateOrders: () => Promise<unknown>
  /** Called when the customer leaves for the bank, and when that has ended. */
  onProgress: (isInProgress: boolean) => void
}

const contextInfo = 'Страница оплаты'
const failedText = 'Ошибка при оплате. Попробуйте оплатить заказ из личного кабинета'
/** If the browser hasn't left for the bank's page by then, the button works again. */
const patience = 10_000

/**
 * Pays one of several orders. The tab remembers each attempt by the order's number: if the customer comes back from the
 * bank and the order isn't paid, the page says so. Other tabs may show the page while the bank is still at work.
 */
export function useOrderPayment({ order, updateOrders, onProgress }: Card) {
  const { dispatch } = useStore()
  const { isMobileApp } = useMobileApp()
  const { openPaymentLink, tellResult } = usePaymentLinkHandler()
  const isPaymentInProgress = ref(false)
  const isPaymentAttempt = ref(false)
  const isPaid = computed(() => !!order().payment_status)
  const canPay = computed(() => isToPay(order()))
  const number = () => order().increment_id

  function checkAttempt() {
    isPaymentAttempt.value = canPay.value && !isPaymentInProgress.value && tabStorage.getItem(number()) === number()
    if (!canPay.value) tabStorage.removeItem(number())
  }
  onMounted(checkAttempt)
  watch(order, checkAttempt)

  let timer: ReturnType<typeof setTimeout> | undefined
  function setProgress(isInProgress: boolean) {
    clearTimeout(timer)
    if (isPaymentInProgress.value === isInProgress) return
    isPaymentInProgress.value = isInProgress
    onProgress(isInProgress)
  }
  useEventListener('pageshow', () => setProgress(false))
  onBeforeUnmount(() => {
    setProgress(false)
    if (isPaymentAttempt.value) tabStorage.removeItem(number())
  })

  async function paymentRedirect() {
    if (isPaymentInProgress.value) return
    setProgress(true)
    tabStorage.setItem(number(), number())
    const orderId = order().entity_id
    try {
      const link = await dispatch('user/getOrderPaymentRedirect', orderId)
      openPaymentLink({
        link,
        orderId,
        needRedirectToTyPage: false,
        paymentRedirectCallback(result) {
          updateOrders()
          return tellResult(orderId, result, contextInfo)
        },
      })
      sendGtmEvent({ event: 'singlePaymentSuccess' })
      if (isMobileApp) setProgress(false)
      else timer = setTimeout(setProgress, patience, false)
    } catch {
      sendGtmEvent({ event: 'singlePaymentError', label: `Оплатить / ${failedText}` })
      setProgress(false)
      updateOrders()
      await tellResult(orderId, { type: 'error', message: failedText }, contextInfo)
    }
  }
  return { isPaid, canPay, isPaymentInProgress, isPaymentAttempt, paymentRedirect }
}
