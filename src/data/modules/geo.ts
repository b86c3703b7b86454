import { type Application, isServer } from '@/core/application'
import type { City } from '../records/city'
import { keyValueStorage } from '../storage/keyValueStorage'

interface GeoState {
  availableCities: City[]
  currentCity: City
  /** The customer or the app's start has settled the city. */
  isCityResolvedByUser: boolean
}

/** A city as servers and older saved copies give it: the id may be a text. */
export type ServerCity = Omit<City, 'entity_id'> & { entity_id: number | string }

export const toCity = (city: ServerCity): City => ({
  ...city,
  entity_id: Number(city.entity_id),
  prefix_url: city.prefix_url || null,
})

const defaultCity: City = {
  entity_id: 1,
  latitude: 55.7540471,
  longitude: 37.620405,
  prefix_url: null,
  title: 'Москва',
}

const mutations = {
  UPDATE_AVAILABLE_CITES(state: GeoState, cities?: ServerCity[]) {
    state.availableCities = (cities ?? []).map(toCity)
  },
  UPDATE_CURRENT_CITY(state: GeoState, city: ServerCity) {
    state.currentCity = toCity(city)
  },
  UPDATE_RESOLVED_CITY_BY_USER_STATUS(state: GeoState, value: boolean) {
    state.isCityResolvedByUser = value
  },
}

export const geo = {
  state: (): GeoState => ({ availableCities: [], currentCity: { ...defaultCity }, isCityResolvedByUser: false }),
  getters: {
    getAvailableCities: (state: GeoState) => state.availableCities,
    getCurrentCity: (state: GeoState) => state.currentCity,
    getPrefixUrl: (state: GeoState) => state.currentCity.prefix_url ?? '',
    getCityTitle: (state: GeoState) => state.currentCity.requested_city || state.currentCity.title,
    getNearestCityTitle: (state: GeoState) => state.currentCity.title,
    isCityResolvedByUser: (state: GeoState) => state.isCityResolvedByUser,
    getCurrentCityCaseWord: ({ availableCities, currentCity }: GeoState) =>
      availableCities.find(city => city.entity_id === currentCity.entity_id)?.case_word ?? '',
  },
  mutations,
  actions: () => import('./geo.actions'),
  setup({ store }: Application) {
    if (isServer) return
    store.subscribe(({ type }) => {
      if (type !== 'geo/UPDATE_CURRENT_CITY') return
      keyValueStorage.setItem('selected-city', JSON.stringify(store.state.geo.currentCity))
    })
  },
}

declare module '@/data/store' {
  interface Modules {
    geo: typeof geo
  }
}
