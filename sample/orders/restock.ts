/*
 * Returns the pieces of cancelled orders and completed returns to stock, judging both by the
 * shop's present time. Since those states can come about just by time passing, it looks through
 * the whole ledger at each call.
 */
import { sell } from '../cart/stock'
import type { Shop } from '../Shop'
import { linesOf } from './figures'
import { ledgerOf } from './ledger'
import { standOf } from './life'
import type { OrderedLine } from './orders'
import { returnStandOf } from './returns'

/** Puts back in stock what was cancelled or sent back since the last call. */
export function restock(shop: Shop) {
  const now = shop.now()
  const { orders, returns } = ledgerOf(shop)
  const putBack = (entry: { isRestocked?: boolean }, lines: OrderedLine[]) => {
    for (const { product_id, qty } of lines) sell(shop, product_id, -qty)
    // Without this mark the next call would add the same pieces again.
    entry.isRestocked = true
  }
  for (const order of orders) {
    if (!order.isRestocked && standOf(order, now).status === 'canceled') putBack(order, order.lines)
  }
  for (const entry of returns) {
    if (!entry.isRestocked && returnStandOf(entry, now).status === 'complete') putBack(entry, linesOf(entry))
  }
}
