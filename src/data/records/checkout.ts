import type { CartData, CartItemData, CartTotals } from './cart'
import type { OrderItem } from './order'

/** The lines that go through one checkout: a cart, or what the server made of it. */
export interface ChosenCart extends Pick<CartData, 'items' | 'items_qty'> {
  /** The checkout's own quote: later calls name it. */
  quote_id: number
  /** The shipments, when there are several. Missing while that isn't known. */
  child_quotes?: ChildQuote[]
  /** By these texts an error tells that the cart has changed. */
  checkout_messages?: CheckoutErrorMessage[]
  checkoutWarningMessages?: string[]
  /** What this cart has become: such a cart can't be ordered again. */
  orders?: Pick<CreatedOrder, 'entity_id' | 'increment_id'>[]
}

/** One shipment of several. */
export interface ChildQuote {
  quote_id: number
  items: CartItemData[]
  grand_total: number
}

/** The answer to a choice of lines: often only the quote's number. What else it has replaces what the cart says. */
export interface SetProductsResult
  extends Partial<Omit<ChosenCart, 'quote_id' | 'orders' | 'checkoutWarningMessages'>> {
  quote_id: number
  /** Holds "pickup" or "delivery": what the customer used last. */
  last_shipping_method: string
  /** `source_code` of a pickup point. */
  pickup_point_id?: string
  /** A city's title. */
  city_of_default_pickup_point?: string
  customer_last_address_id?: number
}

export interface ShippingEstimateReply {
  /** Missing where the answer is a failure. */
  parent_estimate?: ShippingMethodEstimate[]
  child_estimates?: ChildEstimate[]
  error_message?: string
  availability?: PickupAvailability[]
}

export interface ChildEstimate {
  quote_id: number
  estimates: ShippingMethodEstimate[]
}

/** A way of delivery on offer. A courier has "carrier" in both codes, a pickup "pickup" in `method_code`. */
export interface ShippingMethodEstimate {
  carrier_code: string
  method_code: string
  method_title: string
  date?: string
  time?: string
  extension_attributes: {
    method_description?: string
    /** Why it is not offered in this city. */
    city_error?: string
    error?: string
    /** Those that the customer chooses from; without any, nothing has to be chosen. */
    delivery_days: { date: string; intervals: string[] }[]
    /** Days from today. */
    min_delivery_date?: number
    max_delivery_date?: number
    available_options: DeliveryOption[]
    availability: PickupAvailability[]
  }
}

/** A service that comes with a delivery: trying on, paying by card. */
export interface DeliveryOption {
  code?: string
  text: string
  image: string
  sort: number
}

export interface PickupPoint {
  /** The point's id. */
  source_code: string
  terminal_id?: string
  /** "vlpickup_vlpickup" is a shop of our own; others name the partner. */
  shipping_method: string
  name: string
  address: string
  /** The same as the storefront wrote it, perhaps with `&quot;`: orders return it so. */
  sentAddress?: string
  city: string
  region: string
  region_id: number | string
  country_id: string
  postcode: string
  schedule: string
  station?: string
  is_dressing_room?: boolean
  available_options: DeliveryOption[]
  latitude: number
  longitude: number
  /** Set by the app: highlighted on the map and not chosen yet. */
  preselect?: boolean
}

export interface PickupPointsReply {
  stocks: PickupPoint[]
  /** Empty without one, as `payment_error` is. */
  error_message: string
}

/** A way in which a shop can hand over a shipment; "pvz" is the plain one. */
export interface PickupAvailability {
  code: string
  items: { item_id: number; qty_available: number }[]
}

export interface PaymentMethod {
  /** "rbs" is a card on the bank's page. */
  code: string
  title: string
  description?: string
}

export interface ShippingInformationReply {
  payment_methods: PaymentMethod[]
  payment_error: string
}

export type CheckoutTotals = CartTotals

export interface OrderedItem extends Pick<CartItemData, 'name' | 'image'> {
  product_options: {
    simple_sku: string
    attributes_info?: { label: string; option_text: string; child_product_id: number }[]
  }
  // Read by trackers alone:
  product_id?: number
  product_idfmc?: string
  child_sku?: string
  qty_ordered?: number
  row_total?: number
  row_total_with_discount?: number
}

export interface CreatedOrder {
  entity_id: number
  increment_id: string
  payment: { method: string }
  /** The bank's page, for an online payment. */
  payment_link?: string
  /** Once it is paid. */
  payment_status?: string
  /** The latter if it was paid later, from the account. */
  items: (OrderedItem | OrderItem)[]
  shipping_address?: { send_sms?: boolean | number | string; email?: string }
  // Of an order that was split:
  quote_id?: number
  /** Holds the code of the way of delivery. */
  shipping_method?: string
  total_item_count?: number
  shipping_amount?: number
  grand_total?: number
  customer_delivery_date?: string
  customer_delivery_time?: string
}

export interface OrderPlaceData {
  customer_order_info: PersonalDetails
  payment_method: { method: string }
  test_variant_catalog: string
  /** The customer's ids with trackers. */
  ga_cid: string | null
  yandex_metrica_client_id: string | null
}

/** The buyer, and who receives the order if it is somebody else. */
export interface PersonalDetails {
  firstname: string
  lastname: string
  telephone: string
  another_recipient_firstname?: string
  another_recipient_lastname?: string
  another_recipient_telephone?: string
}

export interface CustomAttribute<Code extends string = string> {
  attribute_code: Code
  value: string
}

/** Whether the person is told of the shipment by SMS. */
interface SmsAttribute {
  attribute_code: 'send_sms'
  value: boolean
}

export type ShippingAddressPayload = CourierAddressPayload | PickupAddressPayload

export interface CourierAddressPayload extends PersonalDetails {
  customerAddressId: number
  country_id: string
  city: string
  region: string
  region_id: number | string
  send_sms: boolean | number
  customAttributes: SmsAttribute[]
}

export interface PickupAddressPayload extends PersonalDetails {
  street: string[]
  city: string
  region: string
  region_id: number | string | null
  countryId: string
  postcode: string
  custom_attributes: (CustomAttribute<'cdek_terminal_id' | 'terminal_id' | 'tmp_shipping_method'> | SmsAttribute)[]
  extension_attributes?: { selected_availability_type?: string }
}

/** A chosen delivery slot; both are empty until it is chosen. */
export interface ShippingTimeChoice {
  delivery_date: string
  delivery_time_interval: string
}

/** What the chosen lines cost at first: by `quote_id` of the shipment, then by `product_id`. */
export type OriginalProductInformation = Record<
  string,
  Record<string, Pick<CartItemData, 'row_total_with_discount' | 'row_correct_total' | 'qty'>>
>

/** "cart_outdated" marks the server's errors which mean that the cart has changed. */
export interface CheckoutErrorMessage {
  code: string
  message: string
}
