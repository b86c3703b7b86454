/*
 * Runs one real server for all tests and talks to it over HTTP. Each test that needs a shop picks
 * names of its own after "/~", and a shop is made at its first use, so calls, faults and logs of
 * one test don't reach another. `controls` steers a shop, while `ask` plays the page.
 */
import { afterAll, beforeAll, expect, test, vi } from 'vitest'
import { controls } from './controls'
import { startStorefront } from './startStorefront'

let storefront: Awaited<ReturnType<typeof startStorefront>>
beforeAll(async () => {
  storefront = await startStorefront()
})
afterAll(() => storefront.close())

/**
 * A body makes it a POST, otherwise it is a GET. Only `result` is returned, so a failure shows as
 * an object with `error`, not as a throw, unless the connection breaks.
 */
async function ask(shop: string, path: string, body?: object) {
  const request = body ? { method: 'POST', body: JSON.stringify(body) } : {}
  const answer = await fetch(`${storefront.url}/~${shop}${path}`, {
    headers: { 'content-type': 'application/json' },
    ...request,
  })
  return (await answer.json()).result
}

test('shops behind one address keep their calls and faults apart', async () => {
  const first = controls(`${storefront.url}/~first`)
  const second = controls(`${storefront.url}/~second`)
  await first.addFault({ path: '/es/cities', do: 'fail', status: 503, times: 1 })

  expect(await ask('second', '/es/cities')).toHaveLength(6)
  // The server rewrites "/mobile-es/" to "/es/" before it looks for a fault, so this call meets
  // the one set for "/es/cities" and uses up its single time. The record of calls keeps the path
  // as it was asked.
  expect(await ask('first', '/mobile-es/cities')).toHaveProperty('error')
  expect(await ask('first', '/es/cities?device=phone')).toHaveLength(6)
  expect(await first.getCalls()).toMatchObject([{ path: '/mobile-es/cities' }, { query: { device: 'phone' } }])
  // The controls' own calls aren't counted, so just the one question remains.
  expect(await second.getCalls()).toHaveLength(1)

  await first.reset()
  expect(await first.getCalls()).toEqual([])
})

test('a lost answer comes after the work', async () => {
  const shop = controls(`${storefront.url}/~lossy`)
  // Without a status, the fault cuts the connection when the answer is about to leave. The handler
  // has run by then, so `fetch` rejects although the message is logged.
  await shop.addFault({ path: '/logger', do: 'lose' })
  await expect(ask('lossy', '/logger', { message: 'written' })).rejects.toThrow()
  expect(await shop.getLogs()).toEqual([{ message: 'written' }])
})

test('an unknown call fails loudly and is remembered', async () => {
  // The server runs in this same process, so the spy sees its complaint and keeps it out of the
  // test's output.
  const complaint = vi.spyOn(console, 'error').mockReturnValue()
  expect(await ask('strict', '/api/nonsense', {})).toHaveProperty('error')
  expect(complaint).toHaveBeenCalled()
  expect(await controls(`${storefront.url}/~strict`).getUnknownCalls()).toEqual(['POST /api/nonsense'])
})

test('a video comes in the pieces that its player asks for', async () => {
  const film = `${storefront.url}/media/video/480/dress-slip-satin-plain-olive.mp4`
  const size = (await (await fetch(film)).arrayBuffer()).byteLength
  // Both ends are included, so 4-7 is four bytes. In an MP4 file they hold the type of the first
  // box, which follows its four-byte length.
  const piece = await fetch(film, { headers: { range: 'bytes=4-7' } })
  expect([piece.status, piece.headers.get('content-range')]).toEqual([206, `bytes 4-7/${size}`])
  expect(await piece.text()).toBe('ftyp')
})
