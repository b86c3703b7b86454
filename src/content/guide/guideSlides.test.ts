/*
 * Checks which permission slides the guide has, and their order: Android asks about pushes from
 * SDK 33, iOS whatever the number.
 */
import { expect, test } from 'vitest'
import { getModalGuide } from './guideSlides'

test.for([
  ['ios', 0, ['geolocation', 'push-notifications', 'track-actions', 'close-guide']],
  ['android', 32, ['geolocation', 'close-guide']],
  ['android', 33, ['geolocation', 'push-notifications', 'close-guide']],
] as const)('%s %i', ([os, sdk, types]) => {
  expect(getModalGuide(os, sdk).map(({ permissionType }) => permissionType)).toEqual(types)
})
