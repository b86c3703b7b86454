import type { DiscountLevelPrice, DiscountLine, SegmentPersonalDiscount } from '../records/product'
import { ifSent } from './ifSent'
import { listOf, listWith } from './listOf'
import { mapWith } from './mapWith'
import { normalizer } from './normalizer'
import { numberIfAny, numberOf } from './numberOf'

export const normalizeDiscountLines = listWith(
  normalizer<DiscountLine>({ amount: numberIfAny, discount_amount: numberIfAny }),
)

const normalizeLevelPrice = normalizer<DiscountLevelPrice>({
  personal_discount: listOf,
  total: numberOf,
  total_amount: numberOf,
  total_discount_amount: numberOf,
  // Missing isn't the same as empty: with an empty list, the promotion's own rules aren't shown.
  discount_info: ifSent(normalizeDiscountLines),
})
/** What the customer's segment pays. */
export const normalizeSegmentDiscount = normalizer<SegmentPersonalDiscount>({
  total_amount: numberOf,
  discount_info: ifSent(normalizeDiscountLines),
})

/** By loyalty level. */
export const normalizeLevelPrices = mapWith(normalizeLevelPrice)
