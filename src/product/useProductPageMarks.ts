/*
 * Ends the load measurement once neither the cart nor the product is loading, and starts another
 * one when the customer goes back.
 */
import { computed, watch } from 'vue'
import { onBeforeRouteLeave } from 'vue-router'
import { markPageEnd } from '@/analytics/pageMarks'
import { perfMarkStart } from '@/analytics/trackers'
import { isServer } from '@/core/application'
import { useStore } from '@/data/store'

/** Tells the trackers how long customers wait for a product. */
export function useProductPageMarks() {
  const { state } = useStore()
  const isReady = computed(() => !state.basket.isLoading && !state.ui.productLoading)
  const end = () => {
    const uniqId = state.product.current?.url_key
    if (isReady.value && uniqId) markPageEnd({ state }, { key: 'productLoad', uniqId })
  }
  // Runs at once as well, since everything may be loaded by now and no change would follow.
  if (!isServer) watch(isReady, end, { immediate: true })

  onBeforeRouteLeave(to => {
    if (to.fullPath === state.route.from?.fullPath) perfMarkStart({ key: 'goToBackFromProduct' })
  })
}
