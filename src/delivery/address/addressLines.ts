import type { AddressDetails } from '@/data/records/city'
import type { CustomerAddress } from '@/data/records/customer'
import { addressDetails } from './savedAddressText'

const join = (separator: string, ...parts: (string | null | undefined)[]) => parts.filter(Boolean).join(separator)

/** What the card of a saved address says: the house, and below it the flat. */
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
      // A village often has no streets.
      details.street_with_type || (city && settlement),
      house && join(' ', details.house_type, house),
      block_type && block && `${block_type} ${block}`,
    ),
    minorAddressBlock: join(' ', details.flat_type, details.flat),
  }
}
