/*
 * Checks the memory cache behind `getEsTaskClient` by counting the calls that reach a sample
 * storefront. Each test starts a store, asks through the client and compares the count with the
 * number of answers that memory couldn't give. The clock is faked and the measuring worker's
 * script runs inside the test, so ages and limits can be stepped through exactly.
 */
import { readFileSync } from 'node:fs'
import { createTestStore } from '@tests/createTestStore'
import { afterEach, beforeEach, expect, inject, test, vi } from 'vitest'
import { geo } from '@/data/modules/geo'
import { controls } from '../../../sample/controls'
import { getEsTaskClient, type RequestOptions } from './client'

/** Runs the real script; a made-up page has no workers. */
class PageWorker {
  onmessage?: (event: { data: unknown }) => void
  onerror?: () => void
  postMessage: (value: unknown) => void

  constructor(address: string) {
    // The script assigns to a global `onmessage`. Wrapped in a function that declares this name,
    // it leaves the handler to be returned, and `postMessage` comes in as a parameter.
    const run = new Function(
      'postMessage',
      `let onmessage\n${readFileSync(`public${address}`, 'utf8')}\nreturn onmessage`,
    )
    const answer = run((data: unknown) => this.onmessage?.({ data }))
    // A real worker gets a copy of each message; `structuredClone` does the same here and throws
    // on values that can't be sent.
    this.postMessage = value => answer({ data: structuredClone(value) })
  }
}

const url = `${inject('storefrontUrl')}/~cache`
const shop = controls(url)
beforeEach(async () => {
  vi.stubGlobal('Worker', PageWorker)
  // Only the clock and timeouts are faked; the real requests to the sample storefront must still
  // be able to finish.
  vi.useFakeTimers({ toFake: ['Date', 'setTimeout', 'clearTimeout'] })
  await shop.reset()
})
afterEach(() => vi.useRealTimers())

function startCache({ maxMemoryLimitMb = 10 } = {}) {
  const store = createTestStore({ api: { url }, server: { elasticMemoryCacheQuotaMb: maxMemoryLimitMb } })
  store.register('geo', geo)
  return store
}
async function ask(options?: RequestOptions, path = '/es/cities') {
  const answer = await getEsTaskClient().get<{ title: string }[]>(path, options)
  // Lets dynamic imports that the call set off finish before the next question is asked.
  await vi.dynamicImportSettled()
  return answer
}
const countCalls = async () => (await shop.getCalls()).length

test('a repeated call is answered from memory for two minutes, with a copy for every reader', async () => {
  startCache()
  const first = await ask()
  const title = first[0].title
  first[0].title = 'changed by the first screen'
  const second = await ask()
  expect(second[0].title).toBe(title)
  second[0].title = 'changed by the second'
  expect((await ask())[0].title).toBe(title)
  expect(await countCalls()).toBe(1)

  // Exactly two minutes later the answer is already too old: the limit itself no longer counts as
  // fresh.
  vi.setSystemTime(Date.now() + 120_000)
  await ask()
  expect(await countCalls()).toBe(2)

  vi.setSystemTime(Date.now() - 3_600_000)
  await ask()
  expect(await countCalls(), 'the clock was set back').toBe(3)
})

test('a caller chooses how long its answer is good', async () => {
  startCache()
  // The first answer, good for 0 ms, doesn't serve the second call, but the second answer serves
  // the third: two calls in all.
  for (const memoryCacheTimeout of [0, 5000, 5000]) await ask({ memoryCacheTimeout })
  expect(await countCalls()).toBe(2)
  vi.setSystemTime(Date.now() + 5000)
  await ask({ memoryCacheTimeout: 5000 })
  expect(await countCalls()).toBe(3)
})

test('another city, body or query is another call', async () => {
  const store = startCache()
  await ask()
  await ask({ params: { device: 'phone' } })
  await store.dispatch('geo/updateCurrentCity', { ...store.state.geo.currentCity, entity_id: 2 })
  await ask()
  for (const size of [1, 2]) await getEsTaskClient().post('/es/configs', { path: 'vl2_tracking', size })
  // One plain call, one with a query, one for the other city and two with different bodies make
  // five.
  expect(await countCalls()).toBe(5)
})

test('a question that changes while it is answered is remembered as it was asked', async () => {
  startCache()
  const question = { path: 'vl2_tracking', size: 1 }
  const answer = getEsTaskClient().post('/es/configs', question)
  question.size = 2
  await answer
  await vi.dynamicImportSettled()
  // Size 1 now comes from memory and only size 2 is a new call. If the answer had been kept under
  // the changed question, size 1 would be asked again and size 2 would get the wrong answer.
  for (const size of [1, 2]) await getEsTaskClient().post('/es/configs', { ...question, size })
  expect((await shop.getCalls()).map(({ body }) => body)).toMatchObject([{ size: 1 }, { size: 2 }])
})

test.for([null, '', { error: 'Сбой' }])('%o is handed on and not served again', async result => {
  startCache()
  // The status is 200, so the call itself succeeds and only the content of `result` can keep the
  // answer out of memory.
  await shop.addFault({ path: '/es', do: 'fail', status: 200, body: { result } })
  expect([await ask(), await ask()]).toEqual([result, result])
  expect(await countCalls()).toBe(2)
})

test('past its limit the memory is emptied whole', async () => {
  const info = vi.spyOn(console, 'info').mockReturnValue()
  startCache({ maxMemoryLimitMb: 0.0001 })
  await ask()
  // After 14 seconds the answer is still served; one second more and the memory, being over its
  // tiny limit, is emptied. Both moments lie well within the two minutes, so age can't be the
  // cause.
  await vi.advanceTimersByTimeAsync(14_000)
  await ask()
  expect(await countCalls()).toBe(1)
  await vi.advanceTimersByTimeAsync(1000)
  await ask()
  expect(await countCalls()).toBe(2)
  expect(info).toHaveBeenCalledWith('Memory cache is more 0.0001 mb. Clear cache...', { tag: 'memory-cache' })
})

test('without a worker that measures it, nothing is kept', async () => {
  // Replaces the stub from `beforeEach`, so it must come before the cache is started.
  vi.stubGlobal('Worker', undefined)
  startCache()
  await ask()
  await ask()
  expect(await countCalls()).toBe(2)
})
