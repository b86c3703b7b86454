import { type Ref, watch } from 'vue'
import { useStore } from '@/data/store'
import { modalReopenDelay } from '@/ui/useModal'

const name = 'modal-geoip-map'

/** On phones, the map of pickup points closes while the customer chooses a city, and opens again afterwards. */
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
