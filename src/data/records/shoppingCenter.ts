import type { DeliveryOption, PickupPoint } from './checkout'

/** One of the chain's shops. */
export interface ShoppingCenter {
  /** The shop's code: stock, reservations and its page's address name it so. */
  source_code: string
  name: string
  /** A city's title. */
  city: string
  city_id: number
  address: string
  street?: string
  /** The nearest metro station. */
  station?: string
  /** Opening hours. */
  schedule: string
  phone: string
  /** Contains "1" when the shop has an atelier. */
  is_atelier: string
  shipping_method: string
  available_options?: DeliveryOption[]
  latitude: number
  longitude: number
  main_image?: string
  popup_image?: string
  shop_scheme_image?: string
}

/** Cities that begin with one letter, as the list of shops groups them. */
interface ShopCityIndexEntry {
  firstChar: string
  citiNames: string[]
}

export interface ShopList {
  cityMap: ShopCityIndexEntry[]
  shoppingCenters: ShoppingCenter[]
}

/** What the points map shows. */
export type MapPoint = ShoppingCenter | PickupPoint
