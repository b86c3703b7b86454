/*
 * Holds the current city, the cities to choose from and whether the customer has chosen. In the
 * browser, setup subscribes to the store and saves the current city after each mutation that sets
 * it, so that a later visit can find it. On the server nothing is saved.
 */
import { type Application, isServer } from '@/core/application'
import type { City } from '@/core/City'
import { setterOf } from '../setterOf'
import { keyValueStorage } from '../storage/keyValueStorage'

interface GeoState {
  availableCities: City[]
  currentCity: City
  /** The customer has chosen the city, now or at an earlier visit. */
  isCityResolvedByUser: boolean
}

const defaultCity: City = {
  entity_id: 1,
  latitude: 55.7540471,
  longitude: 37.620405,
  prefix_url: null,
  title: 'Москва',
}

const set = setterOf<GeoState>()

const mutations = {
  UPDATE_AVAILABLE_CITES: set('availableCities'),
  UPDATE_CURRENT_CITY: set('currentCity'),
  UPDATE_RESOLVED_CITY_BY_USER_STATUS: set('isCityResolvedByUser'),
}

export const geo = {
  // A copy for each state, so a change to one can't reach the shared default.
  state: (): GeoState => ({ availableCities: [], currentCity: { ...defaultCity }, isCityResolvedByUser: false }),
  getters: {
    getAvailableCities: (state: GeoState) => state.availableCities,
    getCurrentCity: (state: GeoState) => state.currentCity,
    getPrefixUrl: (state: GeoState) => state.currentCity.prefix_url ?? '',
    // The name asked for, such as Зеленодольск, goes before that of the city found for it, Казань.
    getCityTitle: (state: GeoState) => state.currentCity.requested_city || state.currentCity.title,
    getNearestCityTitle: (state: GeoState) => state.currentCity.title,
    isCityResolvedByUser: (state: GeoState) => state.isCityResolvedByUser,
    // Empty when the current city isn't in the list, as before the list is loaded, or has no such
    // word there.
    getCurrentCityCaseWord: ({ availableCities, currentCity }: GeoState) =>
      availableCities.find(city => city.entity_id === currentCity.entity_id)?.case_word ?? '',
  },
  mutations,
  actions: () => import('./geo.actions'),
  setup({ store }: Application) {
    if (isServer) return
    store.subscribe(({ type }) => {
      if (type !== 'geo/UPDATE_CURRENT_CITY') return
      // Subscribers run after the mutation, so the state already has the new city.
      keyValueStorage.setItem('selected-city', JSON.stringify(store.state.geo.currentCity))
    })
  },
}

declare module '@/data/store' {
  interface Modules {
    geo: typeof geo
  }
}
