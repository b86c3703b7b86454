/** Bonus roubles of one kind. */
export interface BonusBalanceByType {
  type_text: 'cashback' | 'promo'
  amount: number
  expiration_date: string
}

/** What a customer can spend. */
export interface UserBonusInfo {
  amount: number
  expired_amount: number
  expiration_date: string
  balance_by_type: BonusBalanceByType[]
  /** False shows a note in place of the history. */
  isBonusHistoryActive: boolean
  /** The most that a customer may type at the checkout. */
  maxSum?: number
}

/** One product of a purchase that earned or spent bonuses. */
export interface BonusHistoryProductLine {
  /** Path below "/catalog/product". */
  image: string
  name: string
  sku: string
  size?: string
  url_key?: string
  /** Roubles paid for the line. */
  row_total_with_discount: number
  bonus: number
  /** Bonuses that are not active yet. */
  bonus_na: number
}

/** Bonuses that came or went. */
export interface BonusHistoryEntry {
  key: string
  reference_type_text: string
  /** "008" is a refund. */
  event_type: string
  event_type_text: string
  order_status: string
  order_status_label: string
  /** Below zero: written off. */
  bonus_total: number
  /** Not active yet; below zero: cancelled. */
  bonus_total_na: number
  bonus_percent: number
  bonus_activation_date: string
  date: string
  /** Empty for what no order has brought. */
  products: BonusHistoryProductLine[]
  delivery_price: number
  discount_amount: number
  subtotal_by_bonuses: number
}
