import { loadOrder } from '@/data/modules/user/loadOrder'
import { isCancelled, isToPay, toPaidOrder } from '@/data/modules/vl-checkout/sentOrder'
import type { Store } from '@/data/store'

/**
 * The page for a customer who comes back without a result of the payment: the bank's page was left or closed. It depends
 * on the state of the orders.
 */
export async function findOrderPage(store: Store, ids: number[]): Promise<string> {
  if (ids.length !== 1) return '/checkout/payment'
  const order = await loadOrder(store, ids[0]!)
  if (!order) throw new Error('The storefront doesn’t find the order')
  // The result's page reads the order from the store, which may have been emptied since.
  if (store.state['vl-checkout']?.createdOrder.entity_id !== order.entity_id) {
    await store.dispatch('vl-checkout/setCreatedOrder', toPaidOrder(order))
  }
  if (isToPay(order)) return '/checkout/payment/error'
  return isCancelled(order) ? `/customer/order-view/order_id/${order.entity_id}` : '/checkout/payment/success'
}
