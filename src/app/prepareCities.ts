import { atMost } from '@/core/atMost'
import type { City } from '@/core/City'
import { failureText } from '@/core/failureText'
import { listOf } from '@/data/answers/listOf'
import { normalizeCity } from '@/data/answers/normalizeCity'
import { refuseError } from '@/data/answers/refuseError'
import { getEsTaskClient } from '@/data/clients/client'
import { logToElk } from '@/data/log/logToElk'
import type { Store } from '@/data/store'
import { readSavedCity, resolveInitialCity } from './resolveInitialCity'

/** In milliseconds. After that, the shop opens without cities, and gets them when they come. */
const patience = 3000

/**
 * The start of a page that no server has prepared: loads the cities, then chooses the customer's. If the cities are
 * late, the customer may be on another page by then.
 */
export async function prepareCities(store: Store, getPath: () => string) {
  const { config, geo } = store.state
  const choose = () => {
    if (!config.bxCity.cityList.length) config.bxCity = { ...config.bxCity, cityList: geo.availableCities }
    const saved = readSavedCity()
    if (saved && geo.availableCities.some(city => city.entity_id === saved.entity_id)) {
      store.commit('geo/UPDATE_RESOLVED_CITY_BY_USER_STATUS', true)
    }
    resolveInitialCity(store, getPath())
  }
  if (geo.availableCities.length) return choose()

  const loaded = loadCities(config.bxCity.availableCitiesEndpoint).then(cities => {
    store.commit('geo/UPDATE_AVAILABLE_CITES', cities.length ? cities : config.bxCity.cityList)
    choose()
  })
  await atMost(patience, loaded)
  if (!geo.availableCities.length) resolveInitialCity(store, getPath())
}

async function loadCities(endpoint: string): Promise<City[]> {
  try {
    return listOf(refuseError(await getEsTaskClient().get<City[] | null>(endpoint))).map(normalizeCity)
  } catch (error) {
    const message = 'Ошибка при загрузке городов в мобильном приложении. Ошибка: '
    logToElk({ type: 'error', tags: ['mobile-cities'], message: message + failureText(error) })
    return []
  }
}
