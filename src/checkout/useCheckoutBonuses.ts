import { computed, type Ref, watch } from 'vue'
import { getClientId } from '@/data/modules/bonuses/loyaltyClient'
import { usedBonuses } from '@/data/modules/vl-checkout/checkoutRules'
import type { CheckoutTotals } from '@/data/records/checkout'
import { useStore } from '@/data/store'

/** What the order earns, and what of it bonuses have paid already. */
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

  /** What the order costs, once the last step of a change has ended. */
  const settledTotals = computed<CheckoutTotals | null | undefined>(before =>
    getters['vl-checkout/isSumCurrent'] ? getters['vl-checkout/totals'] : before,
  )
  watch([isReady, settledTotals], ([ready, totals], [wasReady]) => {
    if (!ready || !totals || getters['vl-checkout/isCartOrdered']) return
    // At once, so that their room comes with the sums: later it would push the order button away.
    if (getClientId(state)) dispatch('bonuses/updateLoaderState', true)
    dispatch('vl-checkout/fetchBonusesWillBeAwordedByCart')
    // The page begins with what the cart's page has asked.
    if (wasReady) dispatch('vl-checkout/fetchAvailablePayBonusesByCart')
  })

  /** A new visit needs a new code; what was applied before a reload still is. */
  async function beginBonuses() {
    await dispatch('bonuses/removeBonusToken')
    const amount = usedBonuses(getters['vl-checkout/totals'])
    await dispatch('bonuses/setDefaultBonusInfo', amount ? { amount, result: true, quote_id: quoteId() } : {})
    await dispatch('bonuses/updateUserBonusInfo')
  }
  watch(isReady, ready => ready && beginBonuses().catch(() => {})) // it reports its failures itself
  return { bonuses, mayUseBonuses }
}
