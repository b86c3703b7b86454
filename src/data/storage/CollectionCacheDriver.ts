import { getStore, isServer } from '@/core/application'
import { deviceStorage } from '@/core/deviceStorage'
import { failureText } from '@/core/failureText'
import type { Collection, CollectionConfig, CollectionDriver } from './localCollection'

/** Milliseconds that a screen may wait for the storage. */
const timeout = 800
const maxErrors = 2

/** Guards a local collection: when the storage is slow or broken, the app goes on without it. */
export class CollectionCacheDriver {
  #collection: Collection
  #errorsCount = 0

  constructor(
    private open: CollectionDriver,
    private config: CollectionConfig,
  ) {
    this.#collection = open(config)
  }

  /** Null when there is no such value, when the storage is too slow, and after it was so twice. */
  async getItem<T>(key: string): Promise<T | null> {
    if (isServer || this.#errorsCount >= maxErrors) return null
    const start = Date.now()
    const read = this.#collection.getItem<T>(key).then(
      value => {
        const elapsed = Date.now() - start
        if (elapsed >= timeout) console.error('Cache promise resolved after [ms]', key, elapsed)
        return value
      },
      error => Promise.reject(failureText(error)),
    )
    return this.#orNull(read, key)
  }

  async setItem<T>(key: string, value: T): Promise<T | null> {
    if (isServer) return null
    const write = () => this.#collection.setItem(key, value)
    const written = write().catch(error => {
      console.error(error)
      if (error?.name === 'QuotaExceededError') this.clearCache().then(write).catch(console.error)
      throw error
    })
    return this.#orNull(written, key, () => {
      this.#errorsCount = 0
    })
  }

  removeItem = (key: string) => this.#collection.removeItem(key)
  keys = () => this.#collection.keys()
  key = async (index: number) => (await this.keys())[index] ?? null
  length = async () => (await this.keys()).length
  clear = () => this.#collection.clear()

  async iterate<T>(
    onEntry?: (value: T | null, key: string, iteration: number) => void,
    onEnd?: (error: unknown, result: null) => void,
  ): Promise<null> {
    const timer = setTimeout(() => this.#countError('Cache not responding. (iterate)'), timeout)
    try {
      const collection = this.#collection
      for (const [index, key] of (await collection.keys()).entries()) {
        onEntry?.(await collection.getItem<T>(key), key, index + 1)
      }
    } catch (error) {
      console.error(error)
      onEnd?.(error, null)
      throw error
    } finally {
      clearTimeout(timer)
    }
    onEnd?.(null, null)
    return null
  }

  recreateDb() {
    const { dbVersion } = this.#collection
    const config = dbVersion === undefined ? this.config : { ...this.config, version: dbVersion + 1 }
    this.#collection = this.open(config)
    console.error('DB recreated with', config)
  }

  /** Frees local storage of what the configuration calls dispensable: ten entries at once, the others one by one. */
  async clearCache() {
    if (isServer) return
    const { keysForClear = [] } = getStore().state.config.localCollections
    const keys = deviceStorage.keys().filter(key => keysForClear.some(part => key.includes(part)))
    for (const key of keys.slice(0, 10)) deviceStorage.removeItem(key)
    for (const key of keys.slice(10)) setTimeout(() => deviceStorage.removeItem(key))
  }

  /** Whichever comes first: the storage's answer, or null when the time is over. */
  #orNull<T>(answer: Promise<T>, key: string, afterRecreated?: () => void): Promise<T | null> {
    return new Promise((resolve, reject) => {
      const timer = setTimeout(() => {
        resolve(null)
        if (this.#countError(`Cache not responding for ${key}.`)) afterRecreated?.()
      }, timeout)
      answer.finally(() => clearTimeout(timer)).then(resolve, reject)
    })
  }

  /** True if these were too many, so that the collection was opened anew. */
  #countError(message: string) {
    this.#errorsCount++
    console.error(message, { tag: 'cache', timeout, errorsCount: this.#errorsCount })
    if (this.#errorsCount < maxErrors) return false
    this.recreateDb()
    return true
  }
}
