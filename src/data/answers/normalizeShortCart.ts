import type { AddItemsReply } from '../records/cart'
import { listOf, listWith } from './listOf'
import { normalizer } from './normalizer'
import { numberOf } from './numberOf'

/** The cart in short. After products were added, it also names those that could not be. */
export const normalizeShortCart = normalizer<AddItemsReply>({
  items: listWith(normalizer<{ product_id: number }>({ product_id: numberOf })),
  qty: numberOf,
  failed_items: listOf,
})
