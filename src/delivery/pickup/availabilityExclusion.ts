import type { PickupAvailability } from '@/data/records/checkout'

interface Line {
  item_id: number
  qty: number
}
/** What a shop can hand over. Without a list nothing is known to be missing. */
type AvailableItems = PickupAvailability['items'] | null | undefined

const piecesOf = ({ item_id }: Line, items: AvailableItems) =>
  items?.find(item => item.item_id === item_id)?.qty_available

/** The shop has no piece of it. */
export const isFullExcluded = (line: Line, items: AvailableItems) => !!items?.length && !piecesOf(line, items)
/** The shop has fewer pieces than the customer wants. */
export const isPartExcluded = (line: Line, items: AvailableItems) => {
  const pieces = piecesOf(line, items)
  return pieces !== undefined && pieces < line.qty
}
export const isExcluded = (line: Line, items: AvailableItems) =>
  isFullExcluded(line, items) || isPartExcluded(line, items)
export const checkHasExcludedProduct = (lines: Line[], items: AvailableItems) =>
  lines.some(line => isExcluded(line, items))

/** The lines that the shop hands over; where it has too few pieces, `frontError` says so. */
export function availableLines<Item extends Line>(
  lines: Item[],
  items: AvailableItems,
): (Item & { frontError?: string })[] {
  return lines
    .filter(line => piecesOf(line, items))
    .map(line =>
      isPartExcluded(line, items) ? { ...line, frontError: `Доступно ${piecesOf(line, items)} из ${line.qty}` } : line,
    )
}
