/*
 * Turns one entry of the bonus history into values ready for display: the amount with its sign,
 * the percentage and a Russian status line. That line depends on the sign of the amount, on
 * whether the order was called off, and on whether the entry's time has passed.
 */
import { moscowTime } from '@/core/moscowTime'
import { shopTime } from '@/core/shopTime'
import type { BonusHistoryEntry } from '@/data/records/bonuses'
import { bonusDateOrNothing } from './bonusDateOrNothing'

/** What the page shows of an entry of the bonus history. */
export function bonusOrder(entry: BonusHistoryEntry, now = shopTime()) {
  const { bonus_total, bonus_total_na, order_status, products, bonus_percent } = entry
  const isDebit = bonus_total < 0
  const isCancel = bonus_total_na < 0
  const isCancelOrder = order_status === 'refused' || order_status === 'canceled'
  // The sign comes from `bonus_total` unless that is 0: with 0 there and -50 in `bonus_total_na`,
  // the entry still counts as a debit.
  const isDebitOrder = bonus_total ? isDebit : isCancel
  const time = entry.bonus_activation_date || entry.date
  const day = bonusDateOrNothing(time)

  function finalBonusStatus() {
    if (!day) return ''
    // Decided before the times are compared, so a cancelled order never gets a text about the
    // future.
    if (isCancelOrder) return `${isDebitOrder ? 'Списаны' : 'Начислены'} ${day}`
    const isEventAlreadyHappened = moscowTime(time) < now
    if (bonus_total && isEventAlreadyHappened) return `${isDebit ? 'Списаны' : 'Активированы'} ${day}`
    if (bonus_total_na && isEventAlreadyHappened) {
      return isCancel ? `Списаны ${day}` : 'Будут начислены после получения заказа'
    }
    return `Будут начислены ${day}`
  }

  return {
    /** Whether the entry has products to show. */
    isOrder: products.length > 0,
    currentBonuses: bonus_total || bonus_total_na,
    isDebitOrder,
    isCancelOrder,
    orderBonusPrefix: isDebitOrder ? '' : '+',
    bonusPercent: bonus_percent ? `${bonus_percent}%` : '',
    finalBonusStatus: finalBonusStatus(),
    detailStatus: order_status === 'complete' ? 'accepted' : order_status === 'refused' ? 'cancelled' : 'in-progress',
  }
}
export type BonusOrder = ReturnType<typeof bonusOrder>
