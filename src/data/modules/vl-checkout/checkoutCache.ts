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

/** What the device keeps of a checkout, for a reload. The tab keeps a copy: another one may be at another checkout. */
interface CheckoutCache {
  'chosen-cart': ChosenCart | null
  'original-product-information': OriginalProductInformation | null
  'shipping-methods': ShippingMethodEstimate[]
  'shipping-estimates': ChildEstimate[]
  totals: CheckoutTotals
  /** The customer's coupon, also while the order doesn't have it. */
  coupon: string
  maxAvailableBonuses: number
  /** Who buys, and who else receives the order, where the customer has said so. */
  buyer: PersonalDetails
  recipient: PersonalDetails | null
  /** Where the order goes. */
  place: { point: PickupPoint | null; availability: PickupAvailability | null; addressId: number | null }
  /** The customer's newest order before this one. */
  'newest-order': number | null
  'created-order': Partial<CreatedOrder>
  'created-order-list': CreatedOrder[]
  /** An order without an answer; shared by all tabs. */
  'sent-order': SentOrder
  /** The id of the order for which the phone app shows the bank's page. */
  'order-at-bank': number
}
type Key = keyof CheckoutCache

const collection = () => createCollection('checkout')

const tabPrefix = 'shop/checkout/'
/** With the customer's number: somebody else may have signed in since, in another tab. */
function tabKey(key: string) {
  const customer = safeJsonParse<Customer>(deviceStorage.getItem(currentUserKey))
  return `${tabPrefix}${customer?.id ?? ''}/${key}`
}
const keepInTab = <K extends Key>(key: K, value: CheckoutCache[K] | null) =>
  key === 'sent-order' || tabStorage.setItem(tabKey(key), JSON.stringify(value))

/**
 * Null when nothing is kept, or the storage is too slow. The tab's own copy counts, unless the device has the same
 * checkout: another tab may have changed that since.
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

const tabKeys = () => tabStorage.keys().filter(key => key.startsWith(tabPrefix))

export function emptyCheckoutCache() {
  collection().clear()
  for (const key of tabKeys()) tabStorage.removeItem(key)
}

/** This tab's own copies, to be put back by `restoreTabCopies`. */
export const readTabCopies = () => new Map(tabKeys().map(key => [key, tabStorage.getItem(key) ?? '']))
export const restoreTabCopies = (copies: Map<string, string>) =>
  copies.forEach((text, key) => void tabStorage.setItem(key, text))

/**
 * How far this tab has come with a checkout: it has sent it, and then shown what became of it. Other tabs find the
 * orders, too, but have neither to thank for them nor to tell trackers.
 */
type Progress = 'sent' | 'shown'
const progressKey = `${tabPrefix}progress`
export function progressHere(quoteId: number) {
  const [id, progress] = tabStorage.getItem(progressKey)?.split(' ') ?? []
  return id === String(quoteId) ? (progress as Progress) : undefined
}
export const noteProgress = (quoteId: number, progress: Progress) =>
  tabStorage.setItem(progressKey, `${quoteId} ${progress}`)
export const forgetProgress = () => tabStorage.removeItem(progressKey)
