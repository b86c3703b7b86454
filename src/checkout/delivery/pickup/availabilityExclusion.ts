import { withPieces } from '@/data/modules/basket/withPieces'
import { piecesOf } from '@/data/modules/vl-checkout/orderedLines'
import type { CartItemData } from '@/data/records/cart'
import type { PickupAvailability } from '@/data/records/checkout'

interface Line {
  item_id: number
  qty: number
}
/** What a shop can hand over. Without a list, nothing counts as missing. */
type AvailableItems = PickupAvailability['items'] | null | undefined

/** The shop has none of the line's pieces. */
export const isFullExcluded = (line: Line, items: AvailableItems) => !!items?.length && !piecesOf(line, items)
/** The shop has fewer pieces than the customer wants. */
export const isPartExcluded = (line: Line, items: AvailableItems) => {
  const pieces = piecesOf(line, items ?? [])
  return pieces > 0 && pieces < line.qty
}
export const isExcluded = (line: Line, items: AvailableItems) =>
  isFullExcluded(line, items) || isPartExcluded(line, items)
export const checkHasExcludedProduct = (lines: Line[], items: AvailableItems) =>
  lines.some(line => isExcluded(line, items))

/** Leaves out the ways in which the shop would hand over nothing. */
export const usefulHandOvers = (lines: Line[], handOvers: PickupAvailability[]) =>
  handOvers.filter(({ items }) => lines.some(line => !isFullExcluded(line, items)))
export const nothingThereText = 'Здесь нет товаров из вашего заказа'

/** What the shop can hand over of these lines. If it has too few pieces of one, `frontError` says so. */
export const availableLines = (
  lines: CartItemData[],
  items: PickupAvailability['items'],
): (CartItemData & { frontError?: string })[] =>
  lines.flatMap(line => {
    if (!isExcluded(line, items)) return [line]
    const pieces = piecesOf(line, items)
    if (!pieces) return []
    return [{ ...withPieces(line, pieces), frontError: `Доступно ${pieces} из ${line.qty}` }]
  })

/** The pieces that the shop lacks; they stay in the cart. */
export const missingLines = (lines: CartItemData[], items: PickupAvailability['items']) =>
  lines.flatMap(line => (isExcluded(line, items) ? [withPieces(line, line.qty - piecesOf(line, items))] : []))
