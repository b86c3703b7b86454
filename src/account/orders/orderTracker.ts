import type { Order, OrderStatusHistoryEntry, OrderTrackingInfo, TrackingCheckpoint } from '@/data/records/order'

/** A state of the order, or a place that the carrier tells of. */
export type OrderTrackerStep = Partial<OrderStatusHistoryEntry & TrackingCheckpoint>

/** The way of an order so far. Where the carrier knows more, its checkpoints stand for the last state. */
export function orderStatusesTree(
  { status_history }: Pick<Order, 'status_history'>,
  { progressdetail }: OrderTrackingInfo,
): OrderTrackerStep[] {
  return progressdetail.length ? [...status_history.slice(0, -1), ...progressdetail] : status_history
}

/** The order stands at this step. */
export const checkIsStatusActive = (
  step: OrderTrackerStep,
  { status }: Pick<Order, 'status'>,
  tracking: OrderTrackingInfo,
) => (tracking.progressdetail.length ? step.activity === tracking.status : step.status === status)
