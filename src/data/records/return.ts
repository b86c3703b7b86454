import type { Order } from './order'

/** What a new return can choose from. */
export interface ReturnRequestForm {
  /** By `entity_id`. */
  orders: Record<string, ReturnableOrder>
  /** Where things can be handed in, by the city's title. */
  city_stores: Record<string, { city_id: number; sources: { stock_id: number | string; name: string }[] }>
  /** Their texts by id. */
  reasons: Record<string, string>
}

export interface ReturnableOrder {
  entity_id: number
  increment_id: string
  complete_at: string
  /** First and last day on which it can be handed in, "YYYY-MM-DD". */
  min: string
  max: string
  items: ReturnableItem[]
}

export interface ReturnableItem {
  item_id: number
  sku: string
  name: string
  product_idfmc: string
  size: string
  color: string
  price: number
  return_amount?: number
  image?: string
  url_key?: string
}

/** Until the wizard has loaded its form, the order is the one from the order's own page. */
export type ChosenReturnOrder = ReturnableOrder | Order

/** A photo that a reason asks for. */
export interface ReturnPhotoSlot {
  code: string
  /** Such as "photo_braka.jpg". */
  name?: string
  /** A data URL. */
  content?: string
}

/** A line on its way back. */
export interface ReturnItemSelection extends ReturnableItem {
  /** The reason's text. */
  description_type: string
  description: string
  files: ReturnPhotoSlot[]
}

/** Complete with a city of the customer's own, or with a shop and its city. */
export interface ReturnAddressInfo {
  customCity?: string
  storeId?: number | string
  cityId?: number
}

/** The account that the money goes to. */
export interface RefundRequisite {
  bank_name: string
  firstname: string
  lastname: string
  middlename: string
  /** The bank's own account. */
  ks: string
  rs: string
  bik: string
  purpose_of_payment: string
}

export interface ReturnRequestPayload extends RefundRequisite {
  fullname: string
  customer_id: number
  order_id: number
  telephone: string
  return_date: string
  items: { order_item_id: number; return_reason_id: string; comment: string }[]
  city_id?: number | string
  store_id?: number | string
  custom_city?: string
}

export interface ReturnPhotos {
  sku: string
  order_item_id: number
  images: { name: string; content: string }[]
}

/** A return that the storefront knows. */
export interface ReturnRequest extends Omit<RefundRequisite, 'purpose_of_payment'> {
  id: number
  increment_id: string
  order_increment_id: string
  order_id: number
  created_at: string
  /** "complete" and "canceled" end it. */
  status: string
  status_label: string
  store_name: string
  address: string
  return_date: string
  /** What is paid back. */
  grand_total: number
  shipping_amount: number
  discount_amount: number
  fullname: string
  telephone: string
  customer_email: string
  items: ReturnRequestItem[]
}

export interface ReturnRequestItem {
  entity_id: number
  name: string
  product_idfmc: string
  return_reason: string
  return_amount: number
  row_total: number
  comment: string
  images: { file_name: string }[]
  image?: string
  url_key?: string
}

/** What the printed statement says. */
export interface StatementPrintData {
  full_name: string
  phone_number: string
  return_id: string
  order_id: string
  bank_name: string
  bank_ks: string
  bank_bik: string
  bank_account_number: string
  total_price: number
  email: string
  /** `order` counts from 1. */
  items: { order: number; name: string; qty: number; price: number; reason: string }[]
}
