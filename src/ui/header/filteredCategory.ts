import type { CategoryTreeNode } from '@/data/records/category'

/** A category in a menu, or a group of them under the name that the configuration gives. */
export interface MenuEntry extends Omit<CategoryTreeNode, 'id' | 'children_data'> {
  id: number | string
  children_data: MenuEntry[]
  isConfig?: boolean
}

/** What a menu shows below an entry. */
export const filteredCategory = ({ children_data }: Pick<MenuEntry, 'children_data'>): MenuEntry[] =>
  children_data.filter(child => child.include_in_popup_menu === '1' || child.isConfig)
