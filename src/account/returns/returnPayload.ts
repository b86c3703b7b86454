/*
 * Turns the choices kept in the store into what the storefront expects for a new return.
 * `returnPayload` builds the request itself, and `returnPhotos` gathers the pictures separately;
 * both use `isFaulty` to tell which lines need more than a reason.
 */
import { customerAttribute } from '@/data/customerAttribute'
import type { ReturnsState } from '@/data/modules/returns/returns'
import type { Customer } from '@/data/records/customer'
import type { ReturnPhotos, ReturnRequestPayload } from '@/data/records/return'
import { isFaulty } from './returnPhotos'

type Choices = Pick<
  ReturnsState,
  'addressInfo' | 'chosenReturnOrder' | 'productList' | 'requisite' | 'returnDate' | 'returnsData'
>

/** The request for the return that the customer has put together. */
export function returnPayload(customer: Customer, choices: Choices): ReturnRequestPayload {
  const { addressInfo, chosenReturnOrder, productList, requisite, returnDate, returnsData } = choices
  // Without an address all three are undefined, and the request then carries an undefined
  // `custom_city`.
  const { cityId, storeId, customCity } = addressInfo ?? {}
  // Pairs of id and text. The lines hold the text of their reason, so its id is looked up here; an
  // unknown text gives an empty id.
  const reasons = Object.entries(returnsData.reasons)
  // An order must have been chosen, or this throws. City and store count only together: if one is
  // missing, the customer's own city is sent instead.
  return {
    ...requisite,
    fullname: `${customer.firstname} ${customer.lastname}`,
    customer_id: customer.id,
    order_id: chosenReturnOrder!.entity_id,
    telephone: customerAttribute(customer, 'phone') ?? '',
    return_date: returnDate,
    items: productList.map(({ item_id, description_type, description }) => ({
      order_item_id: item_id,
      return_reason_id: reasons.find(([, text]) => text === description_type)?.[0] ?? '',
      comment: isFaulty(description_type) ? description.trim() : '',
    })),
    ...(cityId && storeId ? { city_id: cityId, store_id: storeId } : { custom_city: customCity }),
  }
}

/** The photos of all faulty lines. */
export const returnPhotos = ({ productList }: Choices): ReturnPhotos[] =>
  productList
    .filter(({ description_type }) => isFaulty(description_type))
    .map(({ sku, item_id, files }) => ({
      sku,
      order_item_id: item_id,
      images: files.map(({ name = '', content = '' }) => ({ name, content })),
    }))
