/*
 * Turns short texts into the children of a category and compares each column as one line: its
 * title, then the names of its entries.
 */
import { expect, test } from 'vitest'
import { getMenuColumns } from './getMenuColumns'

/**
 * `include_in_popup_menu` has to be "1" here, or an entry with "+" would not count as having
 * something below it.
 */
const below = { id: 100, name: 'below', level: 4, include_in_popup_menu: '1', children_data: [] }
/** "name:mark", with "!" before a break, "+" behind what has something below it, "-" behind what menus leave out. */
const toEntry = (text: string, index: number) => {
  const [, menuBreak, name, mark, sign] = /^(!?)(\w+):(\d?)([+-]?)$/.exec(text)!
  return {
    id: index,
    name,
    level: 3,
    menu_break: menuBreak ? '1' : '0',
    category_belongs_menu: mark,
    include_in_menu: sign === '-' ? 0 : 1,
    sort_order: index,
    children_data: sign === '+' ? [below] : [],
  }
}
const groups = ['Одежда', 'Обувь', 'Аксессуары']

// In the fourth row "b" stands second and gets column 2, "d" stands fourth and falls beyond the
// three columns. "a" has nothing below it, so its mark 0 names no column and it is left out.
test.for([
  ['marks name columns, though they are texts', 'a:2 b:1 c:2 d:1-', groups, ['Одежда b', 'Обувь a c']],
  ['breaks begin columns; a fourth has no room', 'a:0 !b:0 c:0 !d:0 !e:0', groups, [' a', ' b c', ' d']],
  ['a break named "Designers" is none', 'a:0+ !Designers:0+ c:0', groups, [' a', ' Designers']],
  ['a heading stands in the column of its place', 'a:0 b:0+ c:1 d:0+', groups, ['Одежда c', ' b']],
  ['one name gives two columns', 'a:1 b:2 c:3', ['Одежда'], ['Одежда a', ' b']],
  ['without names nothing is lost', 'a:1 b:2 c:0 d:3', [], [' a b c d']],
] as const)('%s', ([_, children, names, expected]) => {
  const columns = getMenuColumns({ children_data: children.split(' ').map(toEntry) }, [...names])
  // A column without a title begins with a blank, as in " b c".
  expect(columns.map(({ title = '', entries }) => [title, ...entries.map(({ name }) => name)].join(' '))).toEqual(
    expected,
  )
})
