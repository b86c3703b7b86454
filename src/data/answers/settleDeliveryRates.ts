import type { DeliveryRate } from '../records/product'
import { listWith } from './listOf'
import { numberIfAny } from './numberOf'
import { settler } from './settler'

/** How soon a city can be served. */
export const settleDeliveryRates = listWith(
  settler<DeliveryRate>({ min_delivery_date: numberIfAny, max_delivery_date: numberIfAny }),
)
