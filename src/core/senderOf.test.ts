/*
 * Checks that IPv4 addresses are told apart whole, and IPv6 ones by their first four groups.
 */
import { expect, test } from 'vitest'
import { senderOf } from './senderOf'

test.for([
  ['203.0.113.7', '203.0.113.8', false],
  ['::ffff:203.0.113.7', '::ffff:203.0.113.8', false],
  ['2001:db8:1:2:a::1', '2001:db8:1:2:3:4:5:6', true],
  ['2001:db8:1:2::1', '2001:db8:1:3::1', false],
  ['2001:db8::1', '2001:db8::2', true],
] as const)('%s and %s are one sender: %s', ([one, other, isSame]) => {
  expect(senderOf(one) === senderOf(other)).toBe(isSame)
})
