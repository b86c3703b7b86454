/*
 * Checks that a tracker's client is chosen only after the settings have been loaded, and that
 * several callers share one choice. Each row changes the switch or the shop's own settings and
 * names the client that must result.
 */
import { openApp } from '@tests/openApp'
import { expect, test, vi } from 'vitest'
import { chooseClient, loadTrackingConfigs } from './trackingConfig'

const keys = { accountKey: 'vl2_tracking/gtm/account', activeKey: 'vl2_tracking/gtm/active' }

test.for([
  ['with account and switch', '1', true, 'working'],
  ['with a switch that is not exactly "1"', 'true', true, 'empty'],
  ['without settings of the shop', '1', false, 'empty'],
] as const)('a tracker %s has one client, which waits for the configuration', async ([, active, isSet, expected]) => {
  const { storefront, store } = await openApp()
  await storefront.setConfig(keys.activeKey, active)
  store.state.config.trackers = isSet ? { gtm: { script: '/gtm.js' } } : {}
  const load = vi.fn(async () => 'working')
  const getClient = chooseClient({ ...keys, tracker: 'gtm', load, empty: 'empty' })

  // Both calls are made before the settings are there, so they also show that `load` runs once,
  // not once for each caller.
  const clients = Promise.all([getClient(), getClient()])
  // Gives a choice that doesn't wait the time to call `load` too early.
  await new Promise(resolve => setTimeout(resolve, 50))
  expect(load).not.toHaveBeenCalled()
  await loadTrackingConfigs()
  expect(await clients).toEqual([expected, expected])
  expect(load.mock.calls).toHaveLength(expected === 'working' ? 1 : 0)
  // A shop without trackers sends no request for their settings.
  const questions = await storefront.getCalls('/es/configs')
  expect(questions.filter(({ body }) => (body as { path: string }).path === 'vl2_tracking')).toHaveLength(isSet ? 1 : 0)
})
