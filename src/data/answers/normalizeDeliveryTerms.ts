import type { DeliveryMethodInfo, DeliveryMethods, DeliveryPriceRow } from '../records/delivery'
import { flagIfAny, flagOf } from './flagOf'
import { ifSent } from './ifSent'
import { listWith } from './listOf'
import { normalizer } from './normalizer'
import { normalizeShops } from './normalizeShopList'
import { numberIfAny, numberOf } from './numberOf'

const normalizeMethod = normalizer<DeliveryMethodInfo>({
  is_available: flagOf,
  min_delivery_date: numberOf,
  max_delivery_date: numberOf,
  prices: listWith(
    normalizer<DeliveryPriceRow>({
      cart_total_amount_from: numberOf,
      cart_total_amount_to: numberIfAny,
      // "0.00" is free, too.
      delivery_price: sent => String(numberOf(sent)),
    }),
  ),
  points: normalizeShops,
  qty_position: flagIfAny,
})

/** On what terms we deliver to a place. Fields that the answer leaves out keep their values in the store. */
export const normalizeDeliveryTerms = normalizer<Partial<DeliveryMethods>>({
  courier: ifSent(normalizeMethod),
  vl_pickup: ifSent(normalizeMethod),
  tk_pickup: ifSent(normalizeMethod),
})
