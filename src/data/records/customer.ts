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
  /** 1 is male, 2 is female, 0 is not told. */
  gender?: number
  custom_attributes?: CustomAttribute[]
  /** Only after a sign-in or a registration. */
  extension_attributes?: { login_token?: string }
  loyalty_program?: LoyaltyProgramInfo
  /** Asks for the personal discounts of this customer. */
  need_check_customer_segment?: boolean
  is_password_set?: boolean
  redemption?: UserRedemption
  // The profile sends these back unchanged.
  group_id?: number
  created_at?: string
  updated_at?: string
  created_in?: string
  store_id?: number
  website_id?: number
  disable_auto_group_change?: number
}

export interface LoyaltyProgramInfo {
  /** null: never joined; 1: member. */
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

/** This device's registration for push messages. */
export interface WebPushData {
  id: number | string | null
  token: string
  /** The device that confirmation codes are pushed to. */
  is_main_device?: boolean
  customer_id?: number | null
  can_send_push?: boolean
}
