/** An order as the customer finds it afterwards. Days and times are texts of the local clock. */
export interface Order {
  entity_id: number
  /** The number that customers read. */
  increment_id: string
  created_at: string
  /** A code; `status_label` may be empty. */
  status: string
  status_label: string
  status_history: OrderStatusHistoryEntry[]
  /** 1 is brought by a courier, all others are fetched. Lists leave 3 out unless they ask for it. */
  channel_id: number
  shipping_description: string
  /** The shop or partner that hands it over. */
  shipping_source_name?: string
  shipping_address?: OrderAddress
  billing_address?: Pick<OrderAddress, 'firstname' | 'lastname' | 'telephone'>
  customer_delivery_date?: string
  customer_delivery_time?: string
  /** The carrier's number, and the page where it can be followed. */
  track_number?: string
  external_tracking_url?: string
  /** What the goods cost. */
  total_due?: number
  /** With the delivery. */
  grand_total: number
  /** Only a paid order has one. */
  payment_status?: string
  /** "rbs" is a card on the bank's page, "cashondelivery" is paid on receipt. */
  payment_method: string
  payment_description?: string
  can_pay?: boolean
  allowed_to_return?: boolean
  order_cancel_request_is_available?: boolean
  items: OrderItem[]
}

export interface OrderAddress {
  firstname: string
  lastname: string
  telephone: string
  city: string
  street?: string
  house?: string
}

/** A delivery that costs something is a line of its own: `isProductDelivery` knows it. */
export interface OrderItem {
  /** That of the size, as in a cart. */
  product_id: number
  product_idfmc: string
  name: string
  url_key?: string
  /** A path below "/catalog/product". */
  image?: string
  product_size_text?: string
  status_label?: string
  qty: number
  /** Of the whole line; one below 0 is not shown. */
  row_correct_total: number
  amount?: number
  available_stocks: { frontend_title: string }[]
  product_options: { simple_sku: string }
}

export interface OrderStatusHistoryEntry {
  status: string
  label: string
  date: string
  time: string
}

/** What the listed orders cost together. */
export interface OrderTotalInfo {
  /** To pay, with the delivery. */
  special_price_total: number
  original_price_total: number
  /** 0 or less. */
  discount_total: number
  items_count: number
  shipping_amount_total: number
}

export interface OrdersHistory {
  items: Order[]
  /** Of all pages. */
  total_count: number
  total_info: OrderTotalInfo
}

/** What the account shows: orders, or purchases in shops. */
export interface LoadedOrders extends Partial<Omit<OrdersHistory, 'items'>> {
  items: Order[] | OfflineOrder[]
  /** The question that these answer: a page that asks another one must not show them. */
  question: string
}

/** What the carrier tells of an order. */
export interface OrderTrackingInfo {
  /** The `activity` of the checkpoint that it has reached. */
  status?: string
  /** None where the carrier reports none. */
  progressdetail: TrackingCheckpoint[]
}

export interface TrackingCheckpoint {
  activity: string
  deliverylocation?: string
  deliverydate?: string
  deliverytime?: string
}

/** The storefront's answer to a repeated order. */
export interface ReorderResult {
  errors: { message: string }[]
}

/** A purchase in one of the chain's shops. */
export interface OfflineOrder {
  id: number | string
  date: string
  items: OfflineOrderItem[]
}

export interface OfflineOrderItem {
  /** The article's. */
  code: string
  name: string
  amount: number
  size: string
  /** Missing, like the picture and the page, where the catalogue no longer has the thing. */
  product_id?: number
  /** A path below "/catalog/product/". */
  product_image?: string
  product_url_key?: string
  /** It can be reviewed; the message says why not, or when. */
  commentable: boolean
  commentable_message: string
}
