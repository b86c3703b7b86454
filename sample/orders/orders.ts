import { randomUUID } from 'node:crypto'
import type { CartItemData } from '@/data/records/cart'
import type { OrderedItem, ShippingTimeChoice } from '@/data/records/checkout'
import type { OrderAddress } from '@/data/records/order'
import type { Delivery } from '../checkout/quotes'
import type { Shop } from '../Shop'
import { ledgerOf } from './ledger'
import { orderNumber } from './orderNumber'

export type OrderedLine = CartItemData & OrderedItem

export interface StoredOrder {
  id: number
  /** The number that customers read. */
  number: string
  customerId: number
  /** The checkout's quote that it came from. */
  quoteId: number
  /** It is one of several from one checkout. */
  isSplit: boolean
  /** 3 for an order of the old phone app. If left out, it follows from the delivery. */
  channel?: number
  lines: OrderedLine[]
  shipping: number
  /** The sum to pay, with the delivery. */
  total: number
  /** "rbs" is paid at the bank, "cashondelivery" on receipt. */
  method: string
  /** Part of the address of the bank's page, so that nobody can guess it. */
  paymentId: string
  delivery: Omit<Delivery, 'recipient'>
  hearsBySms: boolean
  /** Where it goes, and to whom. */
  address: OrderAddress
  slot?: ShippingTimeChoice
  placedAt: number
  paidAt?: number
  cancelledAt?: number
  /** How long each step of its way takes, in milliseconds. */
  pace: number
  /** Its pieces are back in stock. */
  isRestocked?: boolean
}

const minute = 60_000

/** All orders, the newest last. */
export const getOrders = (shop: Shop) => ledgerOf(shop).orders

type NewOrder = Omit<StoredOrder, 'id' | 'number' | 'paymentId' | 'placedAt' | 'pace'>

export function addOrder(shop: Shop, data: NewOrder) {
  const id = shop.newId()
  const made = { id, number: orderNumber(id), paymentId: randomUUID(), placedAt: shop.now(), pace: minute }
  const order: StoredOrder = { ...data, ...made }
  getOrders(shop).push(order)
  return order
}

/** Where the customer's last order went. */
export const lastDelivery = (shop: Shop, customerId: number) =>
  getOrders(shop).findLast(order => order.customerId === customerId)?.delivery
