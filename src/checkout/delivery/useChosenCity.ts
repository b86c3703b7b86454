import { until } from '@vueuse/core'
import { watch } from 'vue'
import { checkoutOf } from '@/data/modules/vl-checkout/checkoutOf'
import { withLoader } from '@/data/modules/vl-checkout/withLoader'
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
  /** Until a place is chosen, the ways of delivery tell what is on offer in the city. */
  async function loadOffers(city: string) {
    const { cartId, shippingAddress, pickupPoint } = checkoutOf(state)
    if (shippingAddress || pickupPoint) return
    const shippingMethodsData = { cartId, address: { city } }
    await withLoader(store, () => dispatch('vl-checkout/loadShippingMethods', { shippingMethodsData }))
  }
  watch(
    () => getters['geo/getCityTitle'],
    async city => {
      // A place that is still on its way to the storefront was chosen before, too.
      await until(() => checkoutOf(state).loader).toBe(false)
      const isDropped = await dropPlacesElsewhere(store, city)
      loadOffers(city).catch(() => {}) // the choice of a place asks again
      if (!isDropped) return
      // One dialog at a time: that of the cities closes by itself.
      await until(() => state.ui.activeModalName.includes('geoip')).toBe(false)
      askForPlace()
    },
  )
}
