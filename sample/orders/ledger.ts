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
  /** Missing if the catalogue no longer has the product. */
  productId?: number
  image?: string
  urlKey?: string
}

/** Bonus roubles that didn't come from a purchase. */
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

/** Begins with the last year of the README's customer. */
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

/** All that customers bought and sent back, the newest last. All else about their purchases is computed from this. */
export const ledgerOf = (shop: Shop) => shop.keep(newLedger)
