import type { AddressDetails } from '@/data/records/address'
import type { CustomerAddress } from '@/data/records/customer'
import { addressAttribute, addressDetails } from './savedAddressText'

const join = (separator: string, ...parts: (string | null | undefined)[]) => parts.filter(Boolean).join(separator)

/** The lines on the card of a saved address: the house, and below it the flat. */
export function addressLines(address: CustomerAddress) {
  const details: AddressDetails = addressDetails(address) ?? {
    city_with_type: address.city,
    street_with_type: address.street?.[0],
    house: address.house,
    flat: address.apartment,
  }
  const { city_with_type: city, settlement_with_type: settlement, house, block_type, block } = details
  return {
    mainAddressBlock: join(
      ', ',
      city || settlement,
      // Without a street, as in many villages, the village's name stands here.
      details.street_with_type || (city && settlement),
      house && join(' ', details.house_type, house),
      block_type && block && `${block_type} ${block}`,
    ),
    minorAddressBlock: join(' ', details.flat_type, details.flat),
  }
}

/** The address in one line: as the customer wrote it, or else put together. */
export function chosenAddressText(address: CustomerAddress) {
  const text = addressAttribute(address, 'string_address')
  if (text) return String(text)
  const { region_with_type, city_with_type, street_with_type, ...details } = addressDetails(address) ?? {}
  const { house_type, house, flat_type, flat } = details
  const known = join(
    ', ',
    region_with_type,
    city_with_type,
    street_with_type,
    house && join(' ', house_type, house),
    flat && join(' ', flat_type, flat),
  )
  const { region, city, street, house: number } = address
  return known || join(', ', typeof region === 'object' ? region.region : '', city, street?.[0], number)
}
