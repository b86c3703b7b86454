import { sha3_224 } from '@noble/hashes/sha3.js'
import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils.js'
import type { Call } from './call'
import { MemoryStorage, type MemoryStorageOptions } from './MemoryStorage'

/** The search index's answers by their calls. The city is among a call's headers, so cities are cached apart. */
export class ElasticMemoryCache {
  private readonly storage: MemoryStorage

  constructor(options: MemoryStorageOptions) {
    this.storage = new MemoryStorage(options)
  }

  find<T>(call: Call, maxAge: number): T | undefined {
    const entry = this.storage.getItem(getKey(call))
    const age = entry ? Date.now() - entry.timestamp : Number.NaN
    // A negative age means that the clock was set back.
    return entry && age >= 0 && age < maxAge ? JSON.parse(entry.cacheData) : undefined
  }

  /** Takes the answer as JSON. */
  keep(call: Call, cacheData: string) {
    this.storage.setItem(getKey(call), { cacheData, timestamp: Date.now() })
  }
}

const getKey = ({ method, path, body, headers, params, timeout }: Call) =>
  bytesToHex(sha3_224(utf8ToBytes(JSON.stringify({ method, path, body, headers, params, timeout }))))
