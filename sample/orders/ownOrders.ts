import { type Call, Refusal } from '../answers'
import { customerOf } from '../customers/customerOf'
import { getOrders } from './orders'

/** The caller's own, the newest first. */
export function ordersOf(call: Call) {
  const { id } = customerOf(call)
  return getOrders(call.shop)
    .filter(({ customerId }) => customerId === id)
    .reverse()
}

/** Nobody learns whether somebody else has such an order. */
export function orderOf(call: Call, id: number | string) {
  const order = ordersOf(call).find(order => order.id === Number(id))
  if (!order) throw new Refusal('Такого заказа нет', 404)
  return order
}
