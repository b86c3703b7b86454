/*
 * Checks how the five steps of the scale fill up, from the lowest level to the highest.
 */
import { expect, test } from 'vitest'
import { levelScale } from './levelScale'

const next = (remained_sum: number) => ({ percent_discount: 0, remained_sum })

// At 3 percent, 20 000 / 500 = 40 is missing, which leaves 60.
test.for([
  [0, next(5000), [0, 0, 0, 0, 0]],
  [3, next(20_000), [100, 60, 0, 0, 0]],
  [10, next(0), [100, 100, 100, 100, 100]],
  [10, null, [100, 100, 100, 100, 0]],
  [15, null, [100, 100, 100, 100, 100]],
] as const)('%i%% with %o missing', ([percent_discount, next_level, steps]) => {
  expect(levelScale({ current_level: { percent_discount }, next_level })).toEqual(steps)
})
