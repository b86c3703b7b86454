import type { CategoryTreeNode } from '@/data/records/category'
import { brands } from '../assortment/brands'
import { type Category, mainCategories, pathOf } from '../assortment/categories'
import { findProducts } from '../assortment/findProducts'

const counts = new Map<number, number>()
/** The assortment never changes, so each category is counted once. */
function countProducts(id: number) {
  if (!counts.has(id)) counts.set(id, findProducts({ categoryIds: [id] }, 1).length)
  return counts.get(id)
}

/** A category as menus and lists of categories show it, with those below it. */
export function toNode(category: Category, position: number): CategoryTreeNode {
  const { id, name, slug, level, parent, group, rule } = category
  return {
    id,
    name,
    slug,
    url_key: slug.replace(/.*\//, ''),
    level,
    parent_id: parent?.id,
    parents: parent && pathOf(parent).map(({ id }) => ({ id })),
    children_data: category.children.map(toNode),
    children_count: category.children.length,
    product_count: countProducts(id),
    virtual_rule_query: rule,
    include_in_menu: 1,
    include_in_popup_menu: '1',
    category_belongs_menu: String(group),
    menu_break: '0',
    active_block: 0,
    sort_order: position,
    position,
    neighbors_mobile_image: `${id}.svg`,
    neighbors_desktop_image: `${id}-named.svg`, // on phones, the name is below it
  }
}

/**
 * The tree beside a category's listing: the categories of its audience ("Женщины"). For a category right below the
 * audience and without subcategories, phones get the audience itself, through which the app finds the siblings.
 */
export function navigationOf(category: Category, device: string) {
  const [audience] = pathOf(category)
  if (!audience.children.length) return mainCategories.map(toNode)
  const isBelow = category.parent === audience && !category.children.length
  return device === 'mobile' && isBelow ? [toNode(audience, 0)] : audience.children.map(toNode)
}

/** Includes the category itself, which its page marks as the chosen one. */
export const siblingsOf = (category: Category) => (category.parent?.children ?? []).map(toNode)

export const brandNavigation = (): CategoryTreeNode[] =>
  brands.map(({ value, name, url_key }) => ({
    id: Number(value),
    name,
    slug: url_key,
    url_key,
    level: 2,
    children_data: [],
  }))
