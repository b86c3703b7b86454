import type { StoredOrder } from './orders'

const minute = 60_000
/** How long an order waits for its payment. */
const paymentTime = 40 * minute

export const statusLabels = {
  pending_payment: 'Ждём оплату',
  pending: 'В обработке',
  assembly: 'На сборке',
  collected: 'Собран и Упакован',
  shipped_to_dc: 'Передан в ТК',
  ready_for_issue: 'Готов к выдаче',
  complete: 'Выполнен',
  canceled: 'Отменён',
}
type Status = keyof typeof statusLabels

/** Minutes after which an order that is to be packed gets so far. */
const roads: Record<'shop' | 'carrier', [Status, number][]> = {
  shop: [
    ['pending', 0],
    ['assembly', 1],
    ['collected', 2],
    ['ready_for_issue', 3],
    ['complete', 6],
  ],
  carrier: [
    ['pending', 0],
    ['assembly', 1],
    ['collected', 2],
    ['shipped_to_dc', 3],
    ['complete', 6],
  ],
}

export interface Step {
  status: Status
  at: number
}

/** Our shops hand over what they really have; all else travels with a carrier. */
const roadOf = ({ delivery }: StoredOrder) =>
  delivery.point?.shipping_method === 'vlpickup_vlpickup' ? roads.shop : roads.carrier

/** Where an order has been until `now`. The last step is where it stands. */
export function stepsOf(order: StoredOrder, now: number): Step[] {
  const { placedAt, paidAt, method } = order
  const isPaidFirst = method === 'rbs'
  const start = isPaidFirst ? paidAt : placedAt
  const lapsesAt = isPaidFirst && !paidAt ? placedAt + paymentTime : Infinity
  const cancelledAt = Math.min(order.cancelledAt ?? Infinity, lapsesAt)
  const steps: Step[] = [
    ...(isPaidFirst ? [{ status: 'pending_payment' as const, at: placedAt }] : []),
    ...(start ? roadOf(order).map(([status, minutes]) => ({ status, at: start + minutes * minute })) : []),
  ]
  const until = steps.filter(({ at }) => at <= Math.min(now, cancelledAt))
  return cancelledAt <= now ? [...until, { status: 'canceled', at: cancelledAt }] : until
}

/** Where an order stands, and what can be done with it. */
export function standOf(order: StoredOrder, now: number) {
  const steps = stepsOf(order, now)
  const { status, at } = steps.at(-1)!
  return {
    steps,
    status,
    /** Since when. */
    at,
    isPaid: !!order.paidAt || status === 'complete',
    canBePaid: status === 'pending_payment',
    canBeCancelled: ['pending_payment', 'pending', 'assembly', 'collected'].includes(status),
  }
}
