import { computed } from 'vue'
import { useStore } from '@/data/store'

/** What the customer should know: until a delivery is chosen, what the cart's page has said. */
export function useCheckoutMessages() {
  const { state, getters } = useStore()
  const isNeedWarningMessagesFromTotals = computed(
    () => !!state['vl-checkout']!.method_code && getters['vl-checkout/isCorrectShipping'],
  )
  const warningMessages = computed(() =>
    isNeedWarningMessagesFromTotals.value
      ? getters['vl-checkout/getWarningMessagesFromTotals']
      : (state['vl-checkout']!.chosenCart?.checkoutWarningMessages ?? []),
  )
  return { warningMessages }
}
