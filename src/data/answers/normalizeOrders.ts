/*
 * Gives orders, shop purchases, tracking and reorder results their types. normalizeOrder handles a
 * single order and is also the item step of normalizeOrders, so both give the same shape. Where
 * one sum stands in for another, the fallback reads the record as it was sent.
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
import { normalizer } from './normalizer'
import { normalizeStocks } from './normalizeStocks'
import { numberIfAny, numberOf } from './numberOf'
import { plainText, plainTextIfAny } from './plainText'

const normalizeItem = normalizer<OrderItem>({
  product_id: numberOf,
  name: plainText,
  // 2140056 becomes '2140056'. Without `?? ''`, a missing code would turn into the text
  // 'undefined'.
  product_idfmc: code => String(code ?? ''),
  qty: numberOf,
  row_correct_total: numberOf,
  amount: numberIfAny,
  available_stocks: normalizeStocks,
  // Spreading null or undefined adds nothing, so an item without options still gets { simple_sku:
  // '' }.
  product_options: options => ({ ...options, simple_sku: String(options?.simple_sku ?? '') }),
})

export const normalizeOrder = normalizer<Order>({
  entity_id: numberOf,
  increment_id: number => String(number ?? ''),
  status: status => status ?? '',
  status_history: listOf,
  channel_id: numberOf,
  shipping_description: plainText,
  shipping_source_name: plainTextIfAny,
  // With `||`, a 0 falls back on base_total_due as well, not only a missing sum.
  total_due: (goods, sent) => numberIfAny(goods) || numberIfAny(sent.base_total_due),
  // It ends in numberOf, so this is a number even if neither sum is sent, whereas total_due may
  // stay undefined.
  grand_total: (total, sent) => numberIfAny(total) || numberOf(sent.total_due),
  payment_method: method => method ?? '',
  payment_description: plainTextIfAny,
  can_pay: flagIfAny,
  allowed_to_return: flagIfAny,
  order_cancel_request_is_available: flagIfAny,
  items: listWith(normalizeItem),
})

/** A page of the customer's orders. */
export const normalizeOrders = normalizer<OrdersHistory>({
  items: listWith(normalizeOrder),
  total_count: numberOf,
  total_info: normalizer<OrderTotalInfo>({
    special_price_total: numberOf,
    original_price_total: numberOf,
    discount_total: numberOf,
    items_count: numberOf,
    shipping_amount_total: numberOf,
  }),
})

/** Purchases in shops. */
export const normalizeOfflineOrders = listWith(
  normalizer<OfflineOrder>({
    items: listWith(
      normalizer<OfflineOrderItem>({ name: plainText, amount: numberOf, product_id: numberIfAny, commentable: flagOf }),
    ),
  }),
)

export const normalizeTracking = normalizer<OrderTrackingInfo>({ progressdetail: listOf })

export const normalizeReorder = listWith(normalizer<ReorderResult>({ errors: listOf }))
