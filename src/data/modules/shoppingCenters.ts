/*
 * Keeps the shops and the city map together with a flag for loading, and picks out the shops of
 * the current city. The actions that fill it are imported on demand.
 */
import type { ShopList } from '../records/shoppingCenter'
import { setterOf } from '../setterOf'
import type { Store } from '../store'

interface ShoppingCentersState extends ShopList {
  isLoaded: boolean
}

export const shoppingCenters = {
  state: (): ShoppingCentersState => ({ cityMap: [], shoppingCenters: [], isLoaded: false }),
  getters: {
    // Compares strictly, so both ids must have the same type. Gives an empty list until shops are
    // loaded.
    currentCityShops: ({ shoppingCenters }: ShoppingCentersState, { getters }: Store) => {
      const { entity_id } = getters['geo/getCurrentCity']
      return shoppingCenters.filter(({ city_id }) => city_id === entity_id)
    },
  },
  mutations: {
    'shopping-centers/LOAD_CENTERS'(state: ShoppingCentersState, { cityMap, shoppingCenters }: ShopList) {
      // Copies just these two fields; isLoaded has its own mutation.
      Object.assign(state, { cityMap, shoppingCenters })
    },
    'shopping-centers/CHANGE_IS_LOADED': setterOf<ShoppingCentersState>()('isLoaded'),
  },
  actions: () => import('./shoppingCenters.actions'),
}

declare module '@/data/store' {
  interface Modules {
    shoppingCenters: typeof shoppingCenters
  }
}
