/*
 * Checks the lookups in the category tree and the choice of the open menu group, on a small tree
 * built by hand. Ids double as names, and expected results are lists of ids.
 */
import { expect, test } from 'vitest'
import type { CategoryTreeNode } from '@/data/records/category'
import { getActiveGroup, getNodesAround, getPathTo } from './categoryNavigation'

const node = (
  id: number,
  level: number,
  parent_id?: number,
  ...children_data: CategoryTreeNode[]
): CategoryTreeNode => ({
  id,
  name: `${id}`,
  level,
  parent_id,
  children_data,
})
/**
 * 1 holds 11 and 12, and 12 holds 121. The parent of 1 and 2 is 0, which has no node: that is why
 * the childless 2 finds no neighbours below.
 */
const tree = [node(1, 3, 0, node(11, 4, 1), node(12, 4, 1, node(121, 5, 12))), node(2, 3, 0)]

test.for([
  ['no category', null, [1, 2]],
  ['an audience', { id: 7, level: 2 }, [1, 2]],
  ['one with others below it', { id: 1, level: 3 }, [11, 12]],
  ['the last of a branch', { id: 11, level: 4 }, [11, 12]],
  ['one whose parent is not in the tree', { id: 2, level: 3 }, []],
  ['one that is not in the tree', { id: 99, level: 3 }, []],
] as const)('a phone shows what is around %s', ([, active, ids]) => {
  expect(getNodesAround(tree, active).map(({ id }) => id)).toEqual(ids)
})

test('the way to a category, and the group that it opens', () => {
  expect(getPathTo(121, tree)).toEqual([1, 12, 121])
  expect(getPathTo(99, tree)).toEqual([])
  const parent = (id: number, category_belongs_menu: string) => ({ id, name: '', slug: '', category_belongs_menu })
  expect(getActiveGroup({ id: 1, level: 3, category_belongs_menu: '3' })).toBe(3)
  // At level 4 the group comes from the second parent, here `'2'`, and the category's own `'0'` is
  // ignored.
  expect(
    getActiveGroup({ id: 1, level: 4, category_belongs_menu: '0', parents: [parent(5, '0'), parent(6, '2')] }),
  ).toBe(2)
  expect(getActiveGroup(null)).toBe(0)
})
