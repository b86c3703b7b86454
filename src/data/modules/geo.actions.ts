/*
 * Writes the customer's city to the geo state and asks the server for addresses and cities. The
 * two address searches share one request function and give lists; the three city lookups share
 * another and give a normalized city or null. The requests catch nothing, so failures reach the
 * caller, and none of them touches the state.
 */
import type { City } from '@/core/City'
import { listOf } from '../answers/listOf'
import { normalizeCity } from '../answers/normalizeCity'
import { getTaskClient } from '../clients/client'
import type { AddressSuggestion, Coordinates } from '../records/address'
import type { Store } from '../store'

export const setAvailableCities = ({ commit }: Store, cities: City[]) => commit('geo/UPDATE_AVAILABLE_CITES', cities)
export const updateCurrentCity = ({ commit }: Store, city: City) => commit('geo/UPDATE_CURRENT_CITY', city)
export const updateResolvedCityByUserStatus = ({ commit }: Store, value: boolean) =>
  commit('geo/UPDATE_RESOLVED_CITY_BY_USER_STATUS', value)

/**
 * The term is encoded, since an & in the typed text would otherwise start another parameter.
 */
const suggestAddresses = async (term: string, more = '') =>
  listOf(
    await getTaskClient().get<AddressSuggestion[] | null>(
      `/api/ext/bx-user/get/dadata/address?term=${encodeURIComponent(term)}${more}`,
    ),
  )

/**
 * Drops suggestions that have no data or that name a district, so { city } stays and { city,
 * city_district } goes.
 */
export const searchSimilarCities = async (_: Store, term: string) =>
  (await suggestAddresses(term)).filter(({ data }) => data && !data.city_district)
export const searchSimilarAddress = (_: Store, term: string) => suggestAddresses(term, '&onlyValues=true')

async function findCity(path: string, question: object) {
  const found = await getTaskClient().post<City | null>(path, question, { isRepeatable: true })
  // An answer without an entity_id, or with 0, counts as no city found.
  return found?.entity_id ? normalizeCity(found) : null
}

export const fetchNearestCityByCityName = (_: Store, query: string) =>
  findCity('/api/ext/bx-addresses/nearest-city', { query })
export const findCityByPosition = (_: Store, position: Coordinates) =>
  findCity('/api/ext/bx-addresses/city-by-position', position)
export const fetchNearestCityByPosition = (_: Store, position: Coordinates) =>
  findCity('/api/ext/bx-addresses/nearest-city-by-position', position)
