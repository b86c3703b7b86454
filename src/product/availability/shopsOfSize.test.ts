/*
 * Checks both filters over the same three shops, writing each result as a string of shop codes so
 * that its order counts too.
 */
import { expect, test } from 'vitest'
import type { ShoppingCenter } from '@/data/records/shoppingCenter'
import { getShopsOfSize, searchShops } from './shopsOfSize'

const shops = [
  { source_code: 'a', name: 'ТЦ Галерея', station: 'Лиговский проспект', address: 'Лиговский, 30' },
  { source_code: 'b', name: 'ТЦ Невский', address: 'Невский проспект, 114' },
  { source_code: 'c', name: 'ТЦ Лето', station: 'Купчино', address: 'Пулковское шоссе, 25' },
] as ShoppingCenter[]
const codes = (found: ShoppingCenter[]) => found.map(({ source_code }) => source_code).join('')

test('a size is where the shops’ own stock has it', () => {
  const stock = [
    { channel_id: 9, sizes: [46, 48], source_code: ['c', 'warehouse'] },
    { channel_id: 9, sizes: [48], source_code: ['a', 'c'] },
    { channel_id: 1, sizes: [48], source_code: ['b'] },
  ]
  // For 48, channel 9 yields c, warehouse and a; the result keeps the shops' order, "ac", and b
  // drops out with channel 1.
  expect([46, 48, 50, undefined].map(size => codes(getShopsOfSize(shops, stock, size)))).toEqual(['c', 'ac', '', ''])
})

// Matches of the first word come first: "невский" finds b, then "лигов" adds a.
test.for([
  ['', 'abc'],
  ['  ', 'abc'],
  ['лето ', 'c'],
  ['невский  лигов', 'ba'],
  ['проспект', 'ab'],
  ['Киров', ''],
])('"%s" finds shops "%s"', ([text, found]) => expect(codes(searchShops(shops, text))).toBe(found))
