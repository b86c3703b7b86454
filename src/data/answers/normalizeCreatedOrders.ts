/*
 * Makes typed records of the orders in a checkout's answer. An order's entity_id goes through
 * numberOf and is a number in any case, whereas its sums and counts may stay missing.
 */
import type { CreatedOrder, OrderedItem } from '../records/checkout'
import { listWith } from './listOf'
import { normalizer } from './normalizer'
import { numberIfAny, numberOf } from './numberOf'
import { plainText } from './plainText'

/**
 * numberIfAny leaves a sum that wasn't sent undefined; numberOf would show it as 0.
 */
const normalizeItem = normalizer<OrderedItem>({
  name: plainText,
  product_id: numberIfAny,
  qty_ordered: numberIfAny,
  row_total: numberIfAny,
  row_total_with_discount: numberIfAny,
})

/** The orders that a checkout has become, one for each shipment. */
export const normalizeCreatedOrders = listWith(
  normalizer<CreatedOrder>({
    entity_id: numberOf,
    increment_id: String,
    items: listWith(normalizeItem),
    quote_id: numberIfAny,
    total_item_count: numberIfAny,
    shipping_amount: numberIfAny,
    grand_total: numberIfAny,
  }),
)
