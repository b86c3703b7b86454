/*
 * Brings orders, pages of orders, shop purchases, tracking and reorder results into one form.
 * `settleOrder` handles a single order with its items, and `settleOrders` applies it to each order
 * of a page and adds the page's sums.
 */
import type {
  OfflineOrder,
  OfflineOrderItem,
  Order,
  OrderItem,
  OrdersHistory,
  OrderTotalInfo,
  OrderTrackingInfo,
  ReorderResult,
} from '../records/order'
import { flagIfAny, flagOf } from './flagOf'
import { listOf, listWith } from './listOf'
import { numberIfAny, numberOf } from './numberOf'
import { plainText, plainTextIfAny } from './plainText'
import { settler } from './settler'
import { settleStocks } from './settleStocks'

const settleItem = settler<OrderItem>({
  product_id: numberOf,
  name: plainText,
  // Ids of this kind are compared as texts: the number 2140056 becomes '2140056', and a missing
  // one an empty text.
  product_idfmc: code => String(code ?? ''),
  qty: numberOf,
  row_correct_total: numberOf,
  amount: numberIfAny,
  available_stocks: settleStocks,
  // Spreading a missing `options` adds nothing, so the result is an object with a text
  // `simple_sku` even then; the other options are kept as sent.
  product_options: options => ({ ...options, simple_sku: String(options?.simple_sku ?? '') }),
})

export const settleOrder = settler<Order>({
  entity_id: numberOf,
  increment_id: number => String(number ?? ''),
  status: status => status ?? '',
  status_history: listOf,
  channel_id: numberOf,
  shipping_description: plainText,
  shipping_source_name: plainTextIfAny,
  // `||` passes over 0 as well as a missing sum: with `total_due` null and `base_total_due`
  // '900.00' the result is 900.
  total_due: (goods, sent) => numberIfAny(goods) || numberIfAny(sent.base_total_due),
  // `sent` is the record as it came, not the settled one, so the order of these entries doesn't
  // matter. With only `total_due` '900.00' sent, the result is 900.
  grand_total: (total, sent) => numberIfAny(total) || numberOf(sent.total_due),
  payment_method: method => method ?? '',
  payment_description: plainTextIfAny,
  can_pay: flagIfAny,
  allowed_to_return: flagIfAny,
  order_cancel_request_is_available: flagIfAny,
  items: listWith(settleItem),
})

/** A page of the customer's orders. */
export const settleOrders = settler<OrdersHistory>({
  items: listWith(settleOrder),
  total_count: numberOf,
  total_info: settler<OrderTotalInfo>({
    special_price_total: numberOf,
    original_price_total: numberOf,
    discount_total: numberOf,
    items_count: numberOf,
    shipping_amount_total: numberOf,
  }),
})

/** Purchases in shops. */
export const settleOfflineOrders = listWith(
  settler<OfflineOrder>({
    items: listWith(
      settler<OfflineOrderItem>({ name: plainText, amount: numberOf, product_id: numberIfAny, commentable: flagOf }),
    ),
  }),
)

export const settleTracking = settler<OrderTrackingInfo>({ progressdetail: listOf })

export const settleReorder = listWith(settler<ReorderResult>({ errors: listOf }))
