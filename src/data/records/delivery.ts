import type { PickupPoint } from './checkout'
import type { ShoppingCenter } from './shoppingCenter'

/** A courier, a shop of our own, a partner's pickup point. */
export type DeliveryType = 'courier' | 'vl_pickup' | 'tk_pickup'

/** What one way of delivery offers in one place. */
export interface DeliveryMethodInfo {
  is_available: boolean
  /** Days; 0 is not known. */
  min_delivery_date: number
  max_delivery_date: number
  prices: DeliveryPriceRow[]
  points: (ShoppingCenter | PickupPoint)[]
  /** An order can hold only a few things. */
  qty_position?: boolean
}
export type DeliveryMethods = Record<DeliveryType, DeliveryMethodInfo>

/** The price for order sums between two bounds, in roubles. */
export interface DeliveryPriceRow {
  cart_total_amount_from: number
  /** Empty in the last one. */
  cart_total_amount_to?: number | '' | null
  /** "0" is free, "-1" no delivery. */
  delivery_price: string
  payment_type: 'payment_on_delivery' | 'prepayment'
}

export interface DeliveryTab {
  component: 'DeliveryInfo' | 'DeliveryMap'
  type: DeliveryType
  name: string
  /** The map's own tabs name it so. */
  tabKey: string
}
