/*
 * Scales a line's three sums in proportion to a new number of pieces, leaving the given line
 * unchanged.
 */
import { roundPrice } from '@/core/roundPrice'
import type { CartItemData } from '../../records/cart'

type PricedLine = Pick<CartItemData, 'qty' | 'row_total_original' | 'row_total_with_discount' | 'row_correct_total'>

/** The line with so many of its pieces, and what they cost. */
export function withPieces<Line extends PricedLine>(line: Line, qty: number): Line {
  // An unchanged quantity gives back the same object, with its sums not rounded anew.
  if (qty === line.qty) return line
  const { row_total_original, row_total_with_discount, row_correct_total } = line
  // From 3 pieces to 2, a sum of 300 becomes 200.
  const share = qty / line.qty
  return {
    ...line,
    qty,
    row_total_original: roundPrice(row_total_original * share),
    row_total_with_discount: roundPrice(row_total_with_discount * share),
    row_correct_total: roundPrice(row_correct_total * share),
  }
}
