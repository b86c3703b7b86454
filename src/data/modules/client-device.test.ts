/*
 * Tests the width limits of the client-device flags and, while no width is known, the fallback to
 * the kind of device.
 */
import { createTestStore } from '@tests/createTestStore'
import { expect, test } from 'vitest'

const flags = ['isMobile', 'isDesktop', 'toMd', 'toLg', 'toTableGrid', 'isTabletPlus', 'isTableWidthOrMore'] as const

// At 768 the two limits differ: the device is a phone up to and including 768, while `isDesktop`
// already holds from 768 on.
test.for([
  [767, 'phone', ['isMobile', 'toMd', 'toLg', 'toTableGrid']],
  [768, 'phone', ['isDesktop', 'toMd', 'toLg', 'toTableGrid', 'isTabletPlus']],
  [1024, 'tablet', ['isDesktop', 'toLg', 'toTableGrid', 'isTabletPlus']],
  [1440, 'desktop', ['isDesktop', 'isTableWidthOrMore']],
] as const)('a window of %d px is a %s', async ([windowWidth, device, expected]) => {
  const { state, getters, dispatch } = createTestStore()
  await dispatch('client-device/resize', { windowWidth, windowHeight: 800 })
  expect(state['client-device'].currentDevice).toBe(device)
  // `filter` keeps the order of `flags`, so the expected lists have to follow it too.
  expect(flags.filter(flag => getters[`client-device/${flag}`])).toEqual(expected)
})

test.for([
  ['phone', ['isMobile']],
  ['bot', ['isDesktop']],
  ['tablet', []],
] as const)('until the width is known, a %s counts by its kind', async ([device, expected]) => {
  const { getters, dispatch } = createTestStore()
  await dispatch('client-device/setCurrentDevice', device)
  expect(flags.filter(flag => getters[`client-device/${flag}`])).toEqual(expected)
})
