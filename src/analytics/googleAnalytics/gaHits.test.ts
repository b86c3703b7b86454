/*
 * Opens the app as on an Android phone and checks what becomes of page views reported before the
 * Google Analytics library is there. `openPhone` starts two views and returns the script element
 * while both still wait. Each test then fires `load` or `error` on it, and only after that awaits
 * `told`.
 */
import { openApp } from '@tests/openApp'
import { expect, onTestFinished, test, vi } from 'vitest'
import { receivers } from '../receivers'
import type { GaTracker } from './loadGoogleAnalytics'

async function openPhone() {
  const { store, storefront } = await openApp({ target: 'android' })
  // Has to be set before the views are sent: without this setting, `gaSendEvent` returns at once.
  store.state.config.trackers = { googleAnalytics: { script: 'https://count.example/ga.js', account: 'UA-1' } }
  onTestFinished(() => {
    delete window.ga
  })
  // Nothing really loads: the test decides how the script ends.
  const append = vi.spyOn(document.head, 'append').mockImplementation(() => {})
  // Not awaited, since both wait for a script that only the test can finish. Returned inside an
  // object, their promise doesn't hold up `openPhone` either.
  const told = [
    receivers.gaSendEvent!({ hitType: 'pageview', page: '/' }, 1_000, 'https://localhost/#/'),
    receivers.gaSendEvent!({ hitType: 'pageview', page: '/cart' }, 5_000, 'https://localhost/#/cart?id=7'),
  ]
  const [script] = await vi.waitUntil(() => append.mock.calls[0] as HTMLScriptElement[] | undefined)
  return { script: script!, told: Promise.all(told), storefront }
}

test('views that were there before the library are told with their own page and time', async () => {
  const { script, told, storefront } = await openPhone()
  const hits: Record<string, unknown>[] = []
  const tracker: GaTracker = { get: () => '', set: () => {}, send: hit => hits.push(hit) }
  // Has to exist before `load` is fired, as the library is looked up right afterwards. Text
  // commands such as 'create' are ignored, so only the two views reach `hits`.
  window.ga = command => typeof command === 'function' && command(tracker)
  script.dispatchEvent(new Event('load'))
  await told

  expect(hits).toMatchObject([
    { page: '/', dimension8: '/' },
    { page: '/cart', dimension8: '/cart' },
  ])
  // The format writes 4 ms as '.04', which `Date.parse` would read as 40 ms. A zero in front makes
  // it '.004'; three digits are left alone.
  const [first, second] = hits.map(({ dimension6 }) =>
    Date.parse(String(dimension6).replace(/\.(\d\d)([+-])/, '.0$1$2')),
  )
  expect(second! - first!).toBe(4_000)
  expect(await storefront.getLogs()).toEqual([])
})

test('a library that could not be loaded is logged', async () => {
  const { script, told, storefront } = await openPhone()
  script.dispatchEvent(new Event('error'))
  await told
  // One log for each waiting view, though the script was requested once.
  await expect.poll(storefront.getLogs).toHaveLength(2)
  expect((await storefront.getLogs())[0]!.message).toBe(
    'Отсутствует гугл аналитика : Была ошибка при загрузке скрипта гугл аналитики',
  )
})
