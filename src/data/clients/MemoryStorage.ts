import { RoughSizeOfObjectWorker } from './RoughSizeOfObjectWorker'

export interface MemoryStorageOptions {
  maxMemoryLimitMb: number
  isMobileApp: boolean
}

interface CacheEntry {
  /** JSON, so that every reader gets a copy of its own: what one screen changes never shows in another. */
  cacheData: string
  /** When it was stored. */
  timestamp: number
}

const measuringInterval = 15_000

/** Entries in memory. All of them go when they have grown past the limit. */
export class MemoryStorage {
  isSupportedMemoryStorage: boolean
  private entries = new Map<string, CacheEntry>()
  private readonly worker = new RoughSizeOfObjectWorker()

  constructor({ maxMemoryLimitMb, isMobileApp }: MemoryStorageOptions) {
    this.isSupportedMemoryStorage = !isMobileApp && maxMemoryLimitMb > 0 && this.worker.checkSupportWorker()
    if (this.isSupportedMemoryStorage) setTimeout(() => this.holdLimit(maxMemoryLimitMb), measuringInterval)
  }

  getItem(key: string) {
    return this.entries.get(key)
  }

  setItem(key: string, entry: CacheEntry) {
    if (this.isSupportedMemoryStorage) this.entries.set(key, entry)
  }

  clearCache() {
    this.entries.clear()
  }

  private async holdLimit(limitMb: number) {
    try {
      const size = await this.worker.calculateSizeObject(this.entries)
      if (size > limitMb * 1048576) {
        console.info(`Memory cache is more ${limitMb} mb. Clear cache...`, { tag: 'memory-cache' })
        this.clearCache()
      }
      setTimeout(() => this.holdLimit(limitMb), measuringInterval)
    } catch {
      // What can't be measured can't be kept within its limit.
      this.isSupportedMemoryStorage = false
      this.clearCache()
    }
  }
}
