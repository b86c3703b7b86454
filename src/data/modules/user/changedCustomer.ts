import { customerAttribute } from '../../customerAttribute'
import type { Customer } from '../../records/customer'

/** The fields that customers can change, besides the attributes. */
const ownFields = ['firstname', 'lastname', 'email', 'gender', 'dob'] as const

/** What a customer changes. `custom_attributes` names only those that change. */
export type CustomerChanges = Partial<
  Pick<Customer, (typeof ownFields)[number] | 'custom_attributes' | 'extension_attributes'>
>

/** What the storefront takes back of a record, besides the attributes. */
const sentFields = [
  ...ownFields,
  'id',
  'group_id',
  'created_at',
  'updated_at',
  'created_in',
  'store_id',
  'website_id',
  'addresses',
  'disable_auto_group_change',
] as const

/** The record to send: all that was not changed goes back as the storefront has it. */
export function changedCustomer(customer: Customer, changes: CustomerChanges): Customer {
  const { custom_attributes = [], extension_attributes, ...fields } = changes
  const whole = { ...customer, ...fields }
  const attributes = new Map(customer.custom_attributes.map(entry => [entry.attribute_code, entry]))
  for (const entry of custom_attributes) attributes.set(entry.attribute_code, entry)
  return {
    ...(Object.fromEntries(sentFields.map(name => [name, whole[name]])) as unknown as Customer),
    email: whole.email.toLowerCase(),
    dob: whole.dob ?? '',
    custom_attributes: [...attributes.values()],
    ...(extension_attributes && { extension_attributes }),
  }
}

/** Whether the storefront has taken over these changes. */
export function hasChanges(customer: Customer, changes: CustomerChanges) {
  const { custom_attributes = [], extension_attributes: _, ...fields } = changes
  const wanted = { ...fields, ...(fields.email && { email: fields.email.toLowerCase() }) }
  return (
    Object.entries(wanted).every(([name, value]) => (customer[name as keyof typeof wanted] ?? '') === (value ?? '')) &&
    custom_attributes.every(({ attribute_code, value }) => customerAttribute(customer, attribute_code) === value)
  )
}
