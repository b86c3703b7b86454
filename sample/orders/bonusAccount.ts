import { sumOf } from '../cart/calculateTotals'
import type { Shop } from '../Shop'
import { linesOf } from './figures'
import { type Gift, ledgerOf, type ShopPurchase } from './ledger'
import { standOf } from './life'
import type { OrderedLine, StoredOrder } from './orders'
import { returnStandOf, type StoredReturn } from './returns'

/** How many percent of a price come back as bonus roubles. */
export const bonusPercent = 5
export const earnedBy = (price: number) => Math.floor((price * bonusPercent) / 100)
/** How long bonus roubles can be spent. */
const lifeTime = 180 * 86_400_000

const earnedByAll = (lines: OrderedLine[]) => sumOf(lines.map(line => earnedBy(line.row_total_with_discount)))
const spentOn = (lines: OrderedLine[]) =>
  sumOf(
    lines.flatMap(({ discount_info }) =>
      discount_info.filter(({ type }) => type === 'used_bonus').map(({ amount }) => amount),
    ),
  )

type Cause =
  | { kind: 'earned' | 'waiting' | 'withdrawn' | 'spent' | 'refunded'; order: StoredOrder; lines: OrderedLine[] }
  | { kind: 'earned'; purchase: ShopPurchase }
  | { kind: 'gift'; gift: Gift }
  | { kind: 'lapsed' }

/** Bonus roubles that came, went, or are still to come. */
export interface Movement {
  at: number
  amount: number
  cause: Cause
}

/** What an order has added to the bonuses, or taken from them, so far. */
function movementsOf(order: StoredOrder, now: number): Movement[] {
  const { lines, placedAt } = order
  const { status, at } = standOf(order, now)
  const spent = spentOn(lines)
  const entry = (kind: 'earned' | 'waiting' | 'spent' | 'refunded', at: number, amount: number): Movement => ({
    at,
    amount,
    cause: { kind, order, lines },
  })
  const coming = earnedByAll(lines)
  return [
    ...(spent ? [entry('spent', placedAt, -spent)] : []),
    ...(spent && status === 'canceled' ? [entry('refunded', at, spent)] : []),
    ...(status === 'complete' ? [entry('earned', at, coming)] : []),
    ...(status === 'complete' || status === 'canceled' ? [] : [entry('waiting', placedAt, coming)]),
  ]
}

/** For products that are sent back, earned bonuses are taken away and spent ones come back. */
function movementsOfReturn(entry: StoredReturn, now: number): Movement[] {
  const { status, at } = returnStandOf(entry, now)
  if (status !== 'complete') return []
  const lines = linesOf(entry)
  const { order } = entry
  const spent = spentOn(lines)
  return [
    { at, amount: -earnedByAll(lines), cause: { kind: 'withdrawn', order, lines } },
    ...(spent ? [{ at, amount: spent, cause: { kind: 'refunded' as const, order, lines } }] : []),
  ]
}

interface Lot {
  type: 'cashback' | 'promo'
  left: number
  until: number
}

/** All movements of a customer's bonuses, the newest first, and what is left of them. The oldest are spent first. */
export function bonusAccountOf(shop: Shop, customerId: number) {
  const now = shop.now()
  const { orders, returns, purchases, gifts } = ledgerOf(shop)
  const isOwn = (entry: { customerId: number }) => entry.customerId === customerId
  const planned: Movement[] = [
    ...orders.filter(isOwn).flatMap(order => movementsOf(order, now)),
    ...returns.filter(({ order }) => isOwn(order)).flatMap(entry => movementsOfReturn(entry, now)),
    ...purchases.filter(isOwn).map((purchase): Movement => {
      const amount = sumOf(purchase.lines.map(({ price }) => earnedBy(price)))
      return { at: purchase.at, amount, cause: { kind: 'earned', purchase } }
    }),
    ...gifts.filter(isOwn).map((gift): Movement => ({ ...gift, cause: { kind: 'gift', gift } })),
  ].sort((a, b) => a.at - b.at)

  const movements: Movement[] = []
  let lots: Lot[] = []
  function lapse(until: number) {
    for (const lot of lots.filter(lot => lot.until <= until)) {
      movements.push({ at: lot.until, amount: -lot.left, cause: { kind: 'lapsed' } })
    }
    lots = lots.filter(lot => lot.until > until)
  }
  for (const movement of planned) {
    lapse(movement.at)
    const { at, amount, cause } = movement
    if (cause.kind === 'waiting') movements.push(movement)
    else if (amount > 0) {
      lots.push({ type: cause.kind === 'gift' ? 'promo' : 'cashback', left: amount, until: at + lifeTime })
      movements.push(movement)
    } else {
      // Bonuses that are spent by now can't be taken away.
      const taken = Math.min(-amount, sumOf(lots.map(({ left }) => left)))
      let rest = taken
      for (const lot of lots) {
        const part = Math.min(lot.left, rest)
        lot.left -= part
        rest -= part
      }
      lots = lots.filter(({ left }) => left)
      if (taken) movements.push({ ...movement, amount: -taken })
    }
  }
  lapse(now)
  return { movements: movements.sort((a, b) => b.at - a.at), lots, balance: sumOf(lots.map(({ left }) => left)) }
}
