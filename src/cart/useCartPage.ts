import { computed, onBeforeUnmount, onMounted, ref, watch } from 'vue'
import { markPageEnd } from '@/analytics/pageMarks'
import { adjustTrackEvent, appMetrica, ecommerceTracker, sendGtmEvent } from '@/analytics/trackers'
import { $bus } from '@/core/application'
import { readCheckoutCache } from '@/data/modules/vl-checkout/checkoutCache'
import { forgetSisterShop } from '@/data/sisterShopVisit'
import { type Store, useStore } from '@/data/store'
import { firstInteraction } from '@/ui/firstInteraction'
import { useLoad } from '@/ui/useLoad'
import { whenShownAgain } from '@/ui/whenShownAgain'

const splitEvents: Record<string, string> = {
  default: 'warningOnCartSplitOrder',
  district_price_rules: 'warningOnCartPriceRules',
}

const loadedAhead = new WeakMap<object, Promise<void>>()
/** Loads the cart as soon as the customer taps the link to it, so that its page opens with the lines. */
export function loadCartAhead({ state, dispatch }: Store) {
  const cart = dispatch('basket/fetchItems', { needLoader: false, isOpeningCart: true })
  loadedAhead.set(state, cart)
  return cart
}

/** Loads the cart for its page, and again when the city or the customer changes. */
export function useCartPage() {
  const { state, getters, dispatch } = useStore()
  const lines = computed(() => getters['basket/productsInCart'])
  const isCartInited = ref(false)
  const isEmptyCartTemplate = computed(() => isCartInited.value && !state.basket.isLoading && !lines.value.length)

  const { isLoading, isFailed, load } = useLoad(async () => {
    const ahead = loadedAhead.get(state)
    loadedAhead.delete(state)
    await (ahead ?? dispatch('basket/fetchItems', { isFromPage: isCartInited.value }))
    if (!isCartInited.value) reportCart()
    isCartInited.value = true
  })
  function reportCart() {
    dispatch('bonuses/updateLoaderState', false)
    for (const { code, message } of getters['basket/getWarningMessages']) {
      if (splitEvents[code]) sendGtmEvent({ event: splitEvents[code], label: message })
    }
    if (lines.value.length) {
      adjustTrackEvent('notEmptyCart')
      ecommerceTracker().ecommerceCartLoaded(lines.value)
    }
    const key = lines.value.length ? 'notEmptyCartLoad' : 'emptyCartLoad'
    markPageEnd({ state }, { key, defaultStartName: 'cartLoad' })
  }
  watch(isEmptyCartTemplate, isEmpty => {
    if (!isEmpty) return
    sendGtmEvent({ event: 'openEmptyCart' })
    for (const event of Object.values(splitEvents)) sendGtmEvent({ event, label: 'empty' })
  })

  // Not awaited: the cart's page shows no rates, and the action logs its failures itself.
  const loadRates = () => void dispatch('basket/getShippingRatesCart')
  const isTouched = ref(false)
  // Rates and recommendations load only after the customer's first action.
  watch(
    () => isTouched.value && isCartInited.value,
    isDue => {
      if (!isDue) return
      loadRates()
      const { is_enabled_quote_recommendation_block: isEnabled, quote_id: quoteId } = state.basket.items
      dispatch('basket/loadQuoteRecommendationProducts', { isEnabled, quoteId })
    },
  )
  watch(
    () => state.geo.currentCity.entity_id,
    () => {
      loadRates()
      load()
    },
  )
  // Another tab may have changed or ordered the cart.
  whenShownAgain(() => {
    if (isCartInited.value && !state.basket.buttonsDisabled) dispatch('basket/fetchItems', { needLoader: false })
  })
  /** If the cart has lines, `useGoToCheckout` loads it after a sign-in. */
  const loadOwnCart = () => lines.value.length || load()
  onMounted(() => {
    $bus.$on('user-after-loggedin', loadOwnCart)
    appMetrica().reportEvent({ name: 'CartView' })
    load()
    // An order that got no answer may still take these lines.
    readCheckoutCache('sent-order')
      .then(sent => sent && dispatch('vl-checkout/followSentOrder'))
      .catch(() => {})
    firstInteraction().then(() => {
      isTouched.value = true
    })
  })
  onBeforeUnmount(() => {
    $bus.$off('user-after-loggedin', loadOwnCart)
    forgetSisterShop()
  })
  return { lines, isCartInited, isFailed, isLoading, load }
}
