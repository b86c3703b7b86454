/*
 * Lists, saves and deletes the addresses in a customer's record. Each handler changes that record
 * and then answers with the whole list, so the client gets the new state and the defaults at once.
 * Saving also fills in the separate address fields from the search result that came along.
 */
import type { AddressDetails } from '@/data/records/address'
import type { CustomerAddress, CustomerAddressList } from '@/data/records/customer'
import { type Answers, type Call, Refusal } from '../answers'
import { customerOf } from '../customers/customerOf'

function listOf(call: Call): CustomerAddressList {
  const { addresses, default_billing, default_shipping } = customerOf(call).record
  return { items: addresses, default_billing, default_shipping }
}

/** Copies what the address search knows into the address's own fields. */
function withPlace(address: CustomerAddress): CustomerAddress {
  const details = address.custom_attributes?.find(({ attribute_code }) => attribute_code === 'dadata_details')?.value
  // An address without search details is saved with the fields it came with.
  if (typeof details !== 'string' || !details) return address
  // The details arrive as JSON text inside an attribute. A place that has no city gives its
  // settlement instead.
  const { city, settlement, region_with_type, street_with_type, house, flat }: AddressDetails = JSON.parse(details)
  return {
    ...address,
    city: city || settlement || '',
    street: [street_with_type ?? ''],
    house: house ?? '',
    apartment: flat ?? '',
    region: { region: region_with_type ?? '', region_id: 0 },
    country_id: 'RU',
  }
}

/** Where couriers bring a customer's orders. */
export const addresses: Answers = {
  'GET /api/ext/bx-user/user-address-list': listOf,

  'POST /api/ext/bx-user/user-address': (call: Call<{ address: CustomerAddress }>) => {
    const { record } = customerOf(call)
    // The flag is taken off the address, because the default is kept once, as an id on the record.
    const { default_shipping, ...address } = call.body.address
    const list = record.addresses ?? []
    const isKnown = list.some(({ id }) => id === Number(address.id))
    // An id that isn't in the list is refused, not added as new. Without an id, the address is a
    // new one and gets its id below.
    if (address.id && !isKnown) throw new Refusal('Этого адреса больше нет')
    const id = isKnown ? Number(address.id) : call.shop.newId()
    const saved = withPlace({ ...address, id })
    record.addresses = isKnown ? list.map(other => (other.id === id ? saved : other)) : [...list, saved]
    // The first address becomes the default even if the customer didn't ask for it. `list` is
    // still the list from before saving.
    if (default_shipping || !list.length) record.default_shipping = id
    return listOf(call)
  },

  'POST /api/ext/bx-user/user-address-delete': (call: Call<{ addressId: number | string }>) => {
    const { record } = customerOf(call)
    record.addresses = record.addresses?.filter(({ id }) => id !== Number(call.body.addressId))
    // Runs after the removal, so the default passes to the first address that is left, or to none
    // if that was the last.
    if (record.default_shipping === Number(call.body.addressId)) record.default_shipping = record.addresses?.[0]?.id
    return listOf(call)
  },
}
