import { until } from '@vueuse/core'
import { watch } from 'vue'
import { checkoutOf } from '@/data/modules/vl-checkout/checkoutOf'
import { useStore } from '@/data/store'
import { dropPlacesElsewhere } from './dropPlacesElsewhere'

/**
 * The map of pickup points begins with the customer's city, and follows it. Who changes the city here wants the order
 * there: `askForPlace` is called if it went elsewhere.
 */
export function useChosenCity(askForPlace: () => void) {
  const store = useStore()
  const { state, getters, dispatch } = store
  watch(
    () => getters['geo/getCurrentCity'],
    ({ requested_city, title, latitude, longitude }) => {
      dispatch('vl-checkout/setChosenCity', {
        city: requested_city || title || 'Москва',
        coordinates: latitude && longitude ? [latitude, longitude] : [],
      })
    },
    { immediate: true },
  )
  watch(
    () => getters['geo/getCityTitle'],
    async () => {
      // A place that is still on its way to the storefront was chosen before, too.
      await until(() => checkoutOf(state).loader).toBe(false)
      if (!(await dropPlacesElsewhere(store, getters['geo/getCityTitle']))) return
      // One dialog at a time: that of the cities closes by itself.
      await until(() => state.ui.activeModalName.includes('geoip')).toBe(false)
      askForPlace()
    },
  )
}
