import type { CustomAttribute } from './checkout'

/** The signed-in customer. */
export interface Customer {
  id: number
  email: string
  /** The address is a placeholder: ask for a real one. */
  is_fake_email?: boolean
  firstname: string
  lastname: string
  /** "DD.MM.YYYY", or empty. */
  dob?: string
  gender?: number
  custom_attributes?: CustomAttribute[]
  /** Only after a sign-in or a registration. */
  extension_attributes?: { login_token?: string }
  redemption?: UserRedemption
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
