import { computed, type Ref, watch } from 'vue'
import { useStore } from '@/data/store'
import { modalReopenDelay } from '@/ui/loginModalName'
import { useHasChanged } from '@/ui/useHasChanged'

const name = 'modal-geoip-map'

/** On phones the map of pickup points gives way to the choice of the city, and returns with the new one. */
export function useMapCity(isPickupOpen: Ref<boolean>) {
  const { state } = useStore()
  const isOpen = computed(() => state.ui.activeModalName === name)
  function returnToMap() {
    if (!state.ui.activeModalName) isPickupOpen.value = true
  }
  watch(isOpen, isOpen => isOpen || setTimeout(returnToMap, modalReopenDelay))
  return { isMapCityAsked: useHasChanged(() => isOpen.value) }
}
