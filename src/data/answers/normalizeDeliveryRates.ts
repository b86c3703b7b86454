import type { DeliveryRate } from '../records/product'
import { listWith } from './listOf'
import { normalizer } from './normalizer'
import { numberIfAny } from './numberOf'

/** How soon a city can be served. */
export const normalizeDeliveryRates = listWith(
  normalizer<DeliveryRate>({ min_delivery_date: numberIfAny, max_delivery_date: numberIfAny }),
)
