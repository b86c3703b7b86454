import type { CreatedOrder } from '@/data/records/checkout'
import type { Order, OrderItem, OrdersHistory } from '@/data/records/order'
import type { Call } from '../answers'
import { countPieces, priceOfAll, sumOf } from '../cart/calculateTotals'
import { moscowTime } from '../moscowTime'
import { standOf, statusLabels } from './life'
import type { StoredOrder } from './orders'

const paymentTexts: Record<string, string> = { rbs: 'Картой на сайте', cashondelivery: 'При получении' }

/** The bank's page lies on the site that asked, also for the phone app. */
export function paymentLink({ headers }: Call, { paymentId }: StoredOrder) {
  const { 'x-forwarded-proto': protocol, 'x-forwarded-host': host } = headers
  return `${host ? `${protocol}://${host}` : ''}/media/bank/${paymentId}`
}

function hearsBySms({ delivery: { recipient } }: StoredOrder) {
  const attributes = 'customAttributes' in recipient ? recipient.customAttributes : recipient.custom_attributes
  return attributes.some(({ attribute_code, value }) => attribute_code === 'send_sms' && value === true)
}

/** What a placement answers. */
export const toCreatedOrder = (call: Call, order: StoredOrder): CreatedOrder => ({
  entity_id: order.id,
  increment_id: order.number,
  payment: { method: order.method },
  ...(order.method === 'rbs' && { payment_link: paymentLink(call, order) }),
  items: order.lines,
  shipping_address: { send_sms: hearsBySms(order) },
  quote_id: order.quoteId,
  shipping_method: order.delivery.methodCode,
  total_item_count: order.lines.length,
  shipping_amount: order.shipping,
  grand_total: order.total,
  customer_delivery_date: order.slot?.delivery_date,
  customer_delivery_time: order.slot?.delivery_time_interval,
})

/** A delivery that costs something stands among the goods. */
const deliveryLine = (price: number): OrderItem => ({
  product_id: 0,
  product_idfmc: '',
  name: 'Доставка',
  qty: 1,
  row_correct_total: price,
  amount: price,
  product_options: { simple_sku: '999111777' },
})

const toItem = (line: StoredOrder['lines'][number], status_label: string): OrderItem => ({
  product_id: line.product_id,
  product_idfmc: line.product_idfmc ?? '',
  name: line.name,
  url_key: line.url_key,
  image: line.image,
  product_size_text: line.product_size_text,
  status_label,
  qty: line.qty,
  row_correct_total: line.row_total_with_discount,
  amount: line.row_total_with_discount,
  available_stocks: line.available_stocks,
  product_options: { simple_sku: line.sku },
})

function describeDelivery({ delivery: { kind, point } }: StoredOrder) {
  if (kind === 'courier') return { channel_id: 1, shipping_description: 'Доставка курьером' }
  const isOurs = point?.shipping_method === 'vlpickup_vlpickup'
  return {
    channel_id: 2,
    shipping_description: isOurs ? 'Самовывоз из магазина' : 'Самовывоз из пункта выдачи',
    shipping_source_name: point?.name,
  }
}

/** An order as lists and pages of orders show it. */
export function toOrder(order: StoredOrder, now: number): Order {
  const { status, steps, isPaid, canBePaid, canBeCancelled } = standOf(order, now)
  const status_label = statusLabels[status]
  const goods = priceOfAll(order.lines)
  return {
    entity_id: order.id,
    increment_id: order.number,
    created_at: moscowTime(order.placedAt),
    status,
    status_label,
    status_history: steps.map(step => {
      const [date, time] = moscowTime(step.at).split(' ')
      const [year, month, day] = date.split('-')
      return {
        status: step.status,
        label: statusLabels[step.status],
        date: `${day}.${month}.${year}`,
        time: time.slice(0, 5),
      }
    }),
    ...describeDelivery(order),
    shipping_address: order.address,
    billing_address: order.address,
    customer_delivery_date: order.slot?.delivery_date,
    customer_delivery_time: order.slot?.delivery_time_interval,
    total_due: goods,
    base_total_due: goods,
    grand_total: order.total,
    ...(isPaid && { payment_status: 'paid' }),
    payment_method: order.method,
    payment_description: paymentTexts[order.method],
    can_pay: canBePaid,
    order_cancel_request_is_available: canBeCancelled,
    items: [
      ...order.lines.map(line => toItem(line, status_label)),
      ...(order.shipping ? [deliveryLine(order.shipping)] : []),
    ],
  }
}

/** A page of orders, with what they cost together. */
export function toHistory(orders: StoredOrder[], page: StoredOrder[], now: number): OrdersHistory {
  const lines = page.flatMap(order => order.lines)
  const original = sumOf(lines.map(line => line.row_total_original))
  const shipping = sumOf(page.map(order => order.shipping))
  const total = sumOf(page.map(order => order.total))
  return {
    items: page.map(order => toOrder(order, now)),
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
