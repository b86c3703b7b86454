import type { Order, OrdersHistory } from '../../records/order'
import type { Store } from '../../store'

/**
 * The customer's newest orders, or the named ones, in two lists: the storefront leaves out channel 3, which may be the
 * phone app's, unless it is asked for that one alone.
 */
export async function loadOrderLists({ dispatch }: Store, ids: number[] = []): Promise<OrdersHistory[]> {
  const question = ids.length
    ? { query: { page: 1, pageSize: ids.length }, orderId: ids.join() }
    : { query: { page: 1 } }
  const lists = await Promise.all([
    dispatch('user/getOrdersHistory', question),
    dispatch('user/getOrdersHistory', { ...question, channelIdParam: 'channel_ids' }),
  ])
  return lists.map(list => {
    if (!list) throw new Error('Nobody is signed in')
    return list
  })
}

export const loadOrders = async (store: Store, ...ids: number[]): Promise<Order[]> =>
  (await loadOrderLists(store, ids)).flatMap(({ items }) => items)
