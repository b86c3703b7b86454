import { loadOrders } from '@/data/checkout/loadOrders'
import { isPaidOnline } from '@/data/checkout/sentOrder'
import type { Store } from '@/data/store'

/**
 * Where a customer belongs who comes back without a result of the payment: the bank's page was left or closed, or this
 * cart has been ordered in another tab. The orders themselves say what has become of them.
 */
export async function findOrderPage(store: Store): Promise<string> {
  const ids = store.state['vl-checkout']?.chosenCart?.orders ?? []
  if (ids.length !== 1) return '/checkout/payment'
  const [order] = await loadOrders(store, ids[0]!.entity_id)
  if (!order) throw new Error('The storefront doesn’t find the order')
  return `/checkout/payment/${isPaidOnline(order) && !order.payment_status ? 'error' : 'success'}`
}
