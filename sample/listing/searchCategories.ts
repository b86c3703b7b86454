/*
 * Builds the category tree for a set of found products by counting products per category and
 * walking down from the main categories. Each kept node comes from `toNode`, with its count and
 * children replaced by those of this set.
 */
import type { CategoryTreeNode } from '@/data/records/category'
import { type Category, mainCategories } from '../assortment/categories'
import type { StockedProduct } from '../assortment/products'
import { toNode } from './navigation'

/** The categories that hold these products, as a tree. */
export function searchCategories(products: StockedProduct[]): CategoryTreeNode[] {
  // A product in two categories adds one to both.
  const counts = new Map<number, number>()
  for (const { id } of products.flatMap(({ categories }) => categories)) counts.set(id, (counts.get(id) ?? 0) + 1)
  // A category that no product names is dropped with everything below it. Positions are numbered
  // after the filter, so they have no gaps.
  const keep = (categories: Category[]): CategoryTreeNode[] =>
    categories
      .filter(({ id }) => counts.has(id))
      .map((category, position) => ({
        ...toNode(category, position),
        product_count: counts.get(category.id),
        children_data: keep(category.children),
      }))
  return keep(mainCategories)
}

/**
 * Each node comes right before its descendants.
 */
export const flatten = (nodes: CategoryTreeNode[]): CategoryTreeNode[] =>
  nodes.flatMap(node => [node, ...flatten(node.children_data ?? [])])
