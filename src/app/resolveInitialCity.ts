import type { City } from '@/core/City'
import { safeJsonParse } from '@/core/safeJsonParse'
import { keyValueStorage } from '@/data/storage/keyValueStorage'
import type { Store } from '@/data/store'

/** The city that the customer has chosen in an earlier visit. */
export function readSavedCity(): City | undefined {
  const saved = safeJsonParse<City>(keyValueStorage.getItem('selected-city'))
  // Older versions have stored the id as a text.
  return saved?.entity_id ? { ...saved, entity_id: Number(saved.entity_id) } : undefined
}

/** A city's prefix in the address decides. Without one, the saved city counts, if the shop still has it. */
export function chooseCity(path: string, cities: City[], saved?: City): City | undefined {
  const prefix = path.split(/[/?#]/)[1]
  const named = prefix ? cities.find(city => city.prefix_url === prefix) : undefined
  if (!saved || !cities.length || (named && named.entity_id !== saved.entity_id)) return named ?? saved
  // The saved record may be old, wrong or a stranger's. Only the name that the customer gave to the place is taken from it.
  const served = cities.find(city => city.entity_id === saved.entity_id)
  const { requested_city } = saved
  return served && typeof requested_city === 'string'
    ? { ...served, requested_city: requested_city.slice(0, 100) }
    : served
}

export function resolveInitialCity(store: Store, path: string) {
  const city = chooseCity(path, store.state.geo.availableCities, readSavedCity())
  if (city) store.commit('geo/UPDATE_CURRENT_CITY', city)
}
