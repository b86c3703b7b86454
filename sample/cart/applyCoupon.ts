/*
 * Prices a selection of cart lines with a percentage code and writes nothing back. The code is
 * looked up first, then copies of the chosen lines are reduced, and the totals are summed from
 * those copies, so lines that weren't chosen appear neither in the items nor in the sums.
 */
import type { CartData, CouponForSelectedProductsReply } from '@/data/records/cart'
import { Refusal } from '../answers'
import { calculateTotals } from './calculateCart'

/** What each code takes off, in percent. */
const coupons: Record<string, number> = { DRESS10: 10 }

/** Prices of the chosen lines with a coupon; the cart stays as it is. */
export function applyCoupon(cart: CartData, code: string, chosenIds: number[]): CouponForSelectedProductsReply {
  const percent = coupons[code.trim().toUpperCase()]
  if (!percent) throw new Refusal('Такого промокода нет')
  const lines = cart.items
    .filter(({ item_id }) => chosenIds.includes(item_id))
    .map(line => {
      // Rounded line by line to whole roubles: at 10 percent, 4990 loses 499, and 3335 loses 334
      // and leaves 3001.
      const amount = Math.round((line.row_total_with_discount * percent) / 100)
      return {
        ...line,
        row_total_with_discount: line.row_total_with_discount - amount,
        discount_info: [...line.discount_info, { title: 'Промокод', amount }],
      }
    })
  return {
    total_segments: calculateTotals(lines).total_segments,
    items: lines.map(({ product_id, discount_info, row_total_with_discount }) => ({
      product_id,
      discount_info,
      row_total_with_discount,
    })),
  }
}
