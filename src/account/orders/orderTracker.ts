import type { Order, OrderStatusHistoryEntry, OrderTrackingInfo, TrackingCheckpoint } from '@/data/records/order'

/** A status of the order, or a place that the carrier has reported. */
export type OrderTrackerStep = Partial<OrderStatusHistoryEntry & TrackingCheckpoint>

/** The steps of an order so far. If the carrier has reported places, they replace the last status. */
export function orderStatusesTree(
  { status_history }: Pick<Order, 'status_history'>,
  { progressdetail }: OrderTrackingInfo,
): OrderTrackerStep[] {
  return progressdetail.length ? [...status_history.slice(0, -1), ...progressdetail] : status_history
}

/** Whether this is where the order is now. */
export const checkIsStatusActive = (
  step: OrderTrackerStep,
  { status }: Pick<Order, 'status'>,
  tracking: OrderTrackingInfo,
) => (tracking.progressdetail.length ? step.activity === tracking.status : step.status === status)
