import type { ProductHistoryEntry } from '@/data/modules/product'
import type { Answers, Call } from '../answers'
import { newSessions } from './customers'

/** What customers looked at, by the customer's id. */
const newHistories = () => new Map<number | undefined, ProductHistoryEntry[]>()

const customerId = ({ shop, body }: Call<{ token: string }>) => shop.keep(newSessions).get(body.token)?.id

export const productHistory: Answers = {
  'POST /api/ext/bx-product/save-history': (call: Call<{ token: string; list: ProductHistoryEntry[] }>) => {
    call.shop.keep(newHistories).set(customerId(call), call.body.list)
    return true
  },
  'POST /api/ext/bx-product/load-history': (call: Call<{ token: string }>) => ({
    items: call.shop.keep(newHistories).get(customerId(call)) ?? [],
    isProductsHistoryReqEnabled: true,
    config_count: '20',
  }),
}
