import type { SummaryRow } from '@/data/modules/basket/cartTotals'

/** The sum to pay apart from the rows above it, which have a value and say what a discount is made of. */
export function splitTotals(totals: SummaryRow[]) {
  const rows = totals
    .filter(({ code, value }) => code !== 'grand_total' && value)
    .map(row => {
      const isDiscount = row.code === 'discount' || row.code === 'discount_info'
      return { ...row, discountInfoList: (isDiscount && row.info) || [] }
    })
  return { rows, grandTotal: totals.findLast(({ code }) => code === 'grand_total') }
}
