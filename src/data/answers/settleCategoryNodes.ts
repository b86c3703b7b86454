/*
 * Settles a tree of categories by calling itself for the children of each node, until a node has
 * none. The function's type is written out because it refers to itself.
 */
import type { CategoryTreeNode } from '../records/category'
import { listWith, type SentList } from './listOf'
import { numberIfAny, numberOf } from './numberOf'
import { plainText } from './plainText'
import { settler } from './settler'
import { textIfAny } from './textOf'

const settleParents = listWith(settler<{ id: number }>({ id: numberOf }))

/** Categories as menus and navigation have them, with all that is below them. */
export const settleCategoryNodes: (sent: SentList<CategoryTreeNode>) => CategoryTreeNode[] = listWith(
  settler<CategoryTreeNode>({
    id: numberOf,
    name: plainText,
    level: numberOf,
    parent_id: numberIfAny,
    // Parents that were not sent stay missing instead of becoming an empty list.
    parents: sent => sent && settleParents(sent),
    // The arrow puts off reading `settleCategoryNodes` until a node is settled; named directly, it
    // would be read before it is assigned.
    children_data: sent => settleCategoryNodes(sent),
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
