/*
 * Turns the shop's events and placed orders into the plain records that RetailRocket's client
 * takes. One function picks the record's shape by the event's name, the other builds it from an
 * order. Neither reads the store: the caller passes the city, so the result depends on the
 * arguments alone. Undefined means that there is nothing to report, and callers have to allow for
 * it.
 */
import type { ConfigurableChild } from '@/data/records/product'
import type { RrocketEvent } from '../trackers'

/** The records that RetailRocket gets. */
export type RrocketRecord =
  | { event: 'groupView'; content: number[]; city: number }
  | { event: 'categoryView'; content: number | string }
  | { event: 'search'; content: string }
  | { event: 'addToBasket'; content: number | string; city: number }
  | { event: 'subscribe'; content: string; gender?: number | string; city: number }
  | { event: 'register'; content: string; name: string; lastname: string; city: number }
  | { event: 'orderPurchases'; transaction: string; items: RrocketOrderItem[]; email?: string; city: number }

interface RrocketOrderItem {
  id: number | string
  price: number
  qnt: number
}

/** An item of an order. Each kind of order has some of these fields. */
interface OrderItem {
  id: number
  product_id?: number | string
  product_options?: { attributes_info?: { child_product_id?: number | string }[] }
  row_total?: number
  special_price?: number | null
  price: number
  quantity?: number
  qty_ordered: number
}
export interface ReportedOrder {
  entity_id?: number
  increment_id: string
  payment_link?: string
  payment?: { method: string }
  items?: OrderItem[]
  shipping_address?: { email?: string }
}

/**
 * Each field takes the first value that isn't empty. Because of `||`, 0 and null are passed over
 * just like undefined: with no `row_total`, a `special_price` of null and a `price` of 500, the
 * price is 500. The `child_product_id` is read from the first entry of `attributes_info` only.
 */
const orderItem = (item: OrderItem): RrocketOrderItem => ({
  id: item.product_options?.attributes_info?.[0]?.child_product_id || item.product_id || item.id,
  price: item.row_total || item.special_price || item.price,
  qnt: item.quantity || item.qty_ordered,
})

export function describeRrocketEvent({ event, content }: RrocketEvent, city: number): RrocketRecord | undefined {
  switch (event) {
    case 'groupView': {
      // A product without this list gives an empty `content`. The default replaces undefined only,
      // so the list must not be null.
      const { configurable_children: sizes = [] } = content as { configurable_children?: ConfigurableChild[] }
      return { event, content: sizes.map(({ id }) => id), city }
    }
    case 'addToBasket':
      return { event, content: (content as { id: number }).id, city }
    case 'subscribe':
      return { event, content: content.email, gender: content.gender, city }
    case 'register':
      return { event, content: content.email, name: content.name, lastname: content.lastname, city }
    case 'categoryView':
      return { event, content }
    case 'search':
      return { event, content }
  }
}

/** Undefined for an order that has to be paid online, since it may never be paid. */
export function describeRrocketPurchase(order: ReportedOrder, city: number): RrocketRecord | undefined {
  const { entity_id, payment_link, payment, increment_id, items = [], shipping_address } = order
  // One of these is enough to leave the order out: an `entity_id` that is missing or 0, a payment
  // link, or this method of payment.
  if (!entity_id || payment_link || payment?.method === 'rbs') return
  return {
    event: 'orderPurchases',
    transaction: increment_id,
    items: items.map(orderItem),
    email: shipping_address?.email,
    city,
  }
}
