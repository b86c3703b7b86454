import type { CreatedOrder, OrderedItem } from '../records/checkout'
import { listWith } from './listOf'
import { numberIfAny, numberOf } from './numberOf'
import { plainText } from './plainText'
import { settler } from './settler'

/** The orders that a checkout has become, one for each shipment. */
export const settleCreatedOrders = listWith(
  settler<CreatedOrder>({
    entity_id: numberOf,
    increment_id: String,
    items: listWith(settler<OrderedItem>({ name: plainText })),
    quote_id: numberIfAny,
    total_item_count: numberIfAny,
    shipping_amount: numberIfAny,
    grand_total: numberIfAny,
  }),
)
