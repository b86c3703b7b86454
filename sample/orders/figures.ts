/*
 * Computes what a customer has kept, and the discount that follows from it. `updateStanding` is
 * the entry: it stores the sums of `redemptionOf` in the customer's record and then feeds received
 * less returned to `levelFor`. The sums are worked out anew from the ledger at each call, since
 * the state of orders and returns depends on the shop's present time.
 */
import type { LoyaltyProgramInfo, UserRedemption } from '@/data/records/customer'
import { priceOfAll, sumOf } from '../cart/calculateTotals'
import type { StoredCustomer } from '../customers/customers'
import { moscowTime } from '../moscowTime'
import type { Shop } from '../Shop'
import { ledgerOf } from './ledger'
import { levels } from './levels'
import { standOf } from './life'
import { returnStandOf, type StoredReturn } from './returns'

/**
 * A return only holds item ids; this finds the lines of its order, with their prices.
 */
export const linesOf = ({ order, lines }: StoredReturn) =>
  order.lines.filter(({ item_id }) => lines.some(({ itemId }) => itemId === item_id))

/** What a customer ordered, kept and sent back. Orders count once they are received, returns once they are done. */
function redemptionOf(shop: Shop, customerId: number): UserRedemption {
  const now = shop.now()
  const { orders, purchases, returns } = ledgerOf(shop)
  const own = orders.filter(order => order.customerId === customerId)
  // Prices of the goods only; shipping isn't included.
  const sumIn = (status: string) =>
    sumOf(own.filter(order => standOf(order, now).status === status).map(({ lines }) => priceOfAll(lines)))
  const inShops = purchases.filter(purchase => purchase.customerId === customerId)
  // Purchases in shops have no states and count as received at once.
  const received = sumIn('complete') + sumOf(inShops.flatMap(({ lines }) => lines.map(({ price }) => price)))
  const sentBack = returns.filter(
    entry => entry.order.customerId === customerId && returnStandOf(entry, now).status === 'complete',
  )
  const returned = sumOf(sentBack.map(entry => priceOfAll(linesOf(entry))))
  // Orders still on their way are left out, so they don't lower the percentage. With 10,000
  // received, 2,000 of it returned and 2,000 cancelled, 8,000 of 12,000 is kept: 67 percent.
  const ordered = received + sumIn('canceled')
  // Infinity for a customer without orders and purchases, which becomes an empty date below.
  const first = Math.min(...own.map(({ placedAt }) => placedAt), ...inShops.map(({ at }) => at))
  return {
    percent: ordered ? Math.round((100 * (received - returned)) / ordered) : 0,
    orders_complete_amount: received,
    return_amount: returned,
    orders_start_date: Number.isFinite(first) ? moscowTime(first).slice(0, 10) : '',
  }
}

/** The discount that purchases of this sum have brought, and what is missing to the next. */
function levelFor(sum: number): Pick<LoyaltyProgramInfo, 'current_level' | 'next_level'> {
  // Needs `levels` in rising order and a sum of at least 0, the lowest threshold. A sum of 6,000
  // reaches 3 percent and lacks 44,000 to the next level.
  const reached = levels.findLastIndex(([, from]) => sum >= from)
  // Undefined at the highest level, which gives null below.
  const next = levels[reached + 1]
  return {
    current_level: { percent_discount: levels[reached][0] },
    next_level: next ? { percent_discount: next[0], remained_sum: next[1] - sum } : null,
  }
}

/** Brings the customer's record up to date. A level that was granted stays. */
export function updateStanding(shop: Shop, { id, record, isLevelGranted }: StoredCustomer) {
  // Comes before the check, so the sums are renewed even for customers whose level isn't computed.
  record.redemption = redemptionOf(shop, id)
  if (!record.loyalty_program?.status || isLevelGranted) return
  const { orders_complete_amount, return_amount } = record.redemption
  Object.assign(record.loyalty_program, levelFor(orders_complete_amount - return_amount))
}
