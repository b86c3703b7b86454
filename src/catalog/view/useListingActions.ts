import { computed } from 'vue'
import { useStore } from '@/data/store'

/** How soon listed products can be in the current city. */
export function useListingActions() {
  const { state } = useStore()

  const cityTitle = computed(() => state.geo.currentCity.title)
  /** 0 if nothing is delivered there; nothing while the city's terms aren't known. */
  const minDeliveryDay = computed(() => state.product.deliveryList[cityTitle.value]?.minDeviveryDay)
  const isDeliveryListLoading = computed(() => state.basket.isDeliveryListLoading)
  return { cityTitle, minDeliveryDay, isDeliveryListLoading }
}
