/*
 * Checks the comparison by number, not by text: 2.10.0 is newer than 2.9.0.
 */
import { expect, test } from 'vitest'
import { isNewerVersion } from './isNewerVersion'

// A missing part counts as 0, so 2.1 is older than 2.1.3. The `x` becomes NaN, which is greater
// than nothing.
test.for([
  ['3.0.0', '2.9.9', true],
  ['2.10.0', '2.9.0', true],
  ['2.1', '2.0.5', true],
  ['2.1', '2.1.3', false],
  ['2.1.3', '2.1.3', false],
  ['2.0.9', '2.1.0', false],
  ['2.x.9', '2.1.0', false],
  ['', '2.1.0', false],
  ['2.1.0', '', false],
] as const)('%s is newer than %s: %s', ([offered, installed, isNewer]) => {
  expect(isNewerVersion(offered, installed)).toBe(isNewer)
})
