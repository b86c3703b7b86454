/*
 * Writes categories as short texts, builds the tree and prints it as text again, with children in
 * brackets.
 */
import { expect, test } from 'vitest'
import { buildCategoryTree } from './buildCategoryTree'
import type { MenuEntry } from './filteredCategory'

/** "name:mark" */
const toEntry = (text: string, index: number): MenuEntry => {
  const [name = '', mark] = text.split(':')
  // The order runs against the index, so a result in the order of the input would show that
  // nothing was sorted.
  return { id: index, name, level: 3, category_belongs_menu: mark, sort_order: 10 - index, children_data: [] }
}
const show = ({ name, children_data }: MenuEntry): string =>
  children_data.length ? `${name}(${children_data.map(show).join(' ')})` : name

// In the first row "c" has order 8 and "d" 7, hence "I(d c)"; "e" has neither a group nor the mark
// "0". In the second, "b" and "d" have no number to compare and keep their order.
test.for([
  [
    'groups, then what has none; who has no mark is left out',
    'a:0 b:2 c:1 d:1 e',
    ['I', 'II', 'III'],
    'I(d c) II(b) a',
  ],
  ['without any group all stay; those without a mark first', 'a:0 b c:0 d', ['I'], 'b d c a'],
  ['one name makes two groups', 'a:1 b:2 c:3', ['I'], 'I(a) (b)'],
  ['without names nothing is lost', 'a:0 b:2 c:1 d:3', [], 'c b d a'],
] as const)('%s', ([_, children, names, expected]) => {
  const top = { id: 100, name: 'Top', level: 2, children_count: 1, children_data: children.split(' ').map(toEntry) }
  // With no products, children, rule or redirect, this one has to vanish from the result.
  const empty = { id: 101, name: 'Empty', level: 2, product_count: 0, children_count: 0, children_data: [] }
  expect(buildCategoryTree([empty, top], [...names]).map(show)).toEqual([`Top(${expected})`])
})
