/*
 * Runs config loading and its getters against a test storefront that records requests and logs.
 * The cases cover sharing one request, the two shapes in which a key is held, taking over a state
 * that a server made, and failure. Each case opens its own app.
 */
import { openApp } from '@tests/openApp'
import { expect, test } from 'vitest'

test('all who ask for a key share one request', async () => {
  const { store, storefront } = await openApp()
  const ask = () => store.dispatch('configs/loadConfigs', { key: 'confirmEmail', size: 6 })
  // Several entries come back for this key, so the result is {} and the getter below reads them.
  expect(await Promise.all([ask(), ask()])).toEqual([{}, {}])
  await ask()
  expect(await storefront.getCalls('/es/configs')).toHaveLength(1)

  const read = store.getters['configs/getSeoConfigByCode']
  expect(read('confirmEmail', 'is_email_confirmation_active')).toBe('1')
  // No entry has scope 1, which gives an empty string.
  expect(read('confirmEmail', 'is_email_confirmation_active', 1)).toBe('')
})

test('a single entry is its value, and one that holds a record gives its values', async () => {
  const { store } = await openApp()
  const value = await store.dispatch('configs/loadConfigs', { key: 'availabilityBonuses' })
  expect(value).toEqual({ key: 'availabilityBonuses', value: '1' })
  await store.dispatch('configs/loadConfigs', { key: 'categoryBelongs' })

  const read = store.getters['configs/getConfigByCode']
  expect(read('categoryBelongs')).toContainEqual({ category_name: 'Обувь' })
  // This key was never loaded, which reads as an empty list.
  expect(read('subscriptionForm')).toEqual([])
})

test('what a server loaded is there; what it only asked for is asked again', async () => {
  const { store, storefront } = await openApp()
  await store.dispatch('configs/loadConfigs', { key: 'availabilityBonuses' })
  // A trip through JSON stands for the way of a state from server to browser.
  const { configs } = JSON.parse(JSON.stringify(store.state))
  // JSON turns a promise into {}, which must not pass for a request under way.
  configs.requestedByCode.reserveEventEnable = {}
  store.replaceState({ configs })

  expect(await store.dispatch('configs/loadConfigs', { key: 'availabilityBonuses' })).toMatchObject({ value: '1' })
  expect(await store.dispatch('configs/loadConfigs', { key: 'reserveEventEnable' })).toMatchObject({ value: '0' })
  expect(await storefront.getCalls('/es/configs')).toHaveLength(2)
})

test('a failure is reported and leaves the key empty', async () => {
  const { store, storefront } = await openApp({ faults: [{ path: '/es/configs', do: 'fail' }] })
  const ask = () => store.dispatch('configs/loadConfigs', { key: 'general' })
  expect([await ask(), await ask()]).toEqual([{}, {}])
  // The second call met the same failed promise: one request, yet two logs.
  expect(await storefront.getCalls('/es/configs')).toHaveLength(1)
  await expect.poll(storefront.getLogs).toHaveLength(2)
  expect((await storefront.getLogs())[0]).toMatchObject({ type: 'error', tags: ['loadConfigs', 'general'] })
})
