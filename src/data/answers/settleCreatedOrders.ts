/*
 * Settles the orders that a checkout returns, with their items. Sums and quantities that were not
 * sent stay undefined, so they can't be mistaken for 0.
 */
import type { CreatedOrder, OrderedItem } from '../records/checkout'
import { listWith } from './listOf'
import { numberIfAny, numberOf } from './numberOf'
import { plainText } from './plainText'
import { settler } from './settler'

/**
 * `name` is the one field here with a default, an empty text.
 */
const settleItem = settler<OrderedItem>({
  name: plainText,
  product_id: numberIfAny,
  qty_ordered: numberIfAny,
  row_total: numberIfAny,
  row_total_with_discount: numberIfAny,
})

/** The orders that a checkout has become, one for each shipment. */
export const settleCreatedOrders = listWith(
  settler<CreatedOrder>({
    entity_id: numberOf,
    increment_id: String,
    items: listWith(settleItem),
    quote_id: numberIfAny,
    total_item_count: numberIfAny,
    shipping_amount: numberIfAny,
    grand_total: numberIfAny,
  }),
)
