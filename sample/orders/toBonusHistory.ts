/*
 * Shapes the movements and lots of a bonus account into the answers that the bonus pages read.
 * toBonusHistory makes one entry of each movement and lets describeOrder fill in the order's part;
 * toBonusInfo groups the unspent lots by kind. Both only read the account, which bonusAccountOf
 * has worked out before.
 */
import type { BonusHistoryEntry, BonusHistoryProductLine, UserBonusInfo } from '@/data/records/bonuses'
import { sumOf } from '../cart/calculateTotals'
import { moscowTime } from '../moscowTime'
import { type bonusAccountOf, bonusPercent, earnedBy, type Movement } from './bonusAccount'
import { standOf, statusLabels } from './life'
import type { OrderedLine } from './orders'

const texts = {
  earned: 'Начисление за покупку',
  waiting: 'Начисление за покупку',
  withdrawn: 'Списание после возврата',
  spent: 'Оплата бонусами',
  refunded: 'Возврат бонусов',
  gift: 'Подарок',
  lapsed: 'Срок действия истёк',
}

/**
 * A cause is told apart by the field it has: an order, a purchase, or neither, which leaves gifts
 * and lapsed bonuses.
 */
function titleOf({ cause }: Movement) {
  if ('order' in cause) return `Заказ № ${cause.order.number}`
  if ('purchase' in cause) return `Покупка в магазине № ${cause.purchase.id}`
  return cause.kind === 'gift' ? cause.gift.title : 'Бонусы сгорели'
}

const toProduct = (line: OrderedLine, isActive: boolean): BonusHistoryProductLine => {
  // Worked out for each line by itself; the whole amount then goes to either bonus or bonus_na,
  // depending on whether it is active.
  const bonus = earnedBy(line.row_total_with_discount)
  return {
    image: line.image ?? '',
    name: line.name,
    sku: line.sku,
    size: line.size,
    url_key: line.url_key,
    row_total_with_discount: line.row_total_with_discount,
    bonus: isActive ? bonus : 0,
    bonus_na: isActive ? 0 : bonus,
  }
}

/** The state and the sums of the order that moved the bonuses. */
function describeOrder({ cause }: Movement, now: number): Partial<BonusHistoryEntry> {
  // Purchases, gifts and lapsed bonuses have no order, so the entry keeps its blank defaults.
  if (!('order' in cause)) return {}
  const { order, lines } = cause
  const { status } = standOf(order, now)
  // All statuses but "complete" and "canceled" are reported as "pending", while the label still
  // names the exact one.
  return {
    order_status: ['complete', 'canceled'].includes(status) ? status : 'pending',
    order_status_label: statusLabels[status],
    products: lines.map(line => toProduct(line, cause.kind !== 'waiting')),
    delivery_price: order.shipping,
    discount_amount: sumOf(lines.map(line => line.row_total_original - line.row_total_with_discount)),
    subtotal_by_bonuses: sumOf(lines.map(line => line.row_total_with_discount)) + order.shipping,
  }
}

export const toBonusHistory = ({ movements }: ReturnType<typeof bonusAccountOf>, now: number): BonusHistoryEntry[] =>
  movements.map((movement, index) => {
    // The key counts down: of three movements the first gets "3" and the last "1". An older
    // movement thus keeps its key when a new one is put before it.
    const { at, amount, cause } = movement
    // Waiting bonuses go to bonus_total_na and have no activation date, which keeps them out of
    // the sum of bonus_total.
    const isWaiting = cause.kind === 'waiting'
    return {
      key: `${movements.length - index}`,
      reference_type_text: titleOf(movement),
      event_type: cause.kind === 'refunded' ? '008' : '001',
      event_type_text: texts[cause.kind],
      order_status: '',
      order_status_label: '',
      bonus_total: isWaiting ? 0 : amount,
      bonus_total_na: isWaiting ? amount : 0,
      bonus_percent: ['earned', 'waiting'].includes(cause.kind) ? bonusPercent : 0,
      bonus_activation_date: isWaiting ? '' : moscowTime(at),
      date: moscowTime(at),
      products: [],
      delivery_price: 0,
      discount_amount: 0,
      subtotal_by_bonuses: 0,
      ...describeOrder(movement, now),
    }
  })

/** The bonuses that can be spent, by kind, with the day on which the first ones lapse. */
export function toBonusInfo({ lots, balance }: ReturnType<typeof bonusAccountOf>): Partial<UserBonusInfo> {
  // Kinds without lots are left out; for them Math.min below would give Infinity, which is no
  // date.
  const kinds = (['cashback', 'promo'] as const).filter(kind => lots.some(({ type }) => type === kind))
  return {
    amount: balance,
    balance_by_type: kinds.map(type_text => {
      const same = lots.filter(({ type }) => type === type_text)
      // Lots of one kind lapse at different times, and the earliest is the one shown.
      const first = Math.min(...same.map(({ until }) => until))
      return { type_text, amount: sumOf(same.map(({ left }) => left)), expiration_date: moscowTime(first).slice(0, 10) }
    }),
  }
}
