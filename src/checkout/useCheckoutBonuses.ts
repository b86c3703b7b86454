import { computed, type Ref, watch } from 'vue'
import { getClientId } from '@/data/modules/bonuses/loyaltyClient'
import { usedBonuses } from '@/data/modules/vl-checkout/checkoutRules'
import type { CheckoutTotals } from '@/data/records/checkout'
import { useStore } from '@/data/store'

/** The bonuses that the order will earn, and whether the customer may pay with bonuses. */
export function useCheckoutBonuses(isReady: Ref<boolean>) {
  const { state, getters, dispatch } = useStore()
  const quoteId = () => state['vl-checkout']?.chosenCart?.quote_id ?? 0

  const bonuses = computed(() => {
    const info = state.bonuses?.quotesInfo.find(({ quote_id }) => quote_id === quoteId())
    return info?.amount ?? 0
  })
  const mayUseBonuses = computed(
    () => !!state.bonuses?.isBonusesAvailableForUse && !!getters['vl-checkout/getMaxUsedBonuses'],
  )

  /** The order's totals, once all steps of a change are done; until then those before. */
  const settledTotals = computed<CheckoutTotals | null | undefined>(before =>
    getters['vl-checkout/isSumCurrent'] ? getters['vl-checkout/totals'] : before,
  )
  watch([isReady, settledTotals], ([ready, totals], [wasReady]) => {
    if (!ready || !totals || getters['vl-checkout/isCartOrdered']) return
    // Set at once, so that the room for the bonuses comes with the sums: later it would move the order button.
    if (getClientId(state)) dispatch('bonuses/updateLoaderState', true)
    dispatch('vl-checkout/fetchBonusesWillBeAwordedByCart')
    // When the page opens, the cart's page has already asked for this.
    if (wasReady) dispatch('vl-checkout/fetchAvailablePayBonusesByCart')
  })

  /** Each visit needs a new code. Bonuses that were applied before a reload stay. */
  async function beginBonuses() {
    await dispatch('bonuses/removeBonusToken')
    const amount = usedBonuses(getters['vl-checkout/totals'])
    await dispatch('bonuses/setDefaultBonusInfo', amount ? { amount, result: true, quote_id: quoteId() } : {})
    await dispatch('bonuses/updateUserBonusInfo')
  }
  watch(isReady, ready => ready && beginBonuses().catch(() => {})) // the action reports its failures itself
  return { bonuses, mayUseBonuses }
}
