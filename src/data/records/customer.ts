import type { CustomAttribute } from './checkout'

/** The signed-in customer. */
export interface Customer {
  id: number
  email: string
  /** The address is a placeholder: ask for a real one. */
  is_fake_email?: boolean
  firstname: string
  lastname: string
  /** "YYYY-MM-DD", or empty. */
  dob?: string
  /** 1 is male, 2 is female, 0 is unknown. */
  gender?: number
  addresses: CustomerAddress[]
  /** Ids of addresses, where there are any. */
  default_billing?: number
  default_shipping?: number
  custom_attributes: CustomAttribute[]
  /** The first only after a sign-in or a registration, the second only on its way to the server. */
  extension_attributes?: { login_token?: string; confirm_phone_token?: string }
  loyalty_program?: LoyaltyProgramInfo
  /** Some discounts are for this customer's segment: the product page asks for it. */
  need_check_customer_segment?: boolean
  is_password_set?: boolean
  redemption?: UserRedemption
  // The profile sends these back as they came.
  group_id?: number | string
  created_at?: string
  updated_at?: string
  created_in?: string
  store_id?: number | string
  website_id?: number | string
  disable_auto_group_change?: number | string
}

export interface LoyaltyProgramInfo {
  /** Null for who never joined; the level counts for 1, a member, and for 2. */
  status: number | null
  is_staff?: boolean
  current_level?: { percent_discount: number }
  next_level?: { percent_discount: number; remained_sum: number } | null
}

/** What share of the orders the customer kept. */
export interface UserRedemption {
  percent: number
  orders_complete_amount: number
  return_amount: number
  orders_start_date: string
}

/** A saved delivery address. */
export interface CustomerAddress {
  id?: number
  customer_id?: number
  firstname: string
  lastname: string
  telephone: string
  default_shipping?: boolean
  /** "string_address" is the whole address as the customer wrote it, "dadata_details" JSON of what is known of it. */
  custom_attributes?: { attribute_code: 'string_address' | 'comment' | 'dadata_details'; value: string | object }[]
  street?: string[]
  city?: string
  house?: string
  apartment?: string
  region?: { region: string; region_id: number | string } | string
  region_id?: number | string
  country_id?: string
}

export interface CustomerAddressList {
  items: CustomerAddress[]
  default_billing?: number
  default_shipping?: number
}

/** One of the customer's own promo codes. */
export interface UserCoupon {
  title: string
  /** Plain text, or HTML. */
  description: string
  dates: string
  promo_code: string
}

/** A card or a bank account that refunds can go to. */
export interface UserRequisite {
  entity_id: number
  type: 'card' | 'rs'
  /** The customer's own name for it. */
  detail_name: string
  firstname: string
  lastname: string
  midlename: string
  card_number?: string
  /** Of an account: its number, and the bank's code. */
  rs?: string
  bik?: string
}

/** This device's registration for push messages. */
export interface WebPushData {
  id: number | string | null
  token: string
  /** The device that confirmation codes are pushed to. */
  is_main_device?: boolean
  customer_id?: number | null
  can_send_push?: boolean
}
