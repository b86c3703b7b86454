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
  const list = items && [...items]
  const found = isFullExcluded(line, list) ? 'missing' : isPartExcluded(line, list) ? 'in part' : 'there'
  expect(found).toBe(expected)
  expect(checkHasExcludedProduct([line], list)).toBe(expected !== 'there')
})

test('a line that the shop has in part is there and missing, each with its pieces and their price', () => {
  const line = { item_id: 1, qty: 3, row_total_original: 15_000, row_total_with_discount: 12_000 }
  const lines = [line, { ...line, item_id: 2 }] as CartItemData[]
  const items = [{ item_id: '1' as never, qty_available: 2 }] // the storefront may send its ids as texts
  expect(availableLines(lines, items)).toEqual([
    { item_id: 1, qty: 2, row_total_original: 10_000, row_total_with_discount: 8000, frontError: 'Доступно 2 из 3' },
  ])
  expect(missingLines(lines, items)).toEqual([
    { item_id: 1, qty: 1, row_total_original: 5000, row_total_with_discount: 4000 },
    lines[1],
  ])
  expect([availableLines(lines, []), missingLines(lines, [])]).toEqual([lines, []]) // nothing is known to be missing
})
