/*
 * Checks which page and which push id `readPushTap` gives for a tap: first a table of taps read as
 * on iOS, then one read as on Android.
 */
import { expect, test } from 'vitest'
import { readPushTap } from './readPushTap'

const buttons = [
  { uniqueKey: 'one', url: '/brands' },
  { uniqueKey: 'two', url: '' },
]
/**
 * Without `uniqueKey` it counts as the shop's own push. The two systems' fields differ, so a
 * mix-up shows: iOS must give `/brands` and `7`, Android `/catalog` and `8`.
 */
const chainPush = { aps: { category: '/brands' }, 'gcm.notification.id': '7', click_action: '/catalog', id: '8' }

test.for([
  ['tap', { uniqueKey: 'm', clickUrl: '/catalog', buttons }, { address: '/catalog' }],
  ['tap', { uniqueKey: 'm' }, { address: '/' }],
  ['one', { uniqueKey: 'm', buttons }, { address: '/brands' }],
  ['two', { uniqueKey: 'm', buttons }, { address: '/' }],
  ['three', { uniqueKey: 'm', buttons }, {}],
  ['three', { uniqueKey: 'm' }, {}],
  ['dismiss', { uniqueKey: 'm', clickUrl: '/catalog' }, {}],
  ['tap', undefined, {}],
  ['tap', chainPush, { address: '/brands', openedId: '7' }],
] as const)('"%s" on %o', ([actionId, data, result]) => {
  expect(readPushTap({ actionId, notification: { data } }, true)).toEqual(result)
})

test('Android names them otherwise', () => {
  const tap = { actionId: 'tap', notification: { data: chainPush } }
  expect(readPushTap(tap, false)).toEqual({ address: '/catalog', openedId: '8' })
})
