/** The cart as the server keeps it. */
export interface CartData {
  /** Id of the quote: checkout and coupons name the cart by it. */
  quote_id: number
  id?: number
  items: CartItemData[]
  /** Number of pieces. */
  items_qty: number
  /** Least and greatest sum of one order, in roubles. Here and below 0 is no limit. */
  min_amount: number
  max_amount: number
  /** Greatest number of pieces in one order. */
  qty_limit: number
  cart_messages: CartMessage[]
  global_messages: CartWarningMessage[]
  checkout_messages: CartWarningMessage[]
  errors: string[]
  totals?: CartTotals
  can_process_to_checkout: boolean
  is_enabled_quote_recommendation_block: boolean
}

export interface CartItemData {
  /** Id of the line. */
  item_id: number
  /** Id of the size, not of the model. */
  product_id: number
  sku: string
  name: string
  qty: number
  /** What the parent quote holds of this line: a change of quantity counts from it. */
  parent_quote_item_qty?: number
  /** Path under "/catalog/product". */
  image: string
  url_key: string
  /** The size's label. */
  size: string
  color: string
  /** Preferred when it is longer than two characters. */
  pexo_color?: string
  manufacturer?: string
  manufacturer_id?: number | string
  option_text_manufacturer?: string
  categories_full_names?: string
  /** The model's code. */
  idmfc: string
  regular_price: number
  special_price: number | null
  price_per_unit: number
  row_total_original: number
  row_total_with_discount: number
  row_correct_total: number
  discount_info: DiscountAmount[]
  available_stocks: { source_code: string; frontend_title: string }[]
  /** Not empty when the line can't be ordered now. */
  error?: string
  errors: string[]
  warning?: string
}

export interface DiscountAmount {
  type?: string
  /** A text, or HTML. */
  title: string
  amount: number
}

export interface CartMessage {
  code:
    | 'min_amount_error'
    | 'max_amount_error'
    | 'qty_limit_error'
    | 'available_select'
    | 'not_available'
    | (string & {})
  /** "%1" stands for the value. */
  message: string
}

export interface CartWarningMessage {
  type: 'cart' | 'global' | 'checkout'
  /** "default" tells that the order will be split, "cart_outdated" that the cart has changed. */
  code: 'default' | 'district_price_rules' | 'cart_outdated' | (string & {})
  message: string
}

export interface CartTotals {
  total_segments: TotalSegment[]
  coupon_code?: string
  discount_amount?: number
  /** What bonuses do to the sum. */
  extension_attributes: {
    used_bonuses: number
    /** Missing where the loyalty programme has to be asked. */
    max_used_bonuses?: number
    global_messages: { type: string; message: string }[]
  }
}

/** A row of the summary. */
export interface TotalSegment {
  code:
    | 'original_subtotal'
    | 'grand_total'
    | 'discount_info'
    | 'coupon_discount_info'
    | 'shipping'
    | 'discount'
    | 'coupon'
    | (string & {})
  title: string
  /** Roubles; the checkout's delivery row may say a text. */
  value: number | string
  /** What a discount is made of. */
  info?: DiscountAmount[]
  couponCode?: string
}

export interface ShortCartInfo {
  items: { product_id: number }[]
  /** Number of pieces. */
  qty: number
}

export interface AddItemsReply extends ShortCartInfo {
  /** Lines that were not added. */
  failed_items: { simple_sku: string; error_text: string }[]
}

/** The coupon of the chosen lines only. */
export interface CouponInfoForSelectedProducts {
  couponCode: string
  /** The lines that it was asked for, with their prices without it. */
  productsInfoForSelectedProducts: Pick<CartItemData, 'item_id' | 'qty' | 'row_total_with_discount'>[]
  totalsByCoupon: TotalSegment[]
  items: CouponItem[]
}

type CouponItem = Pick<CartItemData, 'product_id' | 'discount_info' | 'row_total_with_discount'>

export interface CouponForSelectedProductsReply {
  total_segments: TotalSegment[]
  items: CouponItem[]
}

/** A line to add. */
export interface CartItemRequest {
  /** That of the model. */
  sku: string
  qty: number
  product_option: {
    extension_attributes: { configurable_item_options: { option_id: number; option_value: number }[] }
  }
  simple_sku: string
  /** Id of the size. */
  product_id: number
  /** Both only for a reservation in a shop. */
  channel_id?: 2
  source_code?: string
}

export interface CartRecommendationReply {
  idmfc_list: string[]
  block_title?: string
}

export interface ReservationReply {
  success: boolean
  message?: string
  grand_total?: number
  increment_id?: string
}
