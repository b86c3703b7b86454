import { customerAttribute } from '@/data/customerAttribute'
import { digitsOf } from '@/data/modules/vl-checkout/checkoutRules'
import type { AddressDetails, AddressSuggestion } from '@/data/records/address'
import type { Customer, CustomerAddress } from '@/data/records/customer'
import { addressAttribute, savedAddressText } from './savedAddressText'

/** The fields of a form for an address. */
export interface AddressForm {
  fullName: string
  phoneNumber: string
  deliveryAddress: string
  userComment: string
}

/** An address that is edited keeps its recipient. For a new one, the form begins with the customer. */
function recipientOf(customer: Customer, address?: CustomerAddress) {
  const { firstname = '', lastname = '' } = address ?? customer
  const telephone = address ? address.telephone : customerAttribute(customer, 'phone')
  return { firstname: firstname ?? '', lastname: lastname ?? '', telephone: digitsOf(String(telephone ?? '')) }
}

export function transformDaData(customer: Customer, address?: CustomerAddress): AddressForm {
  const { firstname, lastname, telephone } = recipientOf(customer, address)
  return {
    fullName: `${firstname} ${lastname}`.trim(),
    phoneNumber: telephone,
    deliveryAddress: address ? savedAddressText(address) || address.street?.[0] || '' : '',
    userComment: address ? String(addressAttribute(address, 'comment') ?? '') : '',
  }
}

/** The first word becomes the first name. If the text wasn't changed, the names stay as they were. */
function splitName(fullName: string, { firstname, lastname }: { firstname: string; lastname: string }) {
  const name = fullName.trim()
  if (name === `${firstname} ${lastname}`.trim()) return { firstname, lastname }
  const [first = '', ...others] = name.split(/\s+/)
  return { firstname: first, lastname: others.join(' ') }
}

/** The record to save. Without `address` it is a new address, which becomes the default one. */
export function createAddressObject(
  form: AddressForm,
  { data }: AddressSuggestion,
  customer: Customer,
  address?: CustomerAddress,
): CustomerAddress {
  return {
    ...(address ? { id: address.id } : { default_shipping: true }),
    customer_id: customer.id,
    ...splitName(form.fullName, recipientOf(customer, address)),
    telephone: digitsOf(form.phoneNumber),
    custom_attributes: [
      { attribute_code: 'string_address', value: form.deliveryAddress.trim() },
      { attribute_code: 'comment', value: form.userComment },
      { attribute_code: 'dadata_details', value: JSON.stringify(data ?? {}) },
    ],
  }
}

/** Whether the address is complete down to the house. In a village it needs no street, in a city it does. */
export const validateAddress = ({
  house,
  settlement,
  settlement_with_type,
  city,
  street_with_type,
}: AddressDetails = {}) => !!house && !!(settlement ? settlement_with_type : city && street_with_type)
