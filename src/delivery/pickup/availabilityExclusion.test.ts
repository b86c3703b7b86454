/*
 * Sorts one cart line of three pieces against several stock lists, and checks that the helpers
 * agree with the verdict.
 */
import { expect, test } from 'vitest'
import { availableLines, checkHasExcludedProduct, isFullExcluded, isPartExcluded } from './availabilityExclusion'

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
  const list = items && [...items]
  // Zero pieces is also fewer than three, so the full exclusion must be asked first, or
  // `pieces(0)` would read "in part".
  const found = isFullExcluded(line, list) ? 'missing' : isPartExcluded(line, list) ? 'in part' : 'there'
  expect(found).toBe(expected)
  expect(checkHasExcludedProduct([line], list)).toBe(expected !== 'there')
})

test('a line that the shop has in part says how much of it', () => {
  // Item 2 isn't in the stock list, so its line drops out.
  expect(availableLines([line, { item_id: 2, qty: 1 }], pieces(1))).toEqual([
    { ...line, frontError: 'Доступно 1 из 3' },
  ])
})
