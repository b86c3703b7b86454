import type { SummaryRow } from '@/data/modules/basket/cartTotals'

/** Separates the sum to pay from the rows above it. Rows without a value are left out. */
export function splitTotals(totals: SummaryRow[]) {
  const rows = totals
    .filter(({ code, value }) => code !== 'grand_total' && value)
    .map(row => {
      const isDiscount = row.code === 'discount' || row.code === 'discount_info'
      return { ...row, discountInfoList: (isDiscount && row.info) || [] }
    })
  return { rows, grandTotal: totals.findLast(({ code }) => code === 'grand_total') }
}
