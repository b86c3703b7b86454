import { ref } from 'vue'
import { appMetrica, trackLookAddedToCart } from '@/analytics/trackers'
import { isRefusal } from '@/data/clients/isAnswerLost'
import { useStore } from '@/data/store'
import type { LookSelectedProduct } from '@/product/look/look'

/** Puts one size of an outfit into the cart. */
export function useLookAddition() {
  const { dispatch } = useStore()
  const isAdding = ref(false)

  /** Says whether it is there. Unless the storefront has refused, the cart decides. */
  async function addToCart(chosen: LookSelectedProduct, isInCart: () => boolean) {
    isAdding.value = true
    try {
      const { failed_items: failedItems = [] } = await dispatch('basket/addItems', { products: [chosen] })
      appMetrica().addCartItemEventFromLookProcessing({ selectedProductList: [chosen], failedItems })
      trackLookAddedToCart({ selectedProducts: [chosen], failedItems })
      return !failedItems.length
    } catch (failure) {
      return !isRefusal(failure) && isInCart()
    } finally {
      isAdding.value = false
    }
  }
  return { isAdding, addToCart }
}
