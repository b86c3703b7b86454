/*
 * Checks how a shop's stock sorts order lines into there, in part and missing. The table puts one
 * line of three pieces through the predicates; the last test follows priced lines into the two
 * lists.
 */
import { expect, test } from 'vitest'
import type { CartItemData } from '@/data/records/cart'
import {
  availableLines,
  checkHasExcludedProduct,
  isFullExcluded,
  isPartExcluded,
  missingLines,
} from './availabilityExclusion'

const line = { item_id: 1, qty: 3 }
const pieces = (qty_available: number) => [{ item_id: 1, qty_available }]

test.for([
  ['nothing is known', undefined, 'there'],
  ['the list is empty', [], 'there'],
  ['only other things are there', [{ item_id: 2, qty_available: 5 }], 'missing'],
  ['no piece is left', pieces(0), 'missing'],
  ['one piece of three', pieces(1), 'in part'],
  ['all three', pieces(3), 'there'],
] as const)('%s: %s is %s', ([, items, expected]) => {
  // `as const` makes the table's lists readonly, so a mutable copy is passed on; undefined stays
  // undefined.
  const list = items && [...items]
  const found = isFullExcluded(line, list) ? 'missing' : isPartExcluded(line, list) ? 'in part' : 'there'
  expect(found).toBe(expected)
  expect(checkHasExcludedProduct([line], list)).toBe(expected !== 'there')
})

test('a line that the shop has in part is there and missing, each with its pieces and their price', () => {
  const priced = (item_id: number, qty: number) =>
    ({
      item_id,
      qty,
      row_total_original: 5000 * qty,
      row_total_with_discount: 4000 * qty,
      row_correct_total: 4000 * qty,
    }) as CartItemData
  const lines = [priced(1, 3), priced(2, 3)]
  const items = [{ item_id: 1, qty_available: 2 }]
  expect(availableLines(lines, items)).toEqual([{ ...priced(1, 2), frontError: 'Доступно 2 из 3' }])
  expect(missingLines(lines, items)).toEqual([priced(1, 1), lines[1]])
  expect([availableLines(lines, []), missingLines(lines, [])]).toEqual([lines, []]) // nothing counts as missing
})
