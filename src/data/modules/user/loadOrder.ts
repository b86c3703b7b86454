import type { Order } from '../../records/order'
import type { Store } from '../../store'

/**
 * One of the customer's orders, loaded to where pages read it; nothing when there is none of that number. The storefront
 * tells of channel 3 only when it is asked for that one alone.
 */
export async function loadOrder({ dispatch }: Store, orderId: number | string): Promise<Order | undefined> {
  const question = { orderId, query: { page: 1, pageSize: 1 } }
  const isAsked = ({ entity_id }: Order) => entity_id === Number(orderId)
  const history = await dispatch('user/getOrdersHistory', question)
  const order = history?.items.find(isAsked)
  if (order || !history) return order
  const others = await dispatch('user/getOrdersHistory', { ...question, channelIdParam: 'channel_ids' })
  return others?.items.find(isAsked)
}
