import { type Call, Refusal } from '../answers'
import { customerOf } from '../customers/customerOf'
import { getOrders } from './orders'

/** The orders of the customer who calls, the newest first. */
export function ordersOf(call: Call) {
  const { id } = customerOf(call)
  return getOrders(call.shop)
    .filter(({ customerId }) => customerId === id)
    .reverse()
}

/** Orders of others are refused as if they didn't exist. */
export function orderOf(call: Call, id: number | string) {
  const order = ordersOf(call).find(order => order.id === Number(id))
  if (!order) throw new Refusal('Такого заказа нет', 404)
  return order
}
