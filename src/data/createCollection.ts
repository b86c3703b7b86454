import { getStore } from '@/core/application'
import { CollectionCacheDriver } from './CollectionCacheDriver'
import { type CollectionDriver, localStorageDriver } from './localCollection'

const drivers: Record<string, CollectionDriver> = { LOCALSTORAGE: localStorageDriver }

/** A local collection of the shop, such as "user" or "checkout". Only for the client. */
export function createCollection(storeName: string) {
  const { config, storeView } = getStore().state
  const { defaultDrivers = {} } = config.localCollections
  const name = config.storeViews.commonCache || !storeView.storeCode ? 'shop' : `${storeView.storeCode}-shop`
  return new CollectionCacheDriver(drivers[defaultDrivers[storeName]] ?? localStorageDriver, { name, storeName })
}
