/*
 * Settles the cost of chosen lines with a coupon. Segments and discounts go through the functions
 * that settle the totals, so both can be read alike.
 */
import type { CouponForSelectedProductsReply } from '../records/cart'
import { listWith } from './listOf'
import { numberOf } from './numberOf'
import { settler } from './settler'
import { settleDiscount, settleTotalSegment } from './settleTotals'

/**
 * One line of the reply, with the discounts that apply to it.
 */
type CouponItem = CouponForSelectedProductsReply['items'][number]

/** What the chosen lines cost with a coupon. */
export const settleCoupon = settler<CouponForSelectedProductsReply>({
  total_segments: listWith(settleTotalSegment),
  items: listWith(
    settler<CouponItem>({
      product_id: numberOf,
      discount_info: listWith(settleDiscount),
      row_total_with_discount: numberOf,
    }),
  ),
})
