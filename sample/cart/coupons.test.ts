/*
 * Checks that a coupon's discount, divided among the lines, adds up again in the totals, and that
 * unsuitable codes are refused.
 */
import { expect, test } from 'vitest'
import type { CartItemData } from '@/data/records/cart'
import { calculateTotals } from './calculateTotals'
import { withCoupon } from './coupons'

const lines = [3330, 4990, 7000].map(
  price =>
    ({
      row_total_original: price + 10,
      row_total_with_discount: price,
      discount_info: [{ title: 'Распродажа', amount: 10 }],
    }) as CartItemData,
)

// The lines cost 15320 together. Ten percent is 333 + 499 + 700 = 1532; the fixed sum is split
// into 217 + 326, and the last line takes the remaining 457.
test.for([
  ['dress10 ', 1532],
  ['MINUS1000', 1000],
] as const)('%s takes off %i roubles, line by line', ([code, off]) => {
  const reduced = withCoupon(lines, code)
  const { total_segments, discount_amount } = calculateTotals(reduced, { coupon: code, shipping: 199 })
  const values = total_segments.map(({ value }) => Number(value))
  const total = values.pop()
  expect(total).toBe(15_320 - off + 199)
  expect(values.reduce((sum, value) => sum + value, 0)).toBe(total)
  expect(discount_amount).toBe(-off)
})

test.for([
  ['MINUS1000', 'от 10'],
  ['SPRING', 'истёк'],
  ['<b>', 'промокода нет'],
  ['constructor', 'промокода нет'],
])('%s is refused', ([code, text]) => expect(() => withCoupon(lines.slice(0, 1), code)).toThrow(text))
