import type { TrackingCheckpoint } from '@/data/records/order'
import { moscowTime } from '../moscowTime'
import type { StoredOrder } from './orders'

/** How long an order waits for its payment. */
const paymentTime = 40 * 60_000
/** How long a product can be sent back after it was received. */
const returnTime = 14 * 86_400_000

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

/** The states of an order that is to be packed, each with the number of steps before it: see `pace`. */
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

/** Only orders for our own shops travel without a carrier. */
const isOurShop = ({ delivery }: StoredOrder) => delivery.point?.shipping_method === 'vlpickup_vlpickup'

const startOf = ({ method, paidAt, placedAt }: StoredOrder) => (method === 'rbs' ? paidAt : placedAt)

/** The states of an order until `now`. The last one is the present one. */
function stepsOf(order: StoredOrder, now: number): Step[] {
  const { placedAt, method, pace } = order
  const start = startOf(order)
  const cancelledAt = Math.min(order.cancelledAt ?? Infinity, start === undefined ? placedAt + paymentTime : Infinity)
  const road = roads[isOurShop(order) ? 'shop' : 'carrier']
  const steps: Step[] = [
    ...(method === 'rbs' ? [{ status: 'pending_payment' as const, at: placedAt }] : []),
    ...(start === undefined ? [] : road.map(([status, before]) => ({ status, at: start + before * pace }))),
  ].filter(({ at }) => at <= Math.min(now, cancelledAt))
  return cancelledAt <= now ? [...steps, { status: 'canceled', at: cancelledAt }] : steps
}

/** An order's state, and what can be done with it. */
export function standOf(order: StoredOrder, now: number) {
  const steps = stepsOf(order, now)
  const { status, at } = steps.at(-1)!
  const isComplete = status === 'complete'
  return {
    steps,
    status,
    /** When this state began. */
    at,
    isPaid: !!order.paidAt || isComplete,
    canBePaid: status === 'pending_payment',
    canBeCancelled: ['pending_payment', 'pending', 'assembly', 'collected'].includes(status),
    canBeReturned: isComplete && now < at + returnTime,
    returnableUntil: at + returnTime,
  }
}

/** What the carrier reports of an order that it has. */
export function checkpointsOf(order: StoredOrder, now: number): TrackingCheckpoint[] | undefined {
  const { status } = standOf(order, now)
  if (isOurShop(order) || !['shipped_to_dc', 'complete'].includes(status)) return
  const { city } = order.address
  const isCourier = order.delivery.kind === 'courier'
  const way = [
    ['Принят перевозчиком', 'Москва, сортировочный центр'],
    ['Прибыл в город получателя', city],
    [isCourier ? 'Передан курьеру' : 'Ждёт в пункте выдачи', order.delivery.point?.name ?? city],
    ['Вручён получателю', city],
  ]
  return way.flatMap(([activity, deliverylocation], index) => {
    const at = startOf(order)! + (3 + index) * order.pace
    const [date, time] = moscowTime(at).split(' ')
    const deliverydate = date.split('-').reverse().join('.')
    return at <= now ? [{ activity, deliverylocation, deliverydate, deliverytime: time.slice(0, 5) }] : []
  })
}
