/*
 * Brings the sums of a cart or an order into one form. The segments, their discounts and the
 * bonuses each have a normalizer, and `normalizeTotals` joins them.
 */
import type { CartTotals, DiscountAmount, TotalSegment } from '../records/cart'
import { listOf, listWith } from './listOf'
import { normalizer } from './normalizer'
import { numberIfAny, numberOf, priceOf } from './numberOf'

export const normalizeDiscount = normalizer<DiscountAmount>({
  title: (title, sent) => title || sent.description,
  amount: priceOf,
})

export const normalizeTotalSegment = normalizer<TotalSegment>({
  // Renames one code, so code that looks for 'subtotal' among normalized segments finds none; the
  // others pass unchanged.
  code: code => (code === 'subtotal' ? 'original_subtotal' : code),
  value: priceOf,
  // Discounts may be sent in either of two places, and the first list with entries wins. With
  // `info` null and one discount in the attributes, the lists are [] and [discount], so the second
  // is taken. If both are empty, `find` gives undefined and the field is dropped.
  info: (info, { extension_attributes }) =>
    [info, extension_attributes?.info].map(listWith(normalizeDiscount)).find(({ length }) => length),
})

/**
 * Runs even if no attributes were sent, and then gives 0 used bonuses and no messages. A
 * `max_used_bonuses` of `null` becomes 0, since `Number(null)` is 0.
 */
const normalizeBonuses = normalizer<NonNullable<CartTotals['extension_attributes']>>({
  used_bonuses: numberOf,
  // If it is missing, the loyalty programme is asked instead.
  max_used_bonuses: max => (max === undefined || Number.isNaN(Number(max)) ? undefined : Number(max)),
  global_messages: listOf,
})

/** What a cart or an order costs. */
export const normalizeTotals = normalizer<CartTotals>({
  total_segments: listWith(normalizeTotalSegment),
  discount_amount: numberIfAny,
  extension_attributes: normalizeBonuses,
})
