/*
 * Fills the store and the configuration with the list of cities where it is still empty, then
 * settles which city the visit starts with. That comes last, after the list and the saved choice
 * have been dealt with.
 */
import { failureText } from '@/core/failureText'
import { getEsTaskClient } from '@/data/clients/client'
import { logToElk } from '@/data/logToElk'
import type { ServerCity } from '@/data/modules/geo'
import type { Store } from '@/data/store'
import { readSavedCity, resolveInitialCity } from './resolveInitialCity'

/** A page that no server prepared begins here: the served cities, then the customer's. */
export async function prepareCities(store: Store, path: string) {
  const { config, geo } = store.state
  if (!geo.availableCities.length) {
    store.commit('geo/UPDATE_AVAILABLE_CITES', await loadCities(config.bxCity.availableCitiesEndpoint))
  }
  if (!config.bxCity.cityList.length) config.bxCity = { ...config.bxCity, cityList: geo.availableCities }

  const saved = readSavedCity()
  // A saved city counts as the customer's choice only while the list still has its `entity_id`;
  // with an empty list, none does.
  if (saved && geo.availableCities.some(city => city.entity_id === saved.entity_id)) {
    store.commit('geo/UPDATE_RESOLVED_CITY_BY_USER_STATUS', true)
  }
  resolveInitialCity(store, path)
}

async function loadCities(endpoint: string): Promise<ServerCity[]> {
  try {
    const cities = await getEsTaskClient().get<ServerCity[]>(endpoint)
    // An answer that isn't a list counts as no cities, as does a failed request, so
    // `prepareCities` still reaches `resolveInitialCity`.
    return Array.isArray(cities) ? cities : []
  } catch (error) {
    logToElk({ tags: ['mobile-cities'], message: `Ошибка при загрузке списка городов: ${failureText(error)}` })
    return []
  }
}
