import { failureText, getEsTaskClient } from '@/data/clients/client'
import { keyValueStorage } from '@/data/keyValueStorage'
import { logToElk } from '@/data/logToElk'
import { type ServerCity, toCity } from '@/data/modules/geo'
import type { City } from '@/data/records/city'
import { safeJsonParse } from '@/data/safeJsonParse'
import type { Store } from '@/data/store'

/** The city that the customer chose, kept from an earlier visit. */
export function readSavedCity(): City | undefined {
  const saved = safeJsonParse<ServerCity>(keyValueStorage.getItem('selected-city'))
  return saved?.entity_id ? toCity(saved) : undefined
}

/** An address behind a city's prefix names the city; otherwise the saved one counts. */
export function chooseCity(path: string, cities: City[], saved?: City): City | undefined {
  const prefix = path.split(/[/?#]/)[1]
  const named = prefix ? cities.find(city => city.prefix_url === prefix) : undefined
  return named && named.entity_id !== saved?.entity_id ? named : (saved ?? named)
}

export async function resolveInitialCity(store: Store, path: string) {
  const city = chooseCity(path, store.state.geo.availableCities, readSavedCity())
  if (city) await store.dispatch('geo/updateCurrentCity', city)
}

/** A page that no server prepared begins here: the served cities, then the customer's. */
export async function prepareCities(store: Store, path: string) {
  const { config, geo } = store.state
  if (!geo.availableCities.length) {
    await store.dispatch('geo/setAvailableCities', await loadCities(config.bxCity.availableCitiesEndpoint))
  }
  if (!config.bxCity.cityList.length) config.bxCity = { ...config.bxCity, cityList: geo.availableCities }

  const saved = readSavedCity()
  if (saved && geo.availableCities.some(city => city.entity_id === saved.entity_id)) {
    await store.dispatch('geo/updateResolvedCityByUserStatus', true)
  }
  await resolveInitialCity(store, path)
}

async function loadCities(endpoint: string): Promise<ServerCity[]> {
  try {
    const cities = await getEsTaskClient().get<ServerCity[]>(endpoint)
    return Array.isArray(cities) ? cities : []
  } catch (error) {
    logToElk({ tags: ['mobile-cities'], message: `Ошибка при загрузке списка городов: ${failureText(error)}` })
    return []
  }
}
