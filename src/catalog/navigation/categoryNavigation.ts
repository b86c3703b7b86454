import type { CategoryData, CategoryTreeNode } from '@/data/records/category'

/** The category whose page this is; a search knows only its id. */
export type ActiveCategory = Pick<CategoryData, 'id'> & Partial<CategoryData>

const flatten = (nodes: CategoryTreeNode[]): CategoryTreeNode[] =>
  nodes.flatMap(node => [node, ...flatten(node.children_data)])

/** A phone's row: the active category's children, or its neighbours if it has none. */
export function getNodesAround(tree: CategoryTreeNode[], active: ActiveCategory | null): CategoryTreeNode[] {
  if (!active || active.level === 2) return tree
  const nodes = new Map(flatten(tree).map(node => [node.id, node]))
  const node = nodes.get(active.id)
  if (node?.children_data.length) return node.children_data
  return nodes.get(node?.parent_id ?? 0)?.children_data ?? []
}

/** Ids from the top level down to a category; empty when it is not in the tree. */
export function getPathTo(id: number, tree: CategoryTreeNode[]): number[] {
  for (const node of tree) {
    if (node.id === id) return [id]
    const path = getPathTo(id, node.children_data)
    if (path.length) return [node.id, ...path]
  }
  return []
}

/** Group numbers begin with 1. A category without one goes into the second group. */
export const getGroupOf = (node: CategoryTreeNode) => Number(node.category_belongs_menu) || 2

/** The group that is open on a category's page; 0 for none. */
export function getActiveGroup(active: ActiveCategory | null) {
  const holder = active?.level === 4 ? active.parents?.[1] : active
  return Number(holder?.category_belongs_menu) || 0
}
