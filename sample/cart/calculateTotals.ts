/*
 * Adds up priced lines into the rows of a price summary. It takes no discount off by itself:
 * coupons and bonuses have to be in the lines already, both in the reduced row total and in
 * `discount_info`. If lines carry a coupon's discount, `coupon` has to be passed as well, or its
 * row is missing and the rows no longer add up to the last one.
 */
import type { CartItemData, CartTotals, DiscountAmount, TotalSegment } from '@/data/records/cart'
import { couponCode } from './coupons'

export const sumOf = (numbers: number[]) => numbers.reduce((sum, number) => sum + number, 0)
export const countPieces = (lines: CartItemData[]) => sumOf(lines.map(({ qty }) => qty))
export const priceOfAll = (lines: CartItemData[]) => sumOf(lines.map(line => line.row_total_with_discount))

/** The discounts of all lines, added up by reason. */
export function discountsOf(lines: CartItemData[]) {
  const discounts = lines.flatMap(line => line.discount_info)
  return [...new Set(discounts.map(({ title }) => title))].map(title => {
    // Two lines with 10 roubles off under one title become one entry of 20. The type comes from
    // the first, so discounts that share a title need the same type.
    const same = discounts.filter(discount => discount.title === title)
    return { type: same[0].type, title, amount: sumOf(same.map(({ amount }) => amount)) }
  })
}

interface MoreTotals {
  coupon?: string
  /** In roubles; undefined while no delivery is chosen. */
  shipping?: number
}

type SentSegment = TotalSegment & { extension_attributes?: { info: DiscountAmount[] } }

/** The last row is the sum of the others. */
export function calculateTotals(lines: CartItemData[], { coupon = '', shipping }: MoreTotals = {}): CartTotals {
  const original = sumOf(lines.map(line => line.row_total_original))
  const [byCoupon, others] = [true, false].map(isCoupon =>
    discountsOf(lines).filter(({ type }) => (type === 'coupon') === isCoupon),
  )
  const off = (discounts: typeof others) => -sumOf(discounts.map(({ amount }) => amount))
  // A false entry is a row to leave out. Shipping is compared with undefined, so that free
  // delivery still gets its row with 0.
  const segments: (SentSegment | false)[] = [
    { code: 'original_subtotal', title: 'Стоимость товаров', value: original },
    { code: 'discount_info', title: 'Скидка', value: off(others), extension_attributes: { info: others } },
    !!coupon && { code: 'coupon_discount_info', title: `Промокод ${couponCode(coupon)}`, value: off(byCoupon) },
    shipping !== undefined && { code: 'shipping', title: 'Доставка', value: shipping },
    { code: 'grand_total', title: 'Итог', value: priceOfAll(lines) + (shipping ?? 0) },
  ]
  return {
    total_segments: segments.filter(segment => !!segment),
    ...(coupon && { coupon_code: couponCode(coupon) }),
    discount_amount: off(coupon ? byCoupon : others),
    extension_attributes: { used_bonuses: 0, global_messages: [] },
  }
}
