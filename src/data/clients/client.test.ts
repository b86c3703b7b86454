/*
 * Runs the real task clients over HTTP, each test once as a browser and once as the Android app,
 * and compares what arrives at the server and what the caller gets. A test starts the clients,
 * tells the sample shop how to fail, sends calls written as "GET /path" and then reads outcomes or
 * the shop's list of calls. The shop is shared, so it is reset before each test. The tests of a
 * bad line use a bare server in its place, which counts attempts and drops or holds connections.
 */
import { createServer } from 'node:http'
import type { AddressInfo } from 'node:net'
import { createTestStore } from '@tests/createTestStore'
import { afterAll, beforeAll, beforeEach, describe, expect, inject, onTestFinished, test, vi } from 'vitest'
import { createMemoryHistory, createRouter } from 'vue-router'
import { getApplication } from '@/core/application'
import { createBus } from '@/core/bus'
import { failureText } from '@/core/failureText'
import { geo } from '@/data/modules/geo'
import { http } from '@/native/http'
import { controls } from '../../../sample/controls'
import type { Fault } from '../../../sample/Shop'
import { logFailure } from '../log/logFailure'
import { basket } from '../modules/basket/basket'
import { user } from '../modules/user/user'
import { keyValueStorage } from '../storage/keyValueStorage'
import { getEsTaskClient, getTaskClient, type RequestOptions } from './client'
import { initTaskClients } from './initTaskClients'
import { isAnswerLost, isRefusal } from './isAnswerLost'

const storefront = `${inject('storefrontUrl')}/~clients`
const shop = controls(storefront)
// Tests pick calls out of the shop's list by position, so calls left by an earlier test would
// shift them.
beforeEach(() => shop.reset())

async function startClients(target: 'browser' | 'android', url = storefront) {
  // The store comes before initTaskClients, because the browser's search client reads the config
  // as it is constructed. With limit 3 a repeatable call goes out three times at most, the first
  // attempt included, and the delay of 1 keeps the pauses short.
  const store = createTestStore({
    isAndroidApp: target === 'android',
    isMobileApp: target === 'android',
    api: { url },
    baseUrl: url,
    retry: { limit: 3, delay: 1 },
  })
  const router = createRouter({ history: createMemoryHistory(), routes: [{ path: '/:page(.*)', component: {} }] })
  Object.assign(getApplication(), { router, bus: createBus() }, await initTaskClients())
  store.register('geo', geo)
  store.register('user', user)
  store.register('basket', basket)
  return { store, router }
}

/** Sends a call such as "GET /es/cities" through the client that it belongs to. */
function send(call: string, options?: RequestOptions) {
  const [method, path] = call.split(' ')
  const isSearch = /^\/(es|elastic)\//.test(path)
  // Settled before a client is chosen, since the search index's client has no delete.
  if (method === 'DELETE') return getTaskClient().delete(path, options)
  const client = isSearch ? getEsTaskClient() : getTaskClient()
  return method === 'GET' ? client.get(path, options) : client.post(path, {}, options)
}
/**
 * Makes a rejection a plain value, so that one toEqual covers both endings and a call that
 * succeeds against expectation can't pass unnoticed.
 */
const outcomeOf = (answer: Promise<unknown>) =>
  answer.then(
    result => ({ result }),
    failure => ({ failure }),
  )

