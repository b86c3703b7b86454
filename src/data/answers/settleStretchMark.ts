/*
 * Brings a promotional strip into one form, with its rules and its prices by loyalty level. The
 * level prices go through the same settler as those of a product, so both read alike.
 */
import type { ProductStretchMark } from '../records/product'
import { listWith } from './listOf'
import { numberIfAny, numberOf } from './numberOf'
import { settleLevelPrices } from './settleDiscounts'
import { settler } from './settler'

type Rule = ProductStretchMark['rules_info'][number]

/** A promotional strip, of a page or of a product. */
export const settleStretchMark = settler<ProductStretchMark>({
  id: numberOf,
  price: numberIfAny,
  count_days_mobile_download: numberIfAny,
  rules_info: listWith(settler<Rule>({ discount_amount: numberIfAny })),
  prices_by_discount_levels: settleLevelPrices,
})
