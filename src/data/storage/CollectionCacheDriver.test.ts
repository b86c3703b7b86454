/*
 * Tests how `CollectionCacheDriver` copes with storage that is slow or full, and under which keys
 * `createCollection` stores entries. The drivers passed in wrap `localStorageDriver` and add a
 * delay or a quota error, so that values still end up in local storage, where the tests can look
 * at them. Fake timers make the delays pass at once, and a test has to advance the clock itself
 * before a delayed answer arrives.
 */
import { createTestStore } from '@tests/createTestStore'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { CollectionCacheDriver } from './CollectionCacheDriver'
import { createCollection } from './createCollection'
import { type CollectionDriver, localStorageDriver } from './localCollection'

/** Local storage that takes its time, with a note of what was asked of it. */
function slowStorage(delay: number) {
  const storage = { delay, reads: 0, opened: 0 }
  // The delay is looked up at each call, so a test can change it midway; calls already waiting
  // keep their old one.
  const wait = () => new Promise(resolve => setTimeout(resolve, storage.delay))
  const driver: CollectionDriver = config => {
    storage.opened++
    const collection = localStorageDriver(config)
    return {
      ...collection,
      async getItem(key) {
        // Counted before the wait, so a read that is given up on still counts.
        storage.reads++
        await wait()
        return collection.getItem(key)
      },
      async setItem(key, value) {
        await wait()
        return collection.setItem(key, value)
      },
    }
  }
  return { storage, collection: new CollectionCacheDriver(driver, { name: 'shop', storeName: 'user' }) }
}

beforeEach(() => {
  vi.useFakeTimers()
  vi.spyOn(console, 'error').mockImplementation(() => {})
  localStorage.setItem('shop/user/name', '"Anna"')
})
afterEach(() => {
  vi.useRealTimers()
})

test.for([
  [700, 'Anna'],
  [900, null],
] as const)('a read that takes %i ms gives %s, in 800 ms at most', async ([delay, value]) => {
  const { collection } = slowStorage(delay)
  const read = collection.getItem('name')
  // The clock stops at 800 ms, so without a limit in the driver the 900 ms read would never settle
  // here.
  await vi.advanceTimersByTimeAsync(800)
  await expect(read).resolves.toBe(value)
})

test('after two slow reads the storage is opened anew and left alone, until writes have opened it again', async () => {
  const { collection, storage } = slowStorage(5000)
  const reads = [collection.getItem('name'), collection.getItem('name')]
  await vi.advanceTimersByTimeAsync(800)
  await expect(Promise.all(reads)).resolves.toEqual([null, null])
  expect(storage).toMatchObject({ opened: 2, reads: 2 })

  // No time passes for this read, and the count stays at 2: it is answered with null without
  // asking the storage.
  await expect(collection.getItem('name')).resolves.toBeNull()
  expect(storage.reads).toBe(2)

  const write = collection.setItem('name', 'Vera')
  await vi.advanceTimersByTimeAsync(800)
  await expect(write).resolves.toBeNull()

  storage.delay = 0
  // Only 1600 ms have passed since the write of "Vera" began, and it needs 5000, so the storage
  // still holds "Anna".
  const read = collection.getItem('name')
  await vi.advanceTimersByTimeAsync(800)
  await expect(read).resolves.toBe('Anna')
})

test('a full storage refuses a value, then makes room and takes it', async () => {
  createTestStore({ localCollections: { keysForClear: ['elasticCache'] } })
  for (let index = 0; index < 12; index++) localStorage.setItem(`shop/elasticCache/${index}`, '1')
  const full: CollectionDriver = config => {
    const collection = localStorageDriver(config)
    return {
      ...collection,
      async setItem(key, value) {
        // Twelve cache entries and the name make 13, so the first write fails; with the cache
        // entries gone, one is left and the write fits.
        if (localStorage.length > 4) throw new DOMException('Full', 'QuotaExceededError')
        return collection.setItem(key, value)
      },
    }
  }
  const collection = new CollectionCacheDriver(full, { name: 'shop', storeName: 'user' })

  // The caller sees the rejection, yet the value is stored once the pending timers have run.
  await expect(collection.setItem('city', 7)).rejects.toThrow('Full')
  await vi.runAllTimersAsync()

  expect({ ...localStorage }).toEqual({ 'shop/user/name': '"Anna"', 'shop/user/city': '7' })
})

test.for([
  [true, 'shop/user/name'],
  [false, 'ru-shop/user/name'],
] as const)('with storage common to all store views: %s, an entry lies under "%s"', async ([commonCache, key]) => {
  const store = createTestStore({ storeViews: { commonCache } })
  store.state.storeView = { storeCode: 'ru', i18n: store.state.config.i18n }
  const collection = createCollection('user')

  await collection.setItem('name', { first: 'Vera' })
  expect(localStorage.getItem(key)).toBe('{"first":"Vera"}')

  const entries: unknown[] = []
  await collection.iterate((...entry) => entries.push(entry))
  // The callback gets value, key and a number from 1. "Anna" doesn't appear: she is either
  // overwritten under the same key or lies under the other prefix.
  expect(entries).toEqual([[{ first: 'Vera' }, 'name', 1]])
})