describe.for(['browser', 'android'] as const)('%s', target => {
  const isPhone = target === 'android'

  test('the storefront learns who calls, the search index only from which city', async () => {
    const { store, router } = await startClients(target)
    await shop.addFault({ path: '/api', do: 'fail', status: 200, body: { result: [] } })
    // Sent before anything is known of the customer, so {{token}} becomes an empty text and no
    // identity header may appear.
    await send('GET /api/user/me?token={{token}}')

    store.commit('user/SET_USER_TOKEN', 'secret')
    store.commit('user/SET_WEB_PUSH_DATA', { token: 'push', id: 9 })
    // The stored value is JSON, hence the quotes inside the quotes; the header carries cart-7
    // without them.
    localStorage.setItem('shop/carts/current-cart-token', '"cart-7"')
    // The stub calls back at once, so the phone's client has the id within the same readGaClientId
    // call. The browser has to cut 11.22 out of the longer cookie value.
    if (isPhone) vi.stubGlobal('ga', (callback: (tracker: object) => void) => callback({ get: () => '11.22' }))
    else keyValueStorage.setItem('_ga', 'GA1.2.11.22')
    onTestFinished(() => keyValueStorage.removeItem('_ga'))
    await store.dispatch('geo/updateCurrentCity', { ...store.state.geo.currentCity, entity_id: 42 })
    await router.push('/catalog?debugModeId=abc')
    // Only the first {{token}} is replaced; the second arrives as it was written. The path already
    // has a question mark, so page=2 is joined with an ampersand.
    await send('GET /api/user/me?token={{token}}&again={{token}}', { params: { page: 2 } })
    // A caller's own headers are spread last, so city 5 wins over the current city 42.
    await send('GET /api/user/me', { headers: { 'X-City-Id': 5 } })
    await send('GET /es/cities')

    // Each call was awaited before the next, so the list has them in the order of sending.
    const [guest, customer, elsewhere, search] = await shop.getCalls()
    const identity = {
      authorization: 'Bearer secret',
      'x-cart-id': 'cart-7',
      'x-device-id': '9',
      'x-debug-mode-id': 'abc',
      'x-ga-cid': '11.22',
    }
    expect(guest).toMatchObject({ query: { token: '' }, headers: { 'x-city-id': '1' } })
    expect(customer.query).toEqual({ token: 'secret', again: '{{token}}', page: '2' })
    expect(customer.headers).toMatchObject({ ...identity, 'x-city-id': '42' })
    expect(elsewhere.headers).toMatchObject({ ...identity, 'x-city-id': '5' })
    expect(search.headers).toMatchObject({ 'x-city-id': '42' })
    for (const name of Object.keys(identity)) {
      expect(guest.headers).not.toHaveProperty(name)
      expect(search.headers).not.toHaveProperty(name)
    }
    expect(search.path).toBe(isPhone ? '/mobile-es/cities' : '/es/cities')
    expect(customer.headers['x-mobile-app-version']).toBe(isPhone ? '1.42.0' : undefined)
    expect(search.headers['x-app-version']).toBe(isPhone ? 'android-2.0.0' : undefined)
  })

  test('what a header can’t hold is left out, and strangers never learn who calls', async () => {
    const { store, router } = await startClients(target)
    const { token } = await shop.signIn()
    store.commit('user/SET_USER_TOKEN', token)
    // A Cyrillic letter can't stand in a header value, and fetch would throw on it. The call must
    // still go out, without that header.
    await router.push('/catalog?debugModeId=й')
    await send('GET /api/user/me')
    expect((await shop.getCalls())[0]!.headers).not.toHaveProperty('x-debug-mode-id')

    Object.assign(store.state.config, { api: { url: 'https://shop.example' }, baseUrl: 'https://shop.example' })
    await outcomeOf(getTaskClient().get(`${storefront}/api/user/me?token={{token}}`))
    const [, foreign] = await shop.getCalls()
    // The whole call is searched as text, so the token can't hide in the query, the headers or the
    // body.
    expect(JSON.stringify(foreign)).not.toContain(token)
  })

  const noResult = { failure: 'Response result is undefined' }
  // A row without a fifth item expects the same on both targets. They differ because the browser
  // takes code and resultCode from the body, while the phone puts the HTTP status in code: status
  // 200 with code X gives X in one and 200 in the other. When the body has no usable text, the
  // browser falls back on "Request failed with status code 500" and the phone has an empty
  // message.
  test.for<[answer: string, status: number, body: unknown, browser: object, phone?: object]>([
    ['null', 200, { result: null }, { result: null }],
    ['an empty error', 200, { result: { error: '', id: 1 } }, { result: { error: '', id: 1 } }],
    ['status 201', 201, { result: 1 }, { result: 1 }, { failure: { code: 201, message: '1', status: 201 } }],
    ['no result', 200, { data: 1 }, noResult],
    ['a page in place of JSON', 200, '<html>', noResult],
    [
      'an error',
      200,
      { result: { error: 'Нет', resultCode: 7 }, code: 'X' },
      { failure: { code: 'X', message: 'Нет', resultCode: 7, status: 200 } },
      { failure: { code: 200, message: 'Нет', status: 200 } },
    ],
    [
      'an error with a message of its own',
      400,
      { result: { errorMessage: '&quot;A1&quot; занят', error: { message: 'Duplicate' } } },
      { failure: { message: '"A1" занят', status: 400 } },
      { failure: { code: 400, message: '"A1" занят', status: 400 } },
    ],
    [
      'an error without a text',
      500,
      { result: { error: { trace: [] } } },
      { failure: { message: 'Request failed with status code 500', status: 500 } },
      { failure: { code: 500, message: '', status: 500 } },
    ],
    [
      'no such path',
      404,
      'Not found',
      { failure: { code: 404, message: 'Missing API endpoint', status: 404 } },
      { failure: { code: 404, message: '', status: 404 } },
    ],
  ])('the storefront answers %s', async ([, status, body, browser, phone = browser]) => {
    await startClients(target)
    await shop.addFault({ path: '/api', do: 'fail', status, body })
    expect(await outcomeOf(send('GET /api/user/me'))).toEqual(isPhone ? phone : browser)
  })

  // The first row has the text of a broken connection inside a real answer, and it still counts as
  // a refusal: the text alone must not decide. Status 500 is neither refused nor lost.
  test.for<[fault: Omit<Fault, 'path'>, isRefused: boolean, isLost: boolean]>([
    [{ do: 'fail', status: 200, body: { result: { error: 'Network Error' } } }, true, false],
    [{ do: 'fail', status: 403 }, true, false],
    [{ do: 'fail', status: 500 }, false, false],
    [{ do: 'fail', status: 504 }, false, true],
    [{ do: 'rubbish' }, false, true],
    [{ do: 'lose' }, false, true],
  ])('only an answer refuses: after %o, refused %s, lost %s', async ([fault, isRefused, isLost]) => {
    await startClients(target)
    await shop.addFault({ path: '/api', ...fault })
    const { failure } = (await outcomeOf(send('POST /api/cart/reserve'))) as { failure: unknown }
    // Actions report a failure, and pass it on in an error of their own.
    for (const told of [failure, logFailure(logFailure(failure, ''), '')]) {
      // The second value has been through logFailure twice, as when one action calls another, and
      // must be judged like the first.
      expect([isRefusal(told), isAnswerLost(told)]).toEqual([isRefused, isLost])
    }
  })

  // Because readsError lets the call resolve, the storefront client never gets to its check for an
  // expired session, though the text here is one that would sign the customer out. The search
  // client sets the option by itself.
  test('an error is data for the search index and for a caller that reads it', async () => {
    await startClients(target)
    const result = { can_register: false, error: 'Ваша сессия устарела' }
    await shop.addFault({ path: '/', do: 'fail', status: 200, body: { result } })
    expect(await send('POST /api/user/check-phone', { readsError: true })).toEqual(result)
    expect(await send('GET /es/cities')).toEqual(result)
  })

  test('the search index fails', async () => {
    await startClients(target)
    await shop.addFault({ path: '/es', do: 'fail', status: 500, body: { result: { error: 'Сбой' } } })
    // Reading errors as data doesn't cover status 500. The browser's search client rejects with
    // the bare text, the phone's with the whole ApiError.
    expect(await outcomeOf(send('GET /es/cities'))).toEqual({
      failure: isPhone ? { code: 500, message: 'Сбой', status: 500 } : 'Сбой',
    })
  })

  test('an expired session signs out, a cart that is gone is forgotten', async () => {
    const { store } = await startClients(target)
    store.commit('user/SET_USER_TOKEN', 'old')
    localStorage.setItem('shop/carts/current-cart-token', '7')
    await shop.addFault({
      path: '/api/cart',
      do: 'fail',
      body: { result: { error: 'Нет такого объекта с quoteId = 7' } },
    })
    await shop.addFault({ path: '/api', do: 'fail', body: { result: { error: 'Ваша сессия устарела.' } } })
    await outcomeOf(send('GET /api/cart/totals'))
    expect(localStorage.getItem('shop/carts/current-cart-token')).toBeNull()
    await outcomeOf(send('GET /api/user/me'))
    // Polled, because the client starts the sign-out without waiting for it. The cart token above
    // is already gone when the call rejects.
    await expect.poll(() => store.state.user.token).toBe('')
  })

  describe('on a bad line', () => {
    let attempts = 0
    // Attempts are counted where they arrive, so repeats made inside either client show up. A slow
    // path gets no answer and keeps its connection open; other paths but the blocked one have
    // theirs cut.
    const line = createServer(({ url, socket }, answer) => {
      attempts += 1
      if (url?.includes('blocked')) answer.setHeader('server', 'Variti').end('{"result":{"error":"Кто вы?"}}')
      else if (!url?.includes('slow')) socket.destroy()
    })
    let url = ''
    beforeAll(async () => {
      // Port 0 lets the system choose a free port, so the address is known only after listening
      // has begun.
      await new Promise<void>(resolve => line.listen(0, '127.0.0.1', resolve))
      url = `http://127.0.0.1:${(line.address() as AddressInfo).port}`
    })
    afterAll(() => line.close())

    // The GETs that go out once are those that change something on the server. The option
    // isRepeatable overrides the client's own choice in both directions, and the search index
    // repeats even a POST.
    test.for<[call: string, times: number, options?: RequestOptions]>([
      ['GET /api/ext/bx-basket/items', 3],
      ['GET /api/ext/bx-basket/items', 1, { isRepeatable: false }],
      ['GET /api/cart/clear/7', 1],
      ['GET /api/ext/bx-user/deactivate/7', 1],
      ['GET /api/ext/bx-user/delete-user', 1],
      ['GET /api/ext/bx-user/email-confirmation/7/7', 1],
      ['GET /api/ext/bx-user/logout-all-devices', 1],
      ['GET /api/ext/bx-user/reorder/7?token={{token}}', 1],
      ['DELETE /api/ext/bx-basket/items/7', 1],
      ['POST /api/cart/add-item', 1],
      ['POST /api/ext/bx-addresses/nearest-city', 3, { isRepeatable: true }],
      ['GET /es/cities', 3],
      ['POST /es/configs', 3],
    ])('%s goes out %i times', async ([call, times, options]) => {
      await startClients(target, url)
      attempts = 0
      expect(await outcomeOf(send(call, options))).toHaveProperty('failure')
      expect(attempts).toBe(times)
    })

    // The body holds an error under status 200, which from the shop itself would be a refusal.
    // Here the shop never saw the call, so it must read as a network failure.
    test('nobody has refused what the bot protection has stopped', async () => {
      await startClients(target, url)
      const { failure } = (await outcomeOf(send('POST /api/blocked'))) as { failure: unknown }
      expect(failureText(failure)).toBe('Произошла сетевая ошибка')
      expect(isRefusal(failure)).toBe(false)
    })

    test('a call without an answer ends with its time-out and is not repeated', async () => {
      await startClients(target, url)
      attempts = 0
      const message = 'Извините, сервис временно недоступен'
      expect(await outcomeOf(send('GET /api/slow', { timeout: 500 }))).toEqual({ failure: { message } })
      expect(await outcomeOf(send('GET /es/slow', { timeout: 500 }))).toEqual({
        failure: isPhone ? { message } : message,
      })
      // One attempt for each of the two calls, although both are repeatable GETs: the time-out
      // spans all attempts, so none is left to start after it.
      expect(attempts).toBe(2)
    })
  })
})

test('whatever a phone says of a broken connection, reads are repeated and changes are not', async () => {
  await startClients('android')
  // The text is one that the client doesn't produce itself; callers must get "Network Error" in
  // its place.
  const request = vi.spyOn(http, 'request').mockRejectedValue(new Error('The network connection was lost.'))
  onTestFinished(() => request.mockRestore())
  for (const [call, times] of [
    ['GET /api/user/me', 3],
    ['POST /api/cart/add-item', 1],
  ] as const) {
    // Clears only the count between the two calls; the mocked rejection stays.
    request.mockClear()
    expect(await outcomeOf(send(call))).toEqual({ failure: { message: 'Network Error' } })
    expect(request).toHaveBeenCalledTimes(times)
  }
})
