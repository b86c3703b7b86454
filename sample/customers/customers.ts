import type { Customer } from '@/data/records/customer'
import { moscowTime } from '../moscowTime'
import type { Shop } from '../Shop'

/** A customer's record, which the app gets, with what only the storefront knows. */
export interface StoredCustomer {
  id: number
  record: Customer
  /** Empty until one is set. Kept as plain text, since all these customers are made up. */
  password: string
  /** The city that the customer chose last. */
  cityId?: number
  /** The level was given to the customer, not reached by purchases. */
  isLevelGranted: boolean
}

/** The customer whom the README names. */
export const readmeCustomerId = 500
const first = {
  firstname: 'Анна',
  lastname: 'Королёва',
  email: 'anna@example.com',
  phone: '79000000001',
  // The number in the loyalty programme: without it there are no bonuses.
  custom_attributes: [{ attribute_code: 'bpm_contact_id', value: 'sample-500' }],
  loyalty_program: { status: 1 },
}
/** Others, for whom the account looks different. They have the same password. */
const others: CustomerData[] = [
  {
    firstname: 'Игорь',
    lastname: 'Савельев',
    email: 'staff@example.com',
    phone: '79000000002',
    gender: 1,
    loyalty_program: { status: 1, is_staff: true, current_level: { percent_discount: 15 }, next_level: null },
  },
  { firstname: 'Вера', lastname: 'Новикова', email: 'never-joined@example.com', phone: '79000000003' },
  // Has no phone, and signs in by a letter that leads to a new password.
  { firstname: 'Олег', lastname: 'Тихонов', email: 'no-phone@example.com', phone: '', gender: 1 },
]
const newCustomers = (): StoredCustomer[] => [
  createCustomer(readmeCustomerId, first, 'velmora-1'),
  ...others.map((data, index) => createCustomer(490 + index, data, 'velmora-1')),
]

/** The phone may be empty. */
export type CustomerData = Partial<Customer> & { phone: string }

function createCustomer(id: number, { phone, custom_attributes = [], ...data }: CustomerData, password: string) {
  const now = moscowTime(Date.now())
  const attributes = {
    ...(phone && { phone: `7${toPhone(phone)}` }),
    is_email_confirmed: '1',
    electronic_checks_allowed: '1',
    not_use_email: '0',
    not_use_sms: '0',
    ...Object.fromEntries(custom_attributes.map(({ attribute_code, value }) => [attribute_code, value])),
  }
  const record: Customer = {
    id,
    firstname: 'Анна',
    lastname: 'Королёва',
    email: `anna${id}@example.com`,
    dob: '1990-05-14',
    gender: 2,
    group_id: 1,
    created_at: now,
    updated_at: now,
    created_in: 'Velmora',
    store_id: 1,
    website_id: 1,
    disable_auto_group_change: 0,
    loyalty_program: { status: null },
    need_check_customer_segment: false,
    addresses: [],
    ...structuredClone(data),
    custom_attributes: Object.entries(attributes).map(([attribute_code, value]) => ({ attribute_code, value })),
  }
  return { id, record, password, isLevelGranted: !!data.loyalty_program?.current_level }
}

/** Phones come in many forms; their last ten digits tell who it is. */
export const toPhone = (text: string | number) => String(text).replace(/\D/g, '').slice(-10)

export const phoneOf = ({ record }: StoredCustomer) =>
  toPhone(record.custom_attributes!.find(({ attribute_code }) => attribute_code === 'phone')?.value ?? '')

export const getCustomers = (shop: Shop) => shop.keep(newCustomers)

export const findByPhone = (shop: Shop, phone: string) =>
  getCustomers(shop).find(customer => toPhone(phone) && phoneOf(customer) === toPhone(phone))

export const findByEmail = (shop: Shop, email: string) =>
  getCustomers(shop).find(({ record }) => record.email.toLowerCase() === email.trim().toLowerCase())

export function addCustomer(shop: Shop, data: CustomerData, password = '') {
  const customer = createCustomer(shop.newId(), data, password)
  getCustomers(shop).push(customer)
  return customer
}

/** The record that the app gets. */
export const toRecord = ({ record, password }: StoredCustomer): Customer => ({ ...record, is_password_set: !!password })
