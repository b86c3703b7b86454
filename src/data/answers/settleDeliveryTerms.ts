import type { DeliveryMethodInfo, DeliveryMethods, DeliveryPriceRow } from '../records/delivery'
import { flagIfAny, flagOf } from './flagOf'
import { ifSent } from './ifSent'
import { listWith } from './listOf'
import { numberIfAny, numberOf } from './numberOf'
import { settler } from './settler'
import { settleShops } from './settleShopList'

const settleMethod = settler<DeliveryMethodInfo>({
  is_available: flagOf,
  min_delivery_date: numberOf,
  max_delivery_date: numberOf,
  prices: listWith(
    settler<DeliveryPriceRow>({
      cart_total_amount_from: numberOf,
      cart_total_amount_to: numberIfAny,
      // "0.00" is free, too.
      delivery_price: sent => String(numberOf(sent)),
    }),
  ),
  points: settleShops,
  qty_position: flagIfAny,
})

/** On what terms we deliver to a place. Fields that the answer leaves out keep their values in the store. */
export const settleDeliveryTerms = settler<Partial<DeliveryMethods>>({
  courier: ifSent(settleMethod),
  vl_pickup: ifSent(settleMethod),
  tk_pickup: ifSent(settleMethod),
})
