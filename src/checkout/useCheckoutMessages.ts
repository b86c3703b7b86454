/*
 * Chooses the warnings to show and reports them to analytics. They come from the totals once a
 * delivery method is set and the shipping is correct, otherwise from the chosen cart.
 */
import { computed, type Ref, watch } from 'vue'
import { sendGtmEvent } from '@/analytics/trackers'
import { checkoutOf } from '@/data/modules/vl-checkout/checkoutOf'
import { useStore } from '@/data/store'

/** Messages for the customer. Until a delivery is chosen, they are those of the cart's page. */
export function useCheckoutMessages(isReady: Ref<boolean>) {
  const { state, getters } = useStore()
  const isNeedWarningMessagesFromTotals = computed(
    () => !!checkoutOf(state).method_code && getters['vl-checkout/isCorrectShipping'],
  )
  const warningMessages = computed(() =>
    isNeedWarningMessagesFromTotals.value
      ? getters['vl-checkout/getWarningMessagesFromTotals']
      : (checkoutOf(state).chosenCart?.checkoutWarningMessages ?? []),
  )
  // Runs when `isReady` changes, not when the messages do. An empty list is reported too, as
  // "empty".
  watch(isReady, () => {
    const labels = warningMessages.value.length ? warningMessages.value : ['empty']
    for (const label of labels) sendGtmEvent({ event: 'warningOnCheckout', label })
  })
  return { warningMessages }
}
