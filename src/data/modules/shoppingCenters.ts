import type { ShopCityIndexEntry, ShoppingCenter } from '../records/shoppingCenter'

interface ShoppingCentersState {
  cityMap: ShopCityIndexEntry[]
  shoppingCenters: ShoppingCenter[]
  isLoaded: boolean
}

export const shoppingCenters = {
  state: (): ShoppingCentersState => ({ cityMap: [], shoppingCenters: [], isLoaded: false }),
}

declare module '@/data/store' {
  interface Modules {
    shoppingCenters: typeof shoppingCenters
  }
}
