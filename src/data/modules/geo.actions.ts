import { getTaskClient } from '../clients/client'
import type { AddressSuggestion, City, Coordinates } from '../records/city'
import type { Store } from '../store'
import type { ServerCity } from './geo'

export const setAvailableCities = ({ commit }: Store, cities?: ServerCity[]) =>
  commit('geo/UPDATE_AVAILABLE_CITES', cities)
export const updateCurrentCity = ({ commit }: Store, city: ServerCity) => commit('geo/UPDATE_CURRENT_CITY', city)
export const updateResolvedCityByUserStatus = ({ commit }: Store, value: boolean) =>
  commit('geo/UPDATE_RESOLVED_CITY_BY_USER_STATUS', value)

const suggestAddresses = (term: string, more = '') =>
  getTaskClient().get<AddressSuggestion[]>(
    `/api/ext/bx-user/get/dadata/address?term=${encodeURIComponent(term)}${more}`,
  )

export const searchSimilarCities = async (_: Store, term: string) =>
  (await suggestAddresses(term)).filter(({ data }) => data && !data.city_district)
export const searchSimilarAddress = (_: Store, term: string) => suggestAddresses(term, '&onlyValues=true')

const findCity = <Found>(path: string, question: object) =>
  getTaskClient().post<Found>(path, question, { isRepeatable: true })

export const fetchNearestCityByCityName = (_: Store, query: string) =>
  findCity<City>('/api/ext/bx-addresses/nearest-city', { query })
export const findCityByPosition = (_: Store, position: Coordinates) =>
  findCity<City | null>('/api/ext/bx-addresses/city-by-position', position)
export const fetchNearestCityByPosition = (_: Store, position: Coordinates) =>
  findCity<City | null>('/api/ext/bx-addresses/nearest-city-by-position', position)
