/*
 * Describes a stored return and works out its state from the clock. No status is saved:
 * returnStandOf derives it from the times of request and refusal.
 */
import type { RefundRequisite } from '@/data/records/return'
import type { StoredOrder } from './orders'

export interface StoredReturn extends Omit<RefundRequisite, 'purpose_of_payment'> {
  id: number
  number: string
  /**
   * The order itself and not its id, as stateOf finds returns by comparing the object.
   */
  order: StoredOrder
  fullname: string
  telephone: string
  /** The shop that takes the products back; undefined in a city without one. */
  store?: { name: string; address: string }
  city: string
  /** "YYYY-MM-DD" */
  returnDate: string
  lines: ReturnedLine[]
  requestedAt: number
  refusedAt?: number
  pace: number
  isRestocked?: boolean
}

interface ReturnedLine {
  /** The id of the order's line. */
  itemId: number
  reason: string
  comment: string
  photos: string[]
}

/**
 * The order matters: the index is the number of paces since the request.
 */
const steps = ['return_requested', 'return_accepted', 'return_processing', 'complete'] as const
export const returnLabels = {
  return_requested: 'Оформлена заявка на возврат',
  return_accepted: 'Возврат принят',
  return_processing: 'Возврат выполняется',
  complete: 'Возврат выполнен',
  canceled: 'Возврат отклонен',
}

/**
 * A refusal that has taken effect wins over any step. With a pace of 60 000, 150 000 ms after the
 * request give step 2, "return_processing", reached at 120 000; from 180 000 on it stays
 * "complete". The time asked for must not precede the request.
 */
export function returnStandOf({ requestedAt, refusedAt = Infinity, pace }: StoredReturn, now: number) {
  if (refusedAt <= now) return { status: 'canceled' as const, at: refusedAt }
  const step = Math.min(Math.floor((now - requestedAt) / pace), steps.length - 1)
  return { status: steps[step], at: requestedAt + step * pace }
}
