/*
 * Checks the counter's client from outside, by what it leaves on `window` and in the document: the
 * queued calls, the list of shop events and the classes on private fields. The tests share one
 * window, so its globals are reset before each of them.
 */
import { openApp } from '@tests/openApp'
import { beforeEach, expect, test, vi } from 'vitest'
import { yandexClient } from './yandexClient'

const trackers = { yandex: { script: '/metrica.js' } }
beforeEach(() => {
  // Pretends that the counter's script has loaded.
  document.head.append(Object.assign(document.createElement('script'), { id: 'yandex-metrica' }))
  // The client sets both only if they are unset, so values of an earlier test would otherwise
  // remain.
  Object.assign(window, { ym: undefined, dataLayerYa: undefined })
})

test('events wait for the counter; each order stands alone on its list', async () => {
  // As an Android app, the shop counts with `androidId`, and the check of the site's address
  // doesn't apply.
  const { store } = await openApp({ target: 'android' })
  Object.assign(store.state.config, { trackers, yandex: { ...store.state.config.yandex, androidId: 42 } })
  const preparedItems = [{ id: '1', name: 'Платье', price: 900, quantity: 1, brand: 'empty', coupon: 'DRESS10' }]
  const orders = ['10', '11'].map(increment_id => ({ increment_id, preparedItems }))
  await yandexClient().report('ecommerceCheckoutOrderPlaced', { orderListWithPreparedProducts: orders })

  // No real script replaces `ym` here, so its calls stay in the queue `a`.
  expect(window.ym!.a).toMatchObject([[42, 'init', { webvisor: true }]])
  const products = [{ id: '1', name: 'Платье', price: 900, quantity: 1, brand: 'empty', position: 1 }]
  const purchase = (id: string) => ({ ecommerce: { currencyCode: 'RUB', purchase: { actionField: { id }, products } } })
  // The null before each purchase clears the previous one, so that the second order isn't merged
  // with the first.
  expect(window.dataLayerYa).toEqual([{ ecommerce: null }, purchase('10'), { ecommerce: null }, purchase('11')])
})

// When switched off, the client stops before it creates the list, which stays undefined. On a test
// server the list is created and gets the one event, but `ym` is never set up, so nothing is
// counted.
test.for([
  ['is switched off', '0', '', undefined],
  ['runs on a test server', '1', 'https://shop.example', 1],
] as const)('nobody is counted where the shop %s', async ([, active, site, events]) => {
  vi.stubEnv('VITE_SITE_ORIGIN', site)
  const { store, storefront } = await openApp()
  await storefront.setConfig('vl2_tracking/yandex/active', active)
  Object.assign(store.state.config, { trackers: { yandex: { ...trackers.yandex, account: '42' } } })
  await yandexClient().report('ecommercePromoClick', { title: 'Пальто', id: 1, position: 2 })
  expect(window.ym).toBeUndefined()
  expect(window.dataLayerYa?.length).toBe(events)
  vi.unstubAllEnvs()
})

test('a recording of the session leaves out what is private, also after it was drawn anew', async () => {
  const { store } = await openApp({ target: 'ios' })
  Object.assign(store.state.config, { trackers, yandex: { ...store.state.config.yandex, iosId: 42 } })
  document.body.innerHTML = '<input data-private="true"><input>'
  await yandexClient().initialization()
  // Only the first field is marked as private; the second must stay without classes.
  const [card, name] = document.querySelectorAll('input')
  expect(card!.className).toContain('ym-disable-keys')
  expect(name!.className).toBe('')
  // Replaces the whole class attribute, as drawing anew does. The observer reacts a little later,
  // hence the polling.
  card!.className = 'invalid'
  await expect.poll(() => card!.className).toContain('ym-disable-keys')
})
