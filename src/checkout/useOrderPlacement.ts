import { computed, type Ref, ref, watch } from 'vue'
import { useRouter } from 'vue-router'
import { $bus } from '@/core/application'
import { failureText } from '@/core/failureText'
import { lostOrderText, OrderFailure } from '@/data/checkout/OrderFailure'
import { notify } from '@/data/notify'
import { useStore } from '@/data/store'
import { useModal } from '@/ui/useModal'
import { useWindowEvent } from '@/ui/useWindowEvent'
import { reportOrderAttempt, reportOrderClick, reportOrders } from './reportOrders'
import { useCheckoutValidation } from './useCheckoutValidation'
import { usePaymentLinkHandler } from './usePaymentLinkHandler'

interface Page {
  /** Of the leave guard. */
  isPaymentInProgress: Ref<boolean>
  /** Leads to the page that fits what has become of the order. */
  showOrder: () => unknown
}

/** One press, one order: sends it, and goes on with what the storefront has made of it. */
export function useOrderPlacement({ isPaymentInProgress, showOrder }: Page) {
  const { state, getters, dispatch } = useStore()
  const checkout = computed(() => state['vl-checkout']!)
  const router = useRouter()
  const { openModal } = useModal()
  const { openPaymentLink } = usePaymentLinkHandler()
  const { validate, validatePayment } = useCheckoutValidation()
  const isWorking = ref(false)
  /** The order may exist, and nobody can say so yet. Until then nothing is ordered. */
  const isUnclear = ref(false)
  /** There is an order, and it can't be paid. */
  const isCheckoutError = ref(false)

  async function goOn() {
    isUnclear.value = false
    reportOrders(checkout.value)
    const { paymentLink, createdOrderList } = checkout.value
    if (paymentLink) {
      openPaymentLink({ link: paymentLink, paymentRedirectCallback: result => result ?? showOrder() })
      return
    }
    dispatch('basket/fetchItems', {}).catch(() => {}) // it reports its failures itself
    // Several orders have their own page; until it comes, this one stays as it is.
    if (createdOrderList.length) await router.push('/checkout/payment')
    else await dispatch('vl-checkout/setThankYouPage', true)
  }

  async function tellFailure(failure: unknown) {
    const outcome = failure instanceof OrderFailure ? failure.outcome : 'refused'
    if (outcome === 'refused' && !state.user.token) return // the end of the session has been told
    isUnclear.value = outcome === 'unknown'
    // Without knowing the orders before, only the customer can tell whether it is there.
    if (isUnclear.value && checkout.value.newestOrderId !== null) return
    const context = 'Чекаут :: Ошибка оформления заказа'
    notify('error', failureText(failure), context, { action1: { label: 'ОК', action: 'close' } })
    if (isUnclear.value) return router.push('/customer/order-history')
    if (outcome !== 'unpayable' || checkout.value.isCartBeChanged) return
    await dispatch('vl-checkout/setStateCartIsChanged', true)
    isCheckoutError.value = true
    openModal('exit-page-confirm-modal-errorChangeCart')
  }

  /** Covers the page until it is known whether there is an order. */
  async function work(message: string, order: () => Promise<unknown>) {
    isPaymentInProgress.value = true
    $bus.$emit('notification-progress-start', message)
    try {
      await order()
      await goOn()
    } catch (failure) {
      await tellFailure(failure)
    } finally {
      $bus.$emit('notification-progress-stop')
      isPaymentInProgress.value = false
    }
  }
  /** Also a key can press the button that the loader covers. */
  async function once(task: () => Promise<unknown>) {
    if (isWorking.value) return
    isWorking.value = true
    await task().finally(() => {
      isWorking.value = false
    })
  }

  const placeOrder = () =>
    once(async () => {
      if (isUnclear.value || checkout.value.loader) return
      const { endMark, failMark } = reportOrderClick(checkout.value)
      if (!(await validate())) return failMark()
      reportOrderAttempt(checkout.value)
      await work('Создание заказа ... ', () => dispatch('vl-checkout/placeOrder'))
      endMark()
    })

  const askAgain = () =>
    once(() =>
      work('Проверяем заказ ... ', async () => {
        const isMade = await dispatch('vl-checkout/findSentOrder', { isPatient: true }).catch(cause => {
          throw cause instanceof OrderFailure ? cause : new OrderFailure(failureText(cause), 'unknown', { cause })
        })
        if (!isMade) throw new OrderFailure(lostOrderText, 'refused')
      }),
    )
  useWindowEvent('online', () => isUnclear.value && askAgain())

  // Another tab has ordered this cart, and a call of this page has found that out.
  watch(
    () => getters['vl-checkout/isCartOrdered'],
    isOrdered => isOrdered && !isWorking.value && showOrder(),
  )
  return { isUnclear, isCheckoutError, goOn, placeOrder, askAgain, validatePayment }
}
