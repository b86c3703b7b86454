import { type Ref, watch } from 'vue'
import { useStore } from '@/data/store'
import { modalReopenDelay } from '@/ui/useModal'

const name = 'modal-geoip-map'

/** On phones the map of pickup points gives way to the choice of the city, and returns with the new one. */
export function useMapCity(isPickupOpen: Ref<boolean>) {
  const { state } = useStore()
  function returnToMap() {
    if (!state.ui.activeModalName) isPickupOpen.value = true
  }
  watch(
    () => state.ui.activeModalName === name,
    isOpen => isOpen || setTimeout(returnToMap, modalReopenDelay),
  )
}
