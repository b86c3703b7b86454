import { roundPrice } from '@/core/roundPrice'
import type { CartItemData, CartTotals, TotalSegment } from '../../records/cart'

/** A row of the summary. One without a code is not shown. */
export type SummaryRow = Partial<TotalSegment>

interface TotalsQuestion {
  totals?: CartTotals
  isCheckout?: boolean
  /** The storefront knows what the chosen delivery costs. */
  isShippingCalculated?: boolean
}

/** The rows of the summary, from what the server says of the whole cart or of the order. */
export function cartTotals({ totals, isCheckout, isShippingCalculated }: TotalsQuestion): SummaryRow[] {
  const { total_segments: segments = [], coupon_code = '', discount_amount = 0 } = totals ?? {}
  const find = (wanted: TotalSegment['code']) => segments.find(({ code }) => code === wanted)

  const goods = { ...find('original_subtotal'), title: 'Стоимость товаров' }
  const grandTotal = { ...find('grand_total'), title: 'Итог' }
  const discount = { ...find('discount_info'), title: 'Скидка', code: 'discount' }
  const byCoupon = find('coupon_discount_info')
  const coupon = coupon_code
    ? {
        code: 'coupon',
        title: byCoupon?.title ?? `Скидка ${coupon_code}`,
        value: byCoupon?.value ?? discount_amount,
        couponCode: coupon_code,
      }
    : {}
  if (!isCheckout) return [goods, grandTotal, discount, coupon]

  const delivery = find('shipping')
  const price = delivery?.value || (isShippingCalculated ? 'Бесплатно' : 'Будет рассчитана')
  return [goods, discount, coupon, { ...delivery, title: 'Доставка', value: price }, grandTotal]
}

export const sumOf = (numbers: number[]) => roundPrice(numbers.reduce((sum, number) => sum + number, 0))

/** The lines' discounts, added up by reason. */
export function sumDiscounts(lines: Pick<CartItemData, 'discount_info'>[]) {
  const amounts = new Map<string, number>()
  for (const { title, amount } of lines.flatMap(line => line.discount_info)) {
    amounts.set(title, (amounts.get(title) ?? 0) + amount)
  }
  return [...amounts].map(([title, amount]) => ({ title, amount }))
}

/** The summary's rows for chosen lines, which the server has not added up. */
export function selectionTotals(lines: CartItemData[]): SummaryRow[] {
  const before = sumOf(lines.map(line => line.row_total_original))
  const after = sumOf(lines.map(line => line.row_total_with_discount))
  return [
    { code: 'original_subtotal', title: 'Стоимость товаров', value: before },
    { code: 'grand_total', title: 'Итого', value: after },
    { code: 'discount', title: 'Скидка', value: after - before, info: sumDiscounts(lines) },
  ]
}
