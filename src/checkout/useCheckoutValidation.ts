import { watch } from 'vue'
import { checkoutOf } from '@/data/modules/vl-checkout/checkoutOf'
import { useStore } from '@/data/store'
import type { CheckoutError } from './findCheckoutError'

/** What was missing when the customer wanted to order (`validateCheckout`) is no longer called so once it is there. */
export function useCheckoutValidation() {
  const { state, getters, dispatch } = useStore()
  const unmark = (block: CheckoutError['block']) =>
    checkoutOf(state).errorBlock === block && dispatch('vl-checkout/setErrorBlock', '')

  watch(
    () => getters['vl-checkout/isCorrectShipping'],
    isCorrect => isCorrect && unmark('shipping'),
  )
  /** A way to pay has been accepted. */
  const validatePayment = () => getters['vl-checkout/isCorrectPayment'] && unmark('payment')
  return { validatePayment }
}
