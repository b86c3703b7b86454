/*
 * Loads the delivery terms for a city and writes them to the delivery state. Setting a city goes
 * through the loading action, which logs and rethrows a failure, and stores the answer only if no
 * newer request or reset has come in between. Methods and city are written as a pair, so the city
 * tells whose terms are held.
 */
import { newestOnly } from '@/core/newestOnly'
import { normalizeDeliveryTerms } from '../../answers/normalizeDeliveryTerms'
import { getTaskClient } from '../../clients/client'
import { logFailure } from '../../log/logFailure'
import type { AddressDetails } from '../../records/address'
import type { DeliveryMethods } from '../../records/delivery'
import type { Store } from '../../store'
import { noMethods } from './delivery'
import { emptyPlace } from './emptyPlace'

interface PlaceQuery {
  city: string
  dadata_details: AddressDetails
}

export const setSearchCityDelivery = ({ commit }: Store, text: string) =>
  commit('delivery/delivery/SET_SEARCH_CITY_DELIVERY', text)
export const setDeliveryLocation = ({ commit }: Store, place: AddressDetails) =>
  commit('delivery/delivery/SET_DELIVERY_LOCATION', place)

export function setDeliveryMethodsDefault({ state, commit }: Store) {
  // Makes a load that is still under way outdated, so its late answer can't undo this reset.
  newestOnly(state, 'delivery terms')
  commit('delivery/delivery/SET_SHIPPING_CITY', '')
  commit('delivery/delivery/SET_DELIVERY_METHODS', noMethods())
}

export async function loadCityShippingInfo(_: Store, { city, dadata_details }: PlaceQuery) {
  // Known details override the blanks, and the record travels as a JSON string inside the body.
  const requestBody = { city, dadata_details: JSON.stringify({ ...emptyPlace, ...dadata_details }) }
  try {
    const path = '/api/ext/bx-shopping-centers/city-shipping-info'
    const options = { isRepeatable: true, isForEverybody: true }
    const terms = await getTaskClient().post<Partial<DeliveryMethods> | null>(path, requestBody, options)
    return terms && normalizeDeliveryTerms(terms)
  } catch (failure) {
    const prefix = 'Ошибка загрузки данных о доставках по городу: '
    throw logFailure(failure, prefix, ['loadCityShippingInfo'], { requestBody })
  }
}

/** Loads the terms for a place. Another place's terms go at once: they must not show meanwhile, nor after a failure. */
export async function setCityShippingInfo({ state, commit, dispatch }: Store, query: PlaceQuery) {
  const isNewest = newestOnly(state, 'delivery terms')
  // For the same city the old terms stay in place while they are loaded anew.
  if (state.delivery!.shippingCity !== query.city) {
    commit('delivery/delivery/SET_SHIPPING_CITY', '')
    commit('delivery/delivery/SET_DELIVERY_METHODS', noMethods())
  }
  const methods = await dispatch('delivery/loadCityShippingInfo', query)
  // An empty answer writes nothing, so a new city is left without methods; an outdated one leaves
  // the state to the newer call.
  if (!methods || !isNewest()) return
  commit('delivery/delivery/SET_DELIVERY_METHODS', methods)
  commit('delivery/delivery/SET_SHIPPING_CITY', query.city)
}
