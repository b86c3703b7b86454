import { safeJsonParse } from '@/core/safeJsonParse'
import type { AddressDetails } from '@/data/records/address'
import type { CustomerAddress } from '@/data/records/customer'

type AttributeCode = NonNullable<CustomerAddress['custom_attributes']>[number]['attribute_code']

export const addressAttribute = ({ custom_attributes }: CustomerAddress, code: AttributeCode) =>
  custom_attributes?.find(({ attribute_code }) => attribute_code === code)?.value

/** What the address search has found out about a saved address, if anything. */
export function addressDetails(address: CustomerAddress) {
  const details = addressAttribute(address, 'dadata_details')
  return typeof details === 'string' ? safeJsonParse<AddressDetails>(details) : ((details as AddressDetails) ?? null)
}

/** A saved address in one line: as the customer wrote it, or else put together. */
export function savedAddressText(address: CustomerAddress): string {
  const text = addressAttribute(address, 'string_address')
  if (typeof text === 'string') return text
  const details = addressDetails(address)
  if (!details) return address.street?.[0] ?? ''
  const { city_with_type, street_with_type, house_type, house, flat_type, flat } = details
  const parts = [[city_with_type], [street_with_type], [house_type, house], [flat_type, flat]]
  return parts.map(words => words.map(word => word ?? '').join(' ')).join(', ')
}
