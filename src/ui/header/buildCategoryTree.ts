import type { MenuEntry } from './filteredCategory'

const markOf = ({ category_belongs_menu = '' }: MenuEntry) => Number.parseInt(category_belongs_menu, 10)
const byOrder = (a: MenuEntry, b: MenuEntry) =>
  (a.sort_order ?? 0) - (b.sort_order ?? 0) || (a.position ?? 0) - (b.position ?? 0)

/** Groups come first, in the configured order; then what belongs to none, as the editors have sorted it. */
function compare(a: MenuEntry, b: MenuEntry) {
  const [markA, markB] = [markOf(a), markOf(b)]
  if (markA === markB) return byOrder(a, b)
  if (markB === 0) return -1
  if (markA === 0) return 1
  return markA - markB || 0
}

/** Sorts every level. */
const sort = (entries: MenuEntry[]): MenuEntry[] =>
  entries.map(entry => ({ ...entry, children_data: sort(entry.children_data) })).sort(compare)

/** Puts the children of a top category into the groups that their marks name. */
function groupChildren(entry: MenuEntry, groupNames: string[]): MenuEntry {
  const { children_data: children, id, level } = entry
  const isMarked = ({ category_belongs_menu }: MenuEntry) => !!category_belongs_menu && category_belongs_menu !== '0'
  if (!groupNames.length || !children.some(isMarked)) return entry

  // One more group than there are names.
  const groups = [...groupNames, ''].slice(0, 3).map((name, index) => ({
    id: `${id}_belongs_${index}`,
    name,
    level,
    isConfig: true,
    children_data: children.filter(child => markOf(child) === index + 1),
  }))
  return {
    ...entry,
    children_data: [
      ...groups.filter(({ children_data }) => children_data.length),
      ...children.filter(({ category_belongs_menu }) => category_belongs_menu === '0'),
    ],
  }
}

/** The categories as the side menu shows them. Without names for groups, nothing is grouped. */
export function buildCategoryTree(categories: MenuEntry[], groupNames: string[]): MenuEntry[] {
  const visible = categories.filter(
    ({ product_count = 0, children_count = 0, virtual_rule_query, redirect_url }) =>
      product_count > 0 || children_count > 0 || virtual_rule_query || redirect_url,
  )
  return sort(visible.map(entry => groupChildren(entry, groupNames)))
}
