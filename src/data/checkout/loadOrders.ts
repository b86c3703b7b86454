import type { Order } from '../records/order'
import type { Store } from '../store'

/**
 * The customer's newest orders, or the named ones. The storefront leaves out channel 3, which may be the phone app's,
 * unless it is asked for that one alone.
 */
export async function loadOrders({ dispatch }: Store, orderId?: number): Promise<Order[]> {
  const question = { query: { page: 1 }, ...(orderId && { orderId }) }
  const lists = await Promise.all([
    dispatch('user/getOrdersHistory', question),
    dispatch('user/getOrdersHistory', { ...question, channelIdParam: 'channel_ids' }),
  ])
  return lists.flatMap(list => {
    if (!list) throw new Error('Nobody is signed in')
    return list.items
  })
}
