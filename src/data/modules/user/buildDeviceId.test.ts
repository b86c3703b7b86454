/*
 * Checks the text behind a device id by decoding it for four browser strings, with `navigator` and
 * `screen` stubbed and restored after each test.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { buildDeviceId } from './buildDeviceId'

afterEach(() => vi.unstubAllGlobals())

test.for([
  ['5.0 (Windows NT 10.0) Chrome/120 Safari/537 Edge/120', 1920, '7/notmobile/1920x1080/chrome/windows'],
  ['5.0 (iPad; CPU OS 17 like Mac OS X) Version/17 Mobile Safari/604', 0, '7/mobile/unknownwidthx1080/safari/ios'],
  ['5.0 (X11; CrOS x86_64) Chrome/120', 1366, '7/notmobile/1366x1080/chrome/chromeos'],
  ['5.0 (Nothing)', 800, '7/notmobile/800x1080/unknownbrawser/unknownos'],
] as const)('%s', ([appVersion, width, description]) => {
  vi.stubGlobal('navigator', { userAgent: `Mozilla/${appVersion}`, appVersion })
  // The iPad row's width of 0 is falsy, hence `unknownwidthx1080`.
  vi.stubGlobal('screen', { width, height: 1080 })
  expect(atob(buildDeviceId({ userId: 7 }))).toBe(description)
  expect(buildDeviceId({ userId: 7, uuid: 'phone' })).toBe(btoa('phone'))
})
