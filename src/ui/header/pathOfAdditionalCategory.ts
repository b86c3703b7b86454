import type { MenuEntry } from './filteredCategory'

/** Where a category that stands below the menu's tree belongs in it, as the trackers are told. */
export function pathOfAdditionalCategory(entry: MenuEntry, tree: MenuEntry[]): MenuEntry[] {
  const { id, level, parent_id, parents } = entry
  const topId = (level === 4 && parents?.[0]?.id) || parent_id
  const top = tree.find(category => category.id === topId)
  if (!top) return [entry]
  const innerId = level === 4 ? parent_id : id
  const inner = top.children_data.find(({ children_data }) => children_data.some(child => child.id === innerId))
  return [top, ...(inner ? [inner] : []), ...(level < 3 ? [entry] : [])]
}
