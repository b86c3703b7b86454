/*
 * Sends entries through `logToElk` and checks the record and headers that the test storefront
 * received, so the whole way from entry to request is covered. A test opens an app as browser or
 * phone, since the configuration in its store decides the transport and a part of the record, then
 * reports and reads back with `readLog`. The storefront is shared, and is reset before each test
 * because `readLog` expects exactly one record.
 */
import { createTestStore } from '@tests/createTestStore'
import { beforeEach, expect, inject, onTestFinished, test, vi } from 'vitest'
import { setApplication } from '@/core/application'
import { controls } from '../../../sample/controls'
import { logToElk } from './logToElk'

const url = `${inject('storefrontUrl')}/~log`
const storefront = controls(url)
beforeEach(() => storefront.reset())

/**
 * Android needs both flags: `isMobileApp` picks the native transport and the phone's device info,
 * `isAndroidApp` the application type.
 */
const openApp = (target: 'browser' | 'android') =>
  createTestStore({
    isAndroidApp: target === 'android',
    isMobileApp: target === 'android',
    logger: { endpoint: `${url}/logger` },
  })

/**
 * `logToElk` gives its caller nothing to await, so this polls until the record is there, and only
 * then reads the call that brought it.
 */
async function readLog() {
  await expect.poll(storefront.getLogs).toHaveLength(1)
  const [call] = await storefront.getCalls()
  return { record: call.body as Record<string, unknown>, headers: call.headers }
}

test('an empty entry tells where it comes from', async () => {
  openApp('browser')
  logToElk({})
  const { record, headers } = await readLog()
  expect(record).toEqual({
    message: '',
    type: 'error',
    code: 0,
    method: '',
    url: '',
    body: { applicationType: 'web' },
    tags: null,
    deviceInfo: { platform: expect.any(String), manufacturer: expect.any(String), isVirtual: false },
    versionName: 'stable',
    isMobile: false,
    isServer: false,
    referrer: '',
  })
  expect(headers).not.toHaveProperty('x-app-version')
})

// The body's own `applicationType` gives way to the real one, because the sender writes its value
// after spreading the body, while `id` stays.
test('the phone app names its version and device', async () => {
  openApp('android')
  logToElk({ type: 'warn', body: { applicationType: 'other', id: 7 } })
  const { record, headers } = await readLog()
  expect(record).toMatchObject({
    type: 'warn',
    body: { applicationType: 'androidApp', id: 7 },
    mobileAppVersion: '1.42.0',
    deviceInfo: { platform: 'web', operatingSystem: expect.any(String) },
  })
  expect(headers).toMatchObject({ 'x-app-version': 'android-2.0.0' })
})

// "Network Error" turns the default type into "info". An address runs from a slash to the next
// space or quote and is cut at its "?", so the colon after "token=secret" goes too. "Где заказ?"
// has no slash and keeps its question mark.
test('a lost connection is no error, and what follows an address stays out', async () => {
  openApp('browser')
  logToElk({
    message: 'Ошибка при загрузке /api/user/me?token=secret: Network Error',
    url: 'https://shop.example/reset?hash=secret',
    body: { route: { fullPath: '/customer?confirmed=secret#top' }, question: 'Где заказ?' },
  })
  const { record } = await readLog()
  expect(record).toMatchObject({
    message: 'Ошибка при загрузке /api/user/me Network Error',
    type: 'info',
    url: 'https://shop.example/reset',
    body: { route: { fullPath: '/customer' }, question: 'Где заказ?' },
  })
})

// The second entry says so only in `body.error`, which has to be looked at before the record is
// turned into JSON: an `Error` becomes an empty object there.
test.for([
  { message: 'Ошибка при загрузке категории. Ошибка: CATEGORY query returned empty result' },
  { message: 'Ошибка при переходе на страницу', body: { error: new Error('PRODUCT query returned empty result') } },
  { message: 'Ошибка при переходе на CMS-page: Ошибка CMS page not found' },
])('an address that nobody knows is no error: %o', async entry => {
  openApp('browser')
  logToElk(entry)
  expect((await readLog()).record).toMatchObject({ type: 'info' })
})

test('a record that browsers refuse to send behind a closing page arrives all the same', async () => {
  openApp('browser')
  const { fetch } = globalThis
  // Stands in for the browsers' limit on `keepalive` requests. Others go to the real `fetch`,
  // taken before the spy was set, or the mock would call itself.
  const asBrowsers = vi.spyOn(globalThis, 'fetch').mockImplementation((url, call) => {
    const isRefused = call?.keepalive && String(call.body).length > 2 ** 16
    return isRefused ? Promise.reject(new TypeError('Failed to fetch')) : fetch(url, call)
  })
  onTestFinished(() => asBrowsers.mockRestore())
  // The product alone has 65,536 characters, so the whole record is surely over the limit and must
  // go without `keepalive`.
  logToElk({ body: { product: 'x'.repeat(2 ** 16) } })
  expect((await readLog()).record).toMatchObject({ body: { product: expect.any(String) } })
})

// There is no `expect` here: an exception thrown by either call fails the test, and Vitest reports
// a rejection that nobody handled. The circular body can't be turned into JSON, which fails inside
// the sender.
test('nothing that goes wrong here reaches the caller', async () => {
  const circle: Record<string, unknown> = {}
  circle.self = circle
  openApp('browser')
  logToElk({ body: circle })
  setApplication(undefined)
  logToElk({ message: 'before the start' })
})
