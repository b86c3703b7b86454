import type { CartItemData } from '../records/cart'
import { listWith } from './listOf'
import { plainText } from './plainText'
import { settler } from './settler'

/** The shops and warehouses that have a thing. */
export const settleStocks = listWith(settler<CartItemData['available_stocks'][number]>({ frontend_title: plainText }))
