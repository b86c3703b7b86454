import type { DiscountLevelPrice, DiscountLine, SegmentPersonalDiscount } from '../records/product'
import { ifSent } from './ifSent'
import { listOf, listWith } from './listOf'
import { mapWith } from './mapWith'
import { numberIfAny, numberOf } from './numberOf'
import { settler } from './settler'

export const settleDiscountLines = listWith(
  settler<DiscountLine>({ amount: numberIfAny, discount_amount: numberIfAny }),
)

const settleLevelPrice = settler<DiscountLevelPrice>({
  personal_discount: listOf,
  total: numberOf,
  total_amount: numberOf,
  total_discount_amount: numberOf,
  // Missing isn't the same as empty: with an empty list, the promotion's own rules aren't shown.
  discount_info: ifSent(settleDiscountLines),
})
/** What the customer's segment pays. */
export const settleSegmentDiscount = settler<SegmentPersonalDiscount>({
  total_amount: numberOf,
  discount_info: ifSent(settleDiscountLines),
})

/** By loyalty level. */
export const settleLevelPrices = mapWith(settleLevelPrice)
