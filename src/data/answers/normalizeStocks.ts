import type { CartItemData } from '../records/cart'
import { listWith } from './listOf'
import { normalizer } from './normalizer'
import { plainText } from './plainText'

/** The shops and warehouses that have a thing. */
export const normalizeStocks = listWith(
  normalizer<CartItemData['available_stocks'][number]>({ frontend_title: plainText }),
)
