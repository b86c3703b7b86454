import type { Shop } from '../Shop'
import { earlierOrders } from './earlierOrders'
import { earlierPurchases } from './earlierPurchases'
import { earlierReturns } from './earlierReturns'
import type { StoredOrder } from './orders'
import type { StoredReturn } from './returns'

/** What a customer bought in one of our shops. */
export interface ShopPurchase {
  id: number
  customerId: number
  at: number
  lines: ShopPurchaseLine[]
}

export interface ShopPurchaseLine {
  code: string
  name: string
  size: string
  price: number
  /** Missing where the catalogue no longer has the thing. */
  productId?: number
  image?: string
  urlKey?: string
}

/** Bonus roubles that no purchase has brought. */
export interface Gift {
  customerId: number
  title: string
  amount: number
  at: number
}

interface Ledger {
  orders: StoredOrder[]
  returns: StoredReturn[]
  purchases: ShopPurchase[]
  gifts: Gift[]
}

/** The year that the README's customer has behind her. */
function newLedger(): Ledger {
  const now = Date.now()
  const orders = earlierOrders(now)
  return {
    orders,
    returns: earlierReturns(orders, now),
    purchases: earlierPurchases(now),
    gifts: [{ customerId: 500, title: 'Подарок ко дню рождения', amount: 500, at: now - 20 * 86_400_000 }],
  }
}

/** All that customers bought and sent back, the newest last. Whatever is told of a customer's purchases follows from it. */
export const ledgerOf = (shop: Shop) => shop.keep(newLedger)
