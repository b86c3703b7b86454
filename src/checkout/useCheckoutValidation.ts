import { watch } from 'vue'
import { sendGtmEvent } from '@/analytics/trackers'
import { notify } from '@/data/notify'
import { useStore } from '@/data/store'
import { type CheckoutError, findCheckoutError } from './findCheckoutError'

/** Before the order is sent: points at the first thing that is missing. */
export function useCheckoutValidation() {
  const { state, getters, dispatch } = useStore()
  const isMarked = (block: CheckoutError['block']) => state['vl-checkout']!.errorBlock === block
  const unmark = () => dispatch('vl-checkout/setErrorBlock', '')

  function sendErrorToAnalytics({ block, text }: CheckoutError) {
    const { paymentError, paymentBlockError } = state['vl-checkout']!
    const labels: Partial<Record<CheckoutError['block'], string>> = {
      details: `Получатель / ${text}`,
      shipping: `Доставка  / ${paymentError || text}`,
      payment: `Оплата / ${paymentBlockError || text}`,
      'email-agreement': 'Получатель / Обязательное условие',
    }
    if (labels[block]) sendGtmEvent({ event: 'havingErrorsPlaceOrder', label: labels[block] })
  }

  /** The steps' titles shake when their error appears. */
  async function validate(): Promise<boolean> {
    await dispatch('vl-checkout/setCheckingErrors', true)
    await dispatch('vl-checkout/setShowErrors', true)
    const error = findCheckoutError(getters)
    await dispatch('vl-checkout/setErrorBlock', error?.block ?? '')
    await dispatch('vl-checkout/setCheckingErrors', false)
    if (!error) return true
    document.getElementById(error.block)?.scrollIntoView({ behavior: 'smooth', block: 'center' })
    notify('error', error.text, 'Чекаут :: Ошибка валидации формы заказа')
    sendErrorToAnalytics(error)
    return false
  }

  watch(
    () => getters['vl-checkout/isCorrectShipping'],
    isCorrect => isCorrect && isMarked('shipping') && unmark(),
  )
  /** A way to pay has been accepted. */
  const validatePayment = () => getters['vl-checkout/isCorrectPayment'] && isMarked('payment') && unmark()
  return { validate, validatePayment }
}
