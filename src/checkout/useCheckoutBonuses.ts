import { computed, type Ref, watch } from 'vue'
import { usedBonuses } from '@/data/checkout/checkoutRules'
import { useStore } from '@/data/store'

/** What the order earns, and what of it bonuses have paid already. */
export function useCheckoutBonuses(isReady: Ref<boolean>) {
  const { state, getters, dispatch } = useStore()
  const quoteId = () => {
    const { id, quote_id } = state['vl-checkout']?.chosenCart ?? {}
    return id ?? quote_id ?? 0
  }

  const bonuses = computed(() => {
    const info = state.bonuses?.quotesInfo.find(({ quote_id }) => Number(quote_id) === Number(quoteId()))
    return info?.amount ?? 0
  })
  const mayUseBonuses = computed(
    () => !!state.bonuses?.isBonusesAvailableForUse && !!Number(getters['vl-checkout/getMaxUsedBonuses']),
  )

  /** A new visit needs a new code; what was applied before a reload still is. */
  async function beginBonuses() {
    // After a reload nobody has asked yet.
    if (!state.bonuses?.quotesInfo.length) {
      dispatch('vl-checkout/fetchBonusesWillBeAwordedByCart').catch(() => {}) // it reports its failures itself
    }
    await dispatch('bonuses/removeBonusToken')
    const amount = usedBonuses(getters['vl-checkout/totals'])
    await dispatch('bonuses/setDefaultBonusInfo', amount ? { amount, result: true, quote_id: quoteId() } : {})
    await dispatch('bonuses/updateUserBonusInfo')
  }
  watch(isReady, ready => ready && beginBonuses().catch(() => {})) // it reports its failures itself
  return { bonuses, mayUseBonuses }
}
