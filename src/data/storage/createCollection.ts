import { getStore } from '@/core/application'
import type { Store } from '../store'
import { CollectionCacheDriver } from './CollectionCacheDriver'
import { type CollectionDriver, localStorageDriver } from './localCollection'

const drivers: Record<string, CollectionDriver> = { LOCALSTORAGE: localStorageDriver }

const collections = new WeakMap<Store, Map<string, CollectionCacheDriver>>()

/** A local collection of the shop, such as "user" or "checkout". Only for the client. */
export function createCollection(storeName: string) {
  const store = getStore()
  const { config, storeView } = store.state
  const { defaultDrivers = {} } = config.localCollections
  const name = config.storeViews.commonCache || !storeView.storeCode ? 'shop' : `${storeView.storeCode}-shop`
  // Each is made once: it counts how often the storage was too slow.
  const made = collections.get(store) ?? new Map<string, CollectionCacheDriver>()
  collections.set(store, made)
  const key = `${name}/${storeName}`
  const collection =
    made.get(key) ??
    new CollectionCacheDriver(drivers[defaultDrivers[storeName] ?? ''] ?? localStorageDriver, { name, storeName })
  made.set(key, collection)
  return collection
}
