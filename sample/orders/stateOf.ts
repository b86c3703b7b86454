/*
 * Combines an order's own progress with the returns made from it. returnOf links a line to its
 * return, and both the returnable lines and the final state build on that link.
 */
import type { Shop } from '../Shop'
import { ledgerOf } from './ledger'
import { standOf, statusLabels } from './life'
import type { StoredOrder } from './orders'
import { returnStandOf } from './returns'

/** The return that a line is part of; one that was refused doesn't count. */
function returnOf(shop: Shop, order: StoredOrder, itemId: number) {
  const now = shop.now()
  // A refused return is passed over, so its lines can be sent back again.
  return ledgerOf(shop).returns.find(
    entry =>
      entry.order === order &&
      entry.lines.some(line => line.itemId === itemId) &&
      returnStandOf(entry, now).status !== 'canceled',
  )
}

export const returnableLines = (shop: Shop, order: StoredOrder) =>
  standOf(order, shop.now()).canBeReturned ? order.lines.filter(({ item_id }) => !returnOf(shop, order, item_id)) : []

/** An order's state, which also depends on what was sent back. */
export function stateOf(shop: Shop, order: StoredOrder) {
  const now = shop.now()
  const stand = standOf(order, now)
  const lineLabels = order.lines.map(({ item_id }) => {
    const entry = returnOf(shop, order, item_id)
    if (!entry) return statusLabels[stand.status]
    return returnStandOf(entry, now).status === 'complete' ? 'Возвращён' : 'Возвращается'
  })
  // One line that is not back yet keeps the order's own status; only its line labels then show the
  // return.
  const isAllBack = lineLabels.every(label => label === 'Возвращён')
  // The fields after the spread replace those of the stand, so their place matters.
  return {
    ...stand,
    status: isAllBack ? 'complete_return' : stand.status,
    label: isAllBack ? 'Возврат выполнен' : statusLabels[stand.status],
    lineLabels,
    canBeReturned: returnableLines(shop, order).length > 0,
  }
}
