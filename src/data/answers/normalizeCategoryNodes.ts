/*
 * Normalizes a tree of categories by calling itself for the children of each node, so all levels
 * get the same numeric ids and plain names. A node without children gets an empty list, which ends
 * the descent.
 */
import type { CategoryTreeNode } from '../records/category'
import { listWith, type SentList } from './listOf'
import { normalizer } from './normalizer'
import { numberIfAny, numberOf } from './numberOf'
import { plainText } from './plainText'
import { textIfAny } from './textOf'

const normalizeParents = listWith(normalizer<{ id: number }>({ id: numberOf }))

/** Categories as menus and navigation have them, with all that is below them. */
export const normalizeCategoryNodes: (sent: SentList<CategoryTreeNode>) => CategoryTreeNode[] = listWith(
  normalizer<CategoryTreeNode>({
    id: numberOf,
    name: plainText,
    level: numberOf,
    parent_id: numberIfAny,
    parents: sent => sent && normalizeParents(sent),
    // The arrow function is needed: the constant has no value yet while this object is built, and
    // naming it directly would throw.
    children_data: sent => normalizeCategoryNodes(sent),
    children_count: numberIfAny,
    product_count: numberIfAny,
    include_in_menu: numberIfAny,
    include_in_popup_menu: textIfAny,
    category_belongs_menu: textIfAny,
    menu_break: textIfAny,
    active_block: numberIfAny,
    sort_order: numberIfAny,
    position: numberIfAny,
  }),
)
