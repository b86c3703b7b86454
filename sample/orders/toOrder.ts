/*
 * Translates stored orders into the shapes that the API answers with: toCreatedOrder right after
 * checkout, toOrder for lists and pages, toHistory for a page with its sums. Nothing is changed
 * here. Status, labels and permissions come from stateOf at the shop's present time, so the same
 * order can read differently from one call to the next.
 */
import type { CreatedOrder } from '@/data/records/checkout'
import type { Order, OrderItem, OrderStatusHistoryEntry, OrdersHistory } from '@/data/records/order'
import type { Call } from '../answers'
import { countPieces, priceOfAll, sumOf } from '../cart/calculateTotals'
import { customerOrGuest } from '../customers/customerOf'
import { moscowTime } from '../moscowTime'
import type { Shop } from '../Shop'
import { checkpointsOf, type Step, statusLabels } from './life'
import type { StoredOrder } from './orders'
import { stateOf } from './stateOf'

/**
 * A method that is not listed gives undefined, so the order then has no payment description.
 */
const paymentTexts: Record<string, string> = { rbs: 'Картой на сайте', cashondelivery: 'При получении' }

/** The bank's page is on the site that the call came through, also for the phone app. */
export function paymentLink({ headers }: Call, { paymentId }: StoredOrder) {
  // Without a forwarded host the link is only a path, which a browser resolves against the site it
  // is on.
  const { 'x-forwarded-proto': protocol, 'x-forwarded-host': host } = headers
  return `${host ? `${protocol}://${host}` : ''}/media/bank/${paymentId}`
}

/** Trackers read an order's items under these names. */
const toOrderedItem = (line: StoredOrder['lines'][number]) => ({
  ...line,
  child_sku: line.product_options.simple_sku,
  qty_ordered: line.qty,
  price: line.price_per_unit,
  row_total: line.row_total_with_discount,
  product_options: {
    ...line.product_options,
    attributes_info: [{ label: 'Размер', option_text: line.size, child_product_id: line.product_id }],
  },
})

/** The answer when an order is placed. */
export const toCreatedOrder = (call: Call, order: StoredOrder): CreatedOrder => ({
  entity_id: order.id,
  increment_id: order.number,
  payment: { method: order.method },
  ...(order.method === 'rbs' && { payment_link: paymentLink(call, order) }),
  items: order.lines.map(toOrderedItem),
  shipping_address: { send_sms: order.hearsBySms, email: customerOrGuest(call)?.record.email },
  quote_id: order.quoteId,
  shipping_method: order.delivery.methodCode,
  total_item_count: order.lines.length,
  shipping_amount: order.shipping,
  grand_total: order.total,
  customer_delivery_date: order.slot?.delivery_date,
  customer_delivery_time: order.slot?.delivery_time_interval,
})

/** Delivery that costs something is one more item of the order. */
const deliveryLine = (price: number): OrderItem => ({
  product_id: 0,
  product_idfmc: '',
  name: 'Доставка',
  qty: 1,
  row_correct_total: price,
  amount: price,
  available_stocks: [],
  product_options: { simple_sku: '999111777' },
})

/**
 * The label comes from outside because it depends on returns, which the line itself doesn't know.
 * Both sums are for the whole line after discounts, not for one piece.
 */
const toItem = (line: StoredOrder['lines'][number], status_label: string): OrderItem => ({
  product_id: line.product_id,
  product_idfmc: line.idmfc,
  name: line.name,
  url_key: line.url_key,
  image: line.image,
  product_size_text: line.size,
  status_label,
  qty: line.qty,
  row_correct_total: line.row_total_with_discount,
  amount: line.row_total_with_discount,
  available_stocks: line.available_stocks,
  product_options: line.product_options,
})

/**
 * A stored channel wins; otherwise courier orders get 1 and pickup orders 2.
 */
export const channelOf = ({ channel, delivery }: StoredOrder) => channel ?? (delivery.kind === 'courier' ? 1 : 2)

function describeDelivery({ delivery: { kind, point } }: StoredOrder) {
  if (kind === 'courier') return { shipping_description: 'Доставка курьером' }
  // A missing point counts as a pickup point that is not the shop's own.
  const isOurs = point?.shipping_method === 'vlpickup_vlpickup'
  return {
    shipping_description: isOurs ? 'Самовывоз из магазина' : 'Самовывоз из пункта выдачи',
    shipping_source_name: point?.name,
  }
}

/**
 * The track number is derived, not stored: VL00000148 becomes TK00000148. It relies on the prefix
 * that orderNumber sets by default.
 */
const trackOf = ({ number }: StoredOrder) => ({
  track_number: number.replace('VL', 'TK'),
  external_tracking_url: `https://carrier.example/track/${number}`,
})

function toStep({ status, at }: Step): OrderStatusHistoryEntry {
  // "YYYY-MM-DD hh:mm:ss" is split at the space; the date is turned round to "DD.MM.YYYY" and the
  // time loses its seconds.
  const [date, time] = moscowTime(at).split(' ')
  return { status, label: statusLabels[status], date: date.split('-').reverse().join('.'), time: time.slice(0, 5) }
}

/** An order as lists and pages of orders show it. */
export function toOrder(shop: Shop, order: StoredOrder): Order {
  // Computed once, so that status, labels and permissions in one answer belong together.
  const state = stateOf(shop, order)
  // The lines alone, without delivery; order.total includes it.
  const goods = priceOfAll(order.lines)
  // The track is left out while checkpointsOf has nothing to report. Line labels are matched by
  // index, so stateOf must keep the sequence of order.lines. Delivery comes last, as an item
  // without a label, and is left out when it is free.
  return {
    entity_id: order.id,
    increment_id: order.number,
    created_at: moscowTime(order.placedAt),
    status: state.status,
    status_label: state.label,
    status_history: state.steps.map(toStep),
    channel_id: channelOf(order),
    ...describeDelivery(order),
    ...(checkpointsOf(order, shop.now()) && trackOf(order)),
    shipping_address: order.address,
    billing_address: order.address,
    customer_delivery_date: order.slot?.delivery_date,
    customer_delivery_time: order.slot?.delivery_time_interval,
    total_due: goods,
    grand_total: order.total,
    ...(state.isPaid && { payment_status: 'paid' }),
    payment_method: order.method,
    payment_description: paymentTexts[order.method],
    can_pay: state.canBePaid,
    order_cancel_request_is_available: state.canBeCancelled,
    allowed_to_return: state.canBeReturned,
    items: [
      ...order.lines.map((line, index) => toItem(line, state.lineLabels[index])),
      ...(order.shipping ? [deliveryLine(order.shipping)] : []),
    ],
  }
}

/** A page of orders, with what they cost together. */
export function toHistory(shop: Shop, orders: StoredOrder[], page: StoredOrder[]): OrdersHistory {
  // The sums cover only the page shown, while total_count counts all the orders passed in.
  const lines = page.flatMap(order => order.lines)
  const original = sumOf(lines.map(line => line.row_total_original))
  const shipping = sumOf(page.map(order => order.shipping))
  // This includes delivery, so the discount takes it off again. An original price of 10 000 with
  // 300 for delivery and 8300 to pay gives 8300 - 300 - 10 000 = -2000: discounts are negative.
  const total = sumOf(page.map(order => order.total))
  return {
    items: page.map(order => toOrder(shop, order)),
    total_count: orders.length,
    total_info: {
      special_price_total: total,
      original_price_total: original,
      discount_total: total - shipping - original,
      items_count: countPieces(lines),
      shipping_amount_total: shipping,
    },
  }
}
