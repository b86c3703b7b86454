import { randomUUID } from 'node:crypto'
import type { OrderedItem, ShippingTimeChoice } from '@/data/records/checkout'
import type { OrderAddress } from '@/data/records/order'
import { type Call, Refusal } from '../answers'
import type { Delivery } from '../checkout/quotes'
import { customerOf } from '../customers/customerOf'
import type { Shop } from '../Shop'

export interface StoredOrder {
  id: number
  /** As customers read it. */
  number: string
  customerId: number
  /** The checkout's quote that it came from. */
  quoteId: number
  /** It is one of several from one checkout. */
  isSplit: boolean
  lines: OrderedItem[]
  shipping: number
  /** To pay, with the delivery. */
  total: number
  /** "rbs" is paid at the bank, "cashondelivery" on receipt. */
  method: string
  /** Names the bank's page: nobody can guess it. */
  paymentId: string
  delivery: Delivery
  /** Where it goes, and to whom. */
  address: OrderAddress
  slot?: ShippingTimeChoice
  placedAt: number
  paidAt?: number
  cancelledAt?: number
}

/** The newest last. */
const newOrders = (): StoredOrder[] => []
export const getOrders = (shop: Shop) => shop.keep(newOrders)

type NewOrder = Omit<StoredOrder, 'id' | 'number' | 'paymentId' | 'placedAt'>

export function addOrder(shop: Shop, data: NewOrder) {
  const id = shop.newId()
  const number = `VL${String(id).padStart(8, '0')}`
  const order: StoredOrder = { ...data, id, number, paymentId: randomUUID(), placedAt: shop.now() }
  getOrders(shop).push(order)
  return order
}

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

/** Where the customer's last order went. */
export const lastDelivery = (shop: Shop, customerId: number) =>
  getOrders(shop).findLast(order => order.customerId === customerId)?.delivery
