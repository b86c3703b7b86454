import type { CategoryData, CategoryTreeNode } from '@/data/records/category'

/** Whether the menu lists categories by groups, as it does for women's and men's goods. */
export const isTreeByBelongs = (category: CategoryData | null) =>
  /мужчины|женщины/i.test(category?.parents[0]?.name ?? '')

/** The last level of a category's tree: its siblings or its children. */
export function getLastLevelCategories(category: CategoryData | null, neighborsLastLevel: CategoryTreeNode[]) {
  if (!isTreeByBelongs(category)) return []
  if (category!.level === 4) return neighborsLastLevel
  return (category!.level === 3 && category!.children_data) || []
}

/** Where the cross beside the chosen category leads. */
export const getExitSlug = (category: CategoryData) => category.parents[1]?.slug ?? category.slug
