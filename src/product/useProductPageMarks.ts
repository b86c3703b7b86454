import { computed, watch } from 'vue'
import { onBeforeRouteLeave } from 'vue-router'
import { perfMarkEnd, perfMarkStart } from '@/analytics/trackers'
import { isServer } from '@/core/application'
import { useStore } from '@/data/store'

/** Tells the trackers how long customers wait for a product. */
export function useProductPageMarks() {
  const { state } = useStore()
  const isReady = computed(() => !state.basket.isLoading && !state.ui.productLoading)
  const end = () => {
    const uniqId = state.product.current?.url_key
    if (!isReady.value || !uniqId) return
    perfMarkEnd({ key: 'productLoad', uniqId, ...(state.url.isClientRouting ? {} : { startTime: 0 }) })
  }
  if (!isServer) watch(isReady, end)

  onBeforeRouteLeave(to => {
    if (to.fullPath === state.route.from?.fullPath) perfMarkStart({ key: 'goToBackFromProduct' })
  })
}
