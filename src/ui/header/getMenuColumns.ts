import { filteredCategory, type MenuEntry } from './filteredCategory'

interface MenuColumn {
  /** The configured name of a group. */
  title?: string
  entries: MenuEntry[]
  /** It has no name: each entry with something below it is a heading. */
  isImitative: boolean
}

const isUnmarked = ({ category_belongs_menu }: MenuEntry) => category_belongs_menu === '0'

/**
 * The columns of the panel under a top category, three at most. A child stands in the column that its mark names. Those
 * marked "0" are spread over the columns by breaks between them, or, without breaks, as headings of what is below them.
 */
export function getMenuColumns(category: Pick<MenuEntry, 'children_data'>, groupNames: string[]): MenuColumn[] {
  const children = category.children_data
    .filter(child => child.include_in_menu === 1)
    .sort((a, b) => (a.sort_order ?? 0) - (b.sort_order ?? 0))
  const firstBreak = children.find(child => child.menu_break === '1')
  const hasBreaks = !!firstBreak && firstBreak.name !== 'Designers'
  if (!groupNames.length && !hasBreaks) return children.length ? [{ entries: children, isImitative: false }] : []

  let column = 1
  const placed = children.map((entry, index) => {
    const isSpread = isUnmarked(entry) && (hasBreaks || filteredCategory(entry).length > 0)
    if (!isSpread) return { entry, isSpread, column: Number(entry.category_belongs_menu) }
    if (hasBreaks && entry.menu_break === '1') column++
    return { entry, isSpread, column: hasBreaks ? column : index + 1 }
  })
  // One more column than there are names.
  const count = groupNames.length ? Math.min(groupNames.length + 1, 3) : 3
  return Array.from({ length: count }, (_, index) => {
    const own = placed.filter(({ column }) => column === index + 1)
    const isImitative = own.some(({ isSpread }) => isSpread)
    return { title: isImitative ? undefined : groupNames[index], entries: own.map(({ entry }) => entry), isImitative }
  }).filter(({ entries }) => entries.length)
}
