import { deviceStorage } from '@/core/deviceStorage'
import { safeJsonParse } from '@/core/safeJsonParse'

/** A named store of values in the browser. */
export interface Collection {
  getItem<T>(key: string): Promise<T | null>
  setItem<T>(key: string, value: T): Promise<T>
  removeItem(key: string): Promise<void>
  keys(): Promise<string[]>
  clear(): Promise<void>
  /** Version of the open database, where the driver has one. */
  readonly dbVersion?: number
}

export interface CollectionConfig {
  /** Of the database. */
  name: string
  /** Of the collection in it. */
  storeName: string
  version?: number
}

/** Opens a collection in one kind of storage. */
export type CollectionDriver = (config: CollectionConfig) => Collection

/** Entries lie in local storage as JSON, such as "shop/user/current-user": some are read there directly. */
export const localStorageDriver: CollectionDriver = ({ name, storeName }) => {
  const prefix = `${name}/${storeName}/`
  const keys = () => deviceStorage.keys().flatMap(key => (key.startsWith(prefix) ? [key.slice(prefix.length)] : []))
  return {
    getItem: async <T>(key: string) => safeJsonParse<T>(deviceStorage.getItem(prefix + key)),
    async setItem(key, value) {
      const text = JSON.stringify(value)
      try {
        localStorage.setItem(prefix + key, text)
      } catch (error) {
        // A full storage can be cleared by the caller. One that is closed to the page can't be opened.
        if ((error as Error).name === 'QuotaExceededError') throw error
        deviceStorage.setItem(prefix + key, text)
      }
      return value
    },
    removeItem: async key => deviceStorage.removeItem(prefix + key),
    keys: async () => keys(),
    async clear() {
      for (const key of keys()) deviceStorage.removeItem(prefix + key)
    },
  }
}
