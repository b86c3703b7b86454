import { keyValueStorage } from '@/data/storage/keyValueStorage'

/** Whether so many seconds have passed since the time under this key. With 0 seconds, that never happens. */
export function hasPassed(key: string, seconds: number) {
  const since = Number(keyValueStorage.getItem(key))
  return !since || (seconds > 0 && Date.now() - since > seconds * 1000)
}
