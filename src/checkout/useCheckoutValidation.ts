import { watch } from 'vue'
import { checkoutOf } from '@/data/modules/vl-checkout/checkoutOf'
import { useStore } from '@/data/store'
import type { CheckoutError } from './findCheckoutError'

/** Removes the error mark that `validateCheckout` has set, once the missing thing is there. */
export function useCheckoutValidation() {
  const { state, getters, dispatch } = useStore()
  const unmark = (block: CheckoutError['block']) =>
    checkoutOf(state).errorBlock === block && dispatch('vl-checkout/setErrorBlock', '')

  watch(
    () => getters['vl-checkout/isCorrectShipping'],
    isCorrect => isCorrect && unmark('shipping'),
  )
  /** Called when the storefront has accepted a way to pay. */
  const validatePayment = () => getters['vl-checkout/isCorrectPayment'] && unmark('payment')
  return { validatePayment }
}
