import { getTaskClient } from '../clients/client'
import { commitActions } from '../commitActions'
import type { AddressSuggestion, City, Coordinates } from '../records/city'
import type { Store } from '../store'
import { mutations } from './geo'

export const { setAvailableCities, updateCurrentCity, updateResolvedCityByUserStatus } = commitActions(
  'geo',
  mutations,
  {
    setAvailableCities: 'UPDATE_AVAILABLE_CITES',
    updateCurrentCity: 'UPDATE_CURRENT_CITY',
    updateResolvedCityByUserStatus: 'UPDATE_RESOLVED_CITY_BY_USER_STATUS',
  },
)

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
