import { deviceStorage } from '@/core/deviceStorage'
import { safeJsonParse } from '@/core/safeJsonParse'
import { tabStorage } from '@/core/tabStorage'
import type {
  CheckoutTotals,
  ChildEstimate,
  ChosenCart,
  CreatedOrder,
  OriginalProductInformation,
  PersonalDetails,
  PickupAvailability,
  PickupPoint,
  ShippingMethodEstimate,
} from '../../records/checkout'
import type { Customer } from '../../records/customer'
import { createCollection } from '../../storage/createCollection'
import { currentUserKey } from '../../storage/userKeys'
import type { SentOrder } from './sentOrder'

/** What the device keeps of a checkout, so that a reload goes on with it; and the tab, since others may be at another one. */
interface CheckoutCache {
  'chosen-cart': ChosenCart | null
  'original-product-information': OriginalProductInformation | null
  'shipping-methods': ShippingMethodEstimate[]
  'shipping-estimates': ChildEstimate[]
  totals: CheckoutTotals
  /** The customer's code, also while the order doesn't have it. */
  coupon: string
  maxAvailableBonuses: number
  /** Who buys, and who else receives the order, where the customer has said so. */
  buyer: PersonalDetails
  recipient: PersonalDetails | null
  /** Where the order goes. */
  place: { point: PickupPoint | null; availability: PickupAvailability | null; addressId: number | null }
  'created-order': Partial<CreatedOrder>
  'created-order-list': CreatedOrder[]
  /** While nobody knows what has become of it. Of all tabs. */
  'sent-order': SentOrder
  /** The id of the order for which the phone app shows the bank's page. */
  'order-at-bank': number
}
type Key = keyof CheckoutCache

const collection = () => createCollection('checkout')

const tabPrefix = 'shop/checkout/'
/** Somebody else may have signed in since, in another tab. */
function tabKey(key: string) {
  const customer = safeJsonParse<Customer>(deviceStorage.getItem(currentUserKey))
  return `${tabPrefix}${customer?.id ?? ''}/${key}`
}
const keepInTab = <K extends Key>(key: K, value: CheckoutCache[K] | null) =>
  key === 'sent-order' || tabStorage.setItem(tabKey(key), JSON.stringify(value))

/**
 * Null when there is none, or the storage is too slow. The tab's own copy counts; but of one checkout in several tabs, the
 * device knows what has become.
 */
export async function readCheckoutCache<K extends Key>(key: K): Promise<CheckoutCache[K] | null> {
  const [kept, cart] = await Promise.all([
    collection().getItem<CheckoutCache[K]>(key),
    collection().getItem<ChosenCart>('chosen-cart'),
  ])
  const ownText = tabStorage.getItem(tabKey(key))
  const ownCart = safeJsonParse<ChosenCart>(tabStorage.getItem(tabKey('chosen-cart')))
  const isSame = !!cart && cart.quote_id === ownCart?.quote_id
  if (ownText && !isSame) return safeJsonParse<CheckoutCache[K]>(ownText)
  if (kept) keepInTab(key, kept)
  return kept
}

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
export function keepInCheckoutCache<K extends Key>(key: K, value: CheckoutCache[K]) {
  keepInTab(key, value)
  collection()
    .setItem(key, value)
    .catch(() => {})
}

/** The order to thank for, or to pay. Those of an earlier checkout no longer count. */
export function keepCreatedOrder(order: CreatedOrder) {
  keepInCheckoutCache('created-order-list', [])
  keepInCheckoutCache('created-order', order)
}

export function removeFromCheckoutCache(key: Key) {
  keepInTab(key, null)
  collection()
    .removeItem(key)
    .catch(() => {})
}

export function emptyCheckoutCache() {
  collection().clear()
  for (const key of tabStorage.keys()) if (key.startsWith(tabPrefix)) tabStorage.removeItem(key)
}

// Which checkout this tab has sent, until the trackers have heard of its orders: other tabs find them, too.
const sentHereKey = `${tabPrefix}sent-here`
export const isSentHere = ({ quote_id }: ChosenCart) => tabStorage.getItem(sentHereKey) === String(quote_id)
export const noteSentHere = ({ quote_id }: ChosenCart) => tabStorage.setItem(sentHereKey, String(quote_id))
export const forgetSentHere = () => tabStorage.removeItem(sentHereKey)
