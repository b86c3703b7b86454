import type {
  CheckoutTotals,
  ChildEstimate,
  ChosenCart,
  CreatedOrder,
  OriginalProductInformation,
  ShippingMethodEstimate,
} from '../../records/checkout'
import { createCollection } from '../../storage/createCollection'
import type { SentOrder } from './sentOrder'

/** What the device keeps of a checkout, so that a reload goes on with it. */
interface CheckoutCache {
  'chosen-cart': ChosenCart | null
  'original-product-information': OriginalProductInformation | null
  'shipping-methods': ShippingMethodEstimate[]
  'shipping-estimates': ChildEstimate[]
  totals: CheckoutTotals
  maxAvailableBonuses: number | string
  'created-order': Partial<CreatedOrder>
  'created-order-list': CreatedOrder[]
  /** While nobody knows what has become of it. */
  'sent-order': SentOrder
}
type Key = keyof CheckoutCache

const collection = () => createCollection('checkout')

/** Null when there is none, or the storage is too slow. */
export const readCheckoutCache = <K extends Key>(key: K) => collection().getItem<CheckoutCache[K]>(key)

/** What was ordered last: one order, several, or none. */
export async function readCreatedOrders(): Promise<CreatedOrder[]> {
  const [orders, order] = await Promise.all([
    readCheckoutCache('created-order-list'),
    readCheckoutCache('created-order'),
  ])
  if (orders?.length) return orders
  return order?.increment_id ? [order as CreatedOrder] : []
}

/** Nobody waits for it: a lost write loses only what a reload would bring back. */
export const keepInCheckoutCache = <K extends Key>(key: K, value: CheckoutCache[K]) =>
  void collection()
    .setItem(key, value)
    .catch(() => {})

/** The order to thank for, or to pay. Those of an earlier checkout no longer count. */
export function keepCreatedOrder(order: CreatedOrder) {
  keepInCheckoutCache('created-order-list', [])
  keepInCheckoutCache('created-order', order)
}

export const removeFromCheckoutCache = (key: Key) =>
  void collection()
    .removeItem(key)
    .catch(() => {})
