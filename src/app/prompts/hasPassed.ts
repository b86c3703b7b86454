import { keyValueStorage } from '@/data/storage/keyValueStorage'

/** Whether this many seconds have gone since the time kept under the key. Zero seconds never pass. */
export function hasPassed(key: string, seconds: number) {
  const since = Number(keyValueStorage.getItem(key))
  return !since || (seconds > 0 && Date.now() - since > seconds * 1000)
}
