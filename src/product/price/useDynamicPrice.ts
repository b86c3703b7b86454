import { computed, onBeforeUnmount, ref, watch } from 'vue'
import { newestOnly } from '@/core/newestOnly'
import { getProductPrice } from '@/data/products/productPrice'
import { useStore } from '@/data/store'
import { useIsMounted } from '@/ui/useIsMounted'

/** Has the store find out what a signed-in customer pays for the chosen size. Guests pay the page's price. */
export function useDynamicPrice() {
  const { state, getters, dispatch } = useStore()
  const { isMounted } = useIsMounted()
  const setCalculated = (isCalculated: boolean) => dispatch('product/updStatusFinalPriceCalculated', isCalculated)
  /** The customer's own price is loading. */
  const isAsking = ref(false)
  const owner = {}

  /** Changes with the size, its price and the customer; empty while one of them is unknown. */
  const readyProductIdForCalculateDynamicCustomerPriceToPayKey = computed(() => {
    const { childId } = getters['product/productCurrent'] ?? {}
    if (!isMounted.value || !state.user.userSessionInitStatus || state.ui.productLoading || !childId) return ''
    const price = getProductPrice({ ...getters['product/priceQuestion'], segment: null, bonuses: null })
    return `${state.user.current ? '' : 'guest-'}${childId} ${price.totalAmountWithDiscount}`
  })

  async function recalculateFinalPriceByProduct() {
    const isNewest = newestOnly(owner, 'price')
    const productId = getters['product/productCurrent']?.childId
    if (!getters['user/getUserToken'] || !productId) {
      isAsking.value = false
      return setCalculated(true)
    }
    isAsking.value = true
    setCalculated(false)
    try {
      await dispatch('product/getPersonalDiscountSegment', { productId })
      if (isNewest()) await dispatch('product/fetchPriceToPayForCurrentProduct')
    } catch (failure) {
      console.error(failure)
    } finally {
      if (isNewest()) {
        isAsking.value = false
        setCalculated(true)
      }
    }
  }
  watch(readyProductIdForCalculateDynamicCustomerPriceToPayKey, key => {
    if (key) recalculateFinalPriceByProduct()
  })

  // The customer's price for this product must not show on the next one's page.
  onBeforeUnmount(() => {
    newestOnly(owner, 'price')
    setCalculated(false)
    dispatch('product/resetPersonalDiscount')
    dispatch('product/resetPriceToPayForCurrentProduct')
  })
  return { isAsking }
}
