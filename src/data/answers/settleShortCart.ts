import type { AddItemsReply } from '../records/cart'
import { listOf, listWith } from './listOf'
import { numberOf } from './numberOf'
import { settler } from './settler'

/** The cart in short. After products were added, it also names those that could not be. */
export const settleShortCart = settler<AddItemsReply>({
  items: listWith(settler<{ product_id: number }>({ product_id: numberOf })),
  qty: numberOf,
  failed_items: listOf,
})
