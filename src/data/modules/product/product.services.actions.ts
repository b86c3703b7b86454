/*
 * Handles what surrounds a product page: delivery times for the current city, the sign-up for a
 * size that is out of stock, and the flag that opens the reserve dialog. The two requests treat
 * failure differently: delivery logs it and resolves with an empty list, while the sign-up first
 * puts a message into `admissionData` and then rejects.
 */
import { newestOnly } from '@/core/newestOnly'
import { shownFailure } from '@/core/shownFailure'
import { flagOf } from '../../answers/flagOf'
import { normalizeDeliveryRates } from '../../answers/normalizeDeliveryRates'
import { refuseError } from '../../answers/refuseError'
import { getEsTaskClient, getTaskClient } from '../../clients/client'
import { bxProduct } from '../../endpoints/productEndpoints'
import { getCurrentCityId } from '../../getCurrentCityId'
import { logFailure } from '../../log/logFailure'
import type { AdmissionData, DeliveryRate } from '../../records/product'
import type { Store } from '../../store'

/** How soon the current city can be served. After a failure the city stays without an entry in `deliveryList`. */
export async function fetchProductShippingRates({ state, commit }: Store) {
  // Read once before the request, so the answer is filed under the city it was asked for even if
  // the customer switches meanwhile.
  const city = state.geo.currentCity.title
  const known = state.product.deliveryList[city]
  // An entry with an empty list doesn't count as known, so such a city is asked about again.
  if (known?.deliveryListWithoutVlPickup.length) return known

  const isNewest = newestOnly(state, 'delivery of products')
  const question = { dadataDetails: null, city }
  try {
    const answer = await getEsTaskClient().post<DeliveryRate[] | null>(bxProduct.shippingRates, question)
    const rates = normalizeDeliveryRates(refuseError(answer))
    const deliveryListWithoutVlPickup = rates.filter(({ method }) => method !== 'vlpickup')
    // Rates without a date fall out: dates 3, none and 1 leave [3, 1], and the minimum is 1.
    const days = deliveryListWithoutVlPickup.flatMap(rate => rate.min_delivery_date || [])
    // `Math.min` of nothing is Infinity, hence the 0 when no rate has a date.
    const minDeviveryDay = days.length ? Math.min(...days) : 0
    if (isNewest()) {
      commit('product/product/SET_DELIVERY_LIST', { city, deliveryListWithoutVlPickup, minDeviveryDay })
    }
    // The caller gets all rates, "vlpickup" included, even when the answer was too late to be
    // stored.
    return rates
  } catch (failure) {
    const prefix = 'Ошибка получения информации о доставке :: '
    logFailure(failure, prefix, ['product', 'fetchProductShippingRates'], { data: question })
    return []
  }
}

/** Signs the customer up to hear when a size is back. */
export async function subscribeToProduct({ commit }: Store, wish: { sku: string; idfmc: string; email: string }) {
  try {
    const body = { ...wish, city_id: getCurrentCityId() }
    const answer = await getTaskClient().post<AdmissionData>('/api/ext/bx-user/product/admission', body)
    const { title, message, success } = answer
    // A refusal by the server passes here too, with its own title and message.
    commit('product/product/UPDATE_ADMISSION_DATA', { title, message, success: flagOf(success) })
  } catch (failure) {
    const message = shownFailure(failure)
    commit('product/product/UPDATE_ADMISSION_DATA', { title: 'Уведомить о поступлении', message, success: false })
    const prefix = 'Ошибка при подписке на информацию о поступлении. :: '
    throw logFailure(failure, prefix, ['product', 'subscribeToProduct'], { data: null })
  }
}

export const setNeedOpenReserveModal = ({ commit }: Store, isNeeded: boolean) =>
  commit('product/product/SET_NEED_OPEN_RESERVE_MODAL', isNeeded)
