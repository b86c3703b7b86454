import type { CustomerAddress } from './records/customer'

/** As the customer wrote it, or else by its fields. */
function placeOf({ custom_attributes = [], city, street, house, apartment }: CustomerAddress) {
  const text = custom_attributes.find(({ attribute_code }) => attribute_code === 'string_address')?.value
  return text || [city, street, house, apartment].join()
}

/** Whether a saved address still means the same place: it may have been changed on another device. */
export const isSamePlace = (one: CustomerAddress, other: CustomerAddress) => placeOf(one) === placeOf(other)
