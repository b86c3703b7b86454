import type { AddItemsReply } from '../records/cart'
import { listOf, listWith } from './listOf'
import { numberOf } from './numberOf'
import { settler } from './settler'

/** The cart in short, and what an addition says besides. */
export const settleShortCart = settler<AddItemsReply>({
  items: listWith(settler<{ product_id: number }>({ product_id: numberOf })),
  qty: numberOf,
  failed_items: listOf,
})
