import { until } from '@vueuse/core'
import { watch } from 'vue'
import { checkoutOf } from '@/data/modules/vl-checkout/checkoutOf'
import { withLoader } from '@/data/modules/vl-checkout/withLoader'
import { useStore } from '@/data/store'
import { dropPlacesElsewhere } from './dropPlacesElsewhere'

/**
 * The map of pickup points shows the customer's city, also when it changes. If the order was going to another city,
 * that place is dropped, and `askForPlace` is called.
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
  /** Until a place is chosen, the ways of delivery are those to the city. */
  async function loadOffers(city: string) {
    const { cartId, shippingAddress, pickupPoint } = checkoutOf(state)
    if (shippingAddress || pickupPoint) return
    const shippingMethodsData = { cartId, address: { city } }
    await withLoader(store, () => dispatch('vl-checkout/loadShippingMethods', { shippingMethodsData }))
  }
  // The cart's page didn't get them, and the customer has opened this page all the same.
  if (!getters['vl-checkout/getShippingMethods'].length) loadOffers(getters['geo/getCityTitle']).catch(() => {})
  watch(
    () => getters['geo/getCityTitle'],
    async city => {
      // A place that is still being sent was chosen for the city before: waits, so that it can be dropped.
      await until(() => checkoutOf(state).loader).toBe(false)
      const isDropped = await dropPlacesElsewhere(store, city)
      loadOffers(city).catch(() => {}) // choosing a place asks again
      if (!isDropped) return
      // Only one dialog can be open: waits until that of the cities has closed.
      await until(() => state.ui.activeModalName.includes('geoip')).toBe(false)
      askForPlace()
    },
  )
}
