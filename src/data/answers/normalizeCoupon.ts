/*
 * Turns the reply about a coupon into numbers and lists: total segments and discounts go through
 * the normalizers shared with the totals, and each item's discounted row total goes through
 * priceOf.
 */
import type { CouponForSelectedProductsReply } from '../records/cart'
import { listWith } from './listOf'
import { normalizer } from './normalizer'
import { normalizeDiscount, normalizeTotalSegment } from './normalizeTotals'
import { numberOf, priceOf } from './numberOf'

type CouponItem = CouponForSelectedProductsReply['items'][number]

/** What the chosen lines cost with a coupon. */
export const normalizeCoupon = normalizer<CouponForSelectedProductsReply>({
  total_segments: listWith(normalizeTotalSegment),
  items: listWith(
    normalizer<CouponItem>({
      product_id: numberOf,
      discount_info: listWith(normalizeDiscount),
      row_total_with_discount: priceOf,
    }),
  ),
})
