/*
 * Checks which welcome slides each platform gets, and in which order.
 */
import { openApp } from '@tests/openApp'
import { expect, test } from 'vitest'

// SDK 32 and 33 lie on either side of the limit for the notification slide; a browser loads no
// slides at all.
test.for([
  ['ios', 0, ['geolocation', 'push-notifications', 'track-actions', 'close-guide']],
  ['android', 32, ['geolocation', 'close-guide']],
  ['android', 33, ['geolocation', 'push-notifications', 'close-guide']],
  ['browser', 0, []],
] as const)('what the welcome guide asks on %s %i', async ([target, sdk, types]) => {
  const { store } = await openApp({ target })
  await store.need('homepage')
  await store.dispatch('client-device/setCurrentSdkAndroid', sdk)
  expect(store.getters['homepage/getModalGuide'].map(({ permissionType }) => permissionType)).toEqual(types)
})
