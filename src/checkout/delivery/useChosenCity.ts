import { watch } from 'vue'
import { useStore } from '@/data/store'

/** The map of pickup points begins with the customer's city, and follows it. */
export function useChosenCity() {
  const { getters, dispatch } = useStore()
  watch(
    () => getters['geo/getCurrentCity'],
    ({ requested_city, title, latitude, longitude }) => {
      const coordinates = [latitude, longitude].map(Number).filter(Boolean)
      dispatch('vl-checkout/setChosenCity', {
        city: requested_city || title || 'Москва',
        coordinates: coordinates.length === 2 ? coordinates : [],
      })
    },
    { immediate: true },
  )
}
