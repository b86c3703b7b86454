/*
 * Keeps for each customer the list of products they viewed, as their client sends it, and returns
 * it on request. Both routes find the customer through customerOf and share one map held through
 * shop.keep.
 */
import type { ProductHistoryEntry } from '@/data/modules/product/product'
import type { Answers, Call } from '../answers'
import { customerOf } from '../customers/customerOf'

/** What customers looked at, by the customer's id. */
const newHistories = () => new Map<number, ProductHistoryEntry[]>()

export const productHistory: Answers = {
  'POST /api/ext/bx-product/save-history': (call: Call<{ token: string; list: ProductHistoryEntry[] }>) => {
    // The list replaces the stored one and is not merged with it, so the client has to send the
    // full history each time.
    call.shop.keep(newHistories).set(customerOf(call).id, call.body.list)
    return true
  },
  'POST /api/ext/bx-product/load-history': call => ({
    items: call.shop.keep(newHistories).get(customerOf(call).id) ?? [],
    isProductsHistoryReqEnabled: true,
    config_count: '20',
  }),
}
