/*
 * Checks how an entry of the bonus history is worded and counted. `entry` completes each case with
 * a past date and zeros, so a case names only what matters to it, and the fixed `now` decides what
 * is still to come.
 */
import { expect, test } from 'vitest'
import type { BonusHistoryEntry } from '@/data/records/bonuses'
import { bonusOrder } from './bonusOrder'

const now = Date.parse('2024-04-01T12:00+03:00')
const past = '2024-03-15 10:00:00'
/**
 * One minute after `now` by a clock at +03:00.
 */
const future = '2024-04-01 12:01:00'
const entry = (given: Partial<BonusHistoryEntry>) =>
  bonusOrder(
    { date: past, bonus_total: 0, bonus_total_na: 0, products: [], ...given } as unknown as BonusHistoryEntry,
    now,
  )

// An activation date counts before the entry's own date, a canceled order's bonuses are
// "Начислены" and not "Активированы", and an unreadable or empty date leaves the status empty.
test.for<[Partial<BonusHistoryEntry>, string]>([
  [{ bonus_total: 150 }, 'Активированы 15 марта 2024'],
  [{ bonus_total: 150, date: future }, 'Будут начислены 1 апреля 2024'],
  [{ bonus_total: 150, date: future, bonus_activation_date: past }, 'Активированы 15 марта 2024'],
  [{ bonus_total: -200 }, 'Списаны 15 марта 2024'],
  [{ bonus_total_na: 300 }, 'Будут начислены после получения заказа'],
  [{ bonus_total_na: -300, order_status: 'refused' }, 'Списаны 15 марта 2024'],
  [{ bonus_total: -300, order_status: 'canceled' }, 'Списаны 15 марта 2024'],
  [{ bonus_total: 300, order_status: 'canceled' }, 'Начислены 15 марта 2024'],
  [{ bonus_total: 150, date: 'soon' }, ''],
  [{ bonus_total: 150, date: '' }, ''],
])('%o: %s', ([given, status]) => {
  expect(entry(given).finalBonusStatus).toBe(status)
})

// With -100 active and 50 inactive the entry is a debit of 100; the 50 counts only when the active
// sum is 0.
test('what is active counts before what is not', () => {
  expect(entry({ bonus_total: -100, bonus_total_na: 50 })).toMatchObject({ currentBonuses: -100, isDebitOrder: true })
  expect(entry({ bonus_total: 0, bonus_total_na: 50 })).toMatchObject({ currentBonuses: 50, orderBonusPrefix: '+' })
})
