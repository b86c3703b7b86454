import type { City } from '@/core/City'
import { safeJsonParse } from '@/core/safeJsonParse'
import { keyValueStorage } from '@/data/storage/keyValueStorage'
import type { Store } from '@/data/store'

/** The city that the customer chose, kept from an earlier visit. */
export function readSavedCity(): City | undefined {
  const saved = safeJsonParse<City>(keyValueStorage.getItem('selected-city'))
  // Old copies have its id as a text.
  return saved?.entity_id ? { ...saved, entity_id: Number(saved.entity_id) } : undefined
}

/** An address behind a city's prefix names the city; otherwise the saved one counts, if it is still served. */
export function chooseCity(path: string, cities: City[], saved?: City): City | undefined {
  const prefix = path.split(/[/?#]/)[1]
  const named = prefix ? cities.find(city => city.prefix_url === prefix) : undefined
  if (!saved || !cities.length || (named && named.entity_id !== saved.entity_id)) return named ?? saved
  // A cookie can hold anything, and grows old: of the saved record counts only how the customer called the place.
  const served = cities.find(city => city.entity_id === saved.entity_id)
  return served && { ...served, requested_city: saved.requested_city }
}

export function resolveInitialCity(store: Store, path: string) {
  const city = chooseCity(path, store.state.geo.availableCities, readSavedCity())
  if (city) store.commit('geo/UPDATE_CURRENT_CITY', city)
}
