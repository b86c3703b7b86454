import { moscowTime } from '@/core/moscowTime'
import { shopTime } from '@/core/shopTime'
import type { CartItemData } from '../../records/cart'
import type { ChosenCart, CreatedOrder, OrderedItem } from '../../records/checkout'
import type { Order } from '../../records/order'
import { withPieces } from '../basket/withPieces'
import { orderedLines } from './orderedLines'
import { shipmentsOf } from './shipments'
import type { CheckoutState } from './vl-checkout.state'

/** What an order can be recognised by if its answer gets lost. */
export interface SentOrder {
  quoteId: number
  /** The customer's newest order before this one, 0 without any. Null if that couldn't be learnt. */
  newestOrderId: number | null
  /** Pieces by article: cart and order name sizes in their own ways. */
  goods: Record<string, number>
  /** When it was sent, by the storefront's clock. */
  time?: number
}

function countGoods(lines: { idmfc: string; qty: number }[]) {
  const goods: Record<string, number> = {}
  for (const { idmfc, qty } of lines) goods[idmfc] = (goods[idmfc] ?? 0) + qty
  return goods
}

/** The order that the checkout is about to become. */
export const describeOrder = (checkout: CheckoutState, { quote_id }: ChosenCart): SentOrder => ({
  quoteId: quote_id,
  newestOrderId: checkout.newestOrderId,
  goods: countGoods(orderedLines(checkout)),
  time: shopTime(),
})

/** After five minutes no storefront is still working on it: an order that isn't there by then was never made. */
export const isRecent = ({ time = 0 }: SentOrder) => shopTime() - time < 300_000
/** After a day, nobody waits for news of it. */
export const isOutdated = ({ time = 0 }: SentOrder) => shopTime() - time > 86_400_000

/**
 * Whether a checkout is the one that was sent. It may name different goods: after a reload, no shop has been chosen yet
 * that lacks some. Another checkout of the same goods counts while the order may still be on its way. Later, the
 * customer wants the goods once more.
 */
export const isSameOrder = (sent: SentOrder, checkout: SentOrder) =>
  sent.quoteId === checkout.quoteId ||
  (isRecent(sent) &&
    Object.keys(sent.goods).length === Object.keys(checkout.goods).length &&
    Object.entries(sent.goods).every(([idmfc, qty]) => checkout.goods[idmfc] === qty))

/** Without the number of the order before, the time decides; clocks are known to a minute. */
const isNewer = ({ entity_id, created_at }: Order, { newestOrderId, time = Number.NaN }: SentOrder) =>
  newestOrderId === null ? moscowTime(created_at) > time - 60_000 : entity_id > newestOrderId

/**
 * The orders that it has become: newer ones that together hold exactly its goods, since each shipment is an order. None
 * if there are no such orders.
 */
export function findOrdersOf(sent: SentOrder, orders: Order[], deliverySku: string): Order[] {
  const newer = orders
    .filter(order => isNewer(order, sent))
    .map(order => {
      const lines = order.items.filter(({ product_options }) => product_options.simple_sku !== deliverySku)
      const held = countGoods(lines.map(({ product_idfmc, qty }) => ({ idmfc: product_idfmc, qty })))
      return { order, held, pieces: Object.values(held).reduce((sum, qty) => sum + qty, 0) }
    })
    .sort((one, other) => other.pieces - one.pieces) // one order of all goes before parts of it
  const missing = { ...sent.goods }
  const found = newer.filter(({ held, pieces }) => {
    const isPart = pieces > 0 && Object.entries(held).every(([idmfc, qty]) => (missing[idmfc] ?? 0) >= qty)
    if (isPart) for (const idmfc in held) missing[idmfc]! -= held[idmfc]!
    return isPart
  })
  const isWhole = Object.values(missing).every(qty => qty === 0)
  return isWhole ? found.map(({ order }) => order).sort((one, other) => one.entity_id - other.entity_id) : []
}

export const isPaidOnline = ({ payment_method }: Pick<Order, 'payment_method'>) => payment_method.includes('rbs')
const isUnpaid = (order: Order) => isPaidOnline(order) && !order.payment_status
export const isToPay = (order: Order) => isUnpaid(order) && order.can_pay !== false
/** By the customer, or because it wasn't paid in time. */
export const isCancelled = (order: Order) => order.status.startsWith('canceled') || (isUnpaid(order) && !isToPay(order))

/** How the orders stand, as the customer reads it. */
export function standingOf(orders: Order[]) {
  const name = `Ваш заказ № ${orders.map(({ increment_id }) => increment_id).join(', ')}`
  if (orders.every(isCancelled)) return `${name} отменён`
  if (orders.some(isToPay)) return `${name} оформлен. Оплатить его можно в «Моих заказах»`
  return `${name} ${orders.every(({ payment_status }) => payment_status) ? 'оплачен' : 'оформлен'}`
}

/** An order from the customer's list, for the pages after a payment. */
export const toPaidOrder = (order: Order, payment_link?: string): CreatedOrder => ({
  entity_id: order.entity_id,
  increment_id: order.increment_id,
  payment: { method: isPaidOnline(order) ? 'rbs' : order.payment_method },
  ...(payment_link && { payment_link }),
  ...(order.payment_status && { payment_status: order.payment_status }),
  items: order.items,
  grand_total: order.grand_total,
  customer_delivery_date: order.customer_delivery_date,
  customer_delivery_time: order.customer_delivery_time,
})

const toOrderedItem = (line: CartItemData): OrderedItem => ({
  ...line,
  product_idfmc: line.idmfc,
  child_sku: line.sku,
  qty_ordered: line.qty,
  row_total: line.row_total_with_discount,
  product_options: {
    simple_sku: line.sku,
    attributes_info: [{ label: 'Размер', option_text: line.size, child_product_id: line.product_id }],
  },
})

/** The same in the form of a placement's answer: trackers read some fields that the shop itself doesn't need. */
export function toCreatedOrder(order: Order, cart: ChosenCart, payment_link?: string): CreatedOrder {
  const pieces = countGoods(order.items.map(({ product_idfmc, qty }) => ({ idmfc: product_idfmc, qty })))
  const isIn = ({ idmfc }: CartItemData) => idmfc in pieces
  // Two sizes of one article may lie in two shipments.
  const isInSize = ({ idmfc, size }: CartItemData) =>
    order.items.some(item => item.product_idfmc === idmfc && item.product_size_text === size)
  const shipments = shipmentsOf(cart)
  const shipment = [isInSize, isIn].map(is => shipments.find(({ items }) => items.some(is))).find(Boolean)
  const items = (shipment ?? cart).items.filter(isIn)
  return {
    ...toPaidOrder(order, payment_link),
    items: items.map(line => toOrderedItem(withPieces(line, Math.min(line.qty, pieces[line.idmfc]!)))),
    quote_id: shipment?.quote_id,
  }
}
