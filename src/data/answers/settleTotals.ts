/*
 * Brings the sums of a cart or an order into one form: its segments with their discounts, and the
 * bonuses.
 */
import type { CartTotals, DiscountAmount, TotalSegment } from '../records/cart'
import { listOf, listWith } from './listOf'
import { numberIfAny, numberOf } from './numberOf'
import { settler } from './settler'

export const settleDiscount = settler<DiscountAmount>({
  title: (title, sent) => title || sent.description,
  amount: numberOf,
})

export const settleTotalSegment = settler<TotalSegment>({
  // Both codes end up as 'original_subtotal', so readers have one to look for.
  code: code => (code === 'subtotal' ? 'original_subtotal' : code),
  value: numberOf,
  // Discounts may stand in either place. Both are made lists and the first that has entries wins:
  // with `info` null and one discount in `extension_attributes.info`, that one is taken. If both
  // are empty, `find` gives undefined and `settler` removes the field.
  info: (info, { extension_attributes }) =>
    [info, extension_attributes?.info].map(listWith(settleDiscount)).find(({ length }) => length),
})

const settleBonuses = settler<NonNullable<CartTotals['extension_attributes']>>({
  used_bonuses: numberOf,
  // If it is missing, the loyalty programme is asked instead.
  max_used_bonuses: max => (max === undefined || Number.isNaN(Number(max)) ? undefined : Number(max)),
  global_messages: listOf,
})

/** What a cart or an order costs. */
export const settleTotals = settler<CartTotals>({
  total_segments: listWith(settleTotalSegment),
  discount_amount: numberIfAny,
  extension_attributes: settleBonuses,
})
