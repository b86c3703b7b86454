/*
 * Turns the checkout's state and a chosen place into the two addresses that the storefront takes,
 * for a courier or for a pickup point. Both ways start from one record with the buyer's name and
 * phone, and the billing address keeps to it. The shipping address also gets what `recipientOf`
 * gives: the other recipient's details, if complete, and the SMS choice that goes with them.
 * Nothing here changes the state.
 */
import type { CourierAddressPayload, PickupAddressPayload, PickupPoint } from '../../records/checkout'
import type { CustomerAddress } from '../../records/customer'
import { digitsOf, hasOtherRecipient, isOwnShop, ownShopMethod } from './checkoutRules'
import type { CheckoutState } from './vl-checkout.state'

/** One address goes out twice: with the buyer, and with whoever receives the order. */
interface AddressPair<Payload> {
  shippingAddress: Payload
  billingAddress: Payload
}

const smsAttribute = (value: boolean) => ({ attribute_code: 'send_sms' as const, value })

/**
 * The phone goes out as bare digits: "+7 (900) 000-00-01" becomes "79000000001".
 */
const buyerOf = ({ billingPersonalDetails: { firstname, lastname, telephone } }: CheckoutState) => ({
  firstname,
  lastname,
  telephone: digitsOf(telephone),
})

/** What only the recipient's record has. */
function recipientOf(state: CheckoutState) {
  const { shippingPersonalDetails, isSendSmsAboutShipping, isSendSmsRecipientShipping } = state
  // Another recipient whose name or phone is still missing counts as none: no details are added,
  // and the buyer's own SMS choice is sent.
  return hasOtherRecipient(state)
    ? { details: shippingPersonalDetails, sms: smsAttribute(isSendSmsRecipientShipping) }
    : { details: {}, sms: smsAttribute(isSendSmsAboutShipping) }
}

/** A saved address, or one that was sent before, in the form in which the storefront takes it. */
export function courierAddresses(
  state: CheckoutState,
  address: CustomerAddress | CourierAddressPayload,
): AddressPair<CourierAddressPayload> {
  const { region } = address
  // The region comes either as a record with its own id, or as plain text with `region_id` beside
  // it; both are brought to one shape.
  const regionRecord = typeof region === 'object' ? region : { region, region_id: address.region_id }
  // A saved address has `id`, one that was sent before has `customerAddressId`; the first that
  // isn't 0 or missing is taken, else 0.
  const record: CourierAddressPayload = {
    customerAddressId:
      ('id' in address && address.id) || ('customerAddressId' in address && address.customerAddressId) || 0,
    ...buyerOf(state),
    country_id: address.country_id ?? '',
    city: address.city ?? '',
    region: regionRecord.region ?? '',
    region_id: regionRecord.region_id ?? '',
    send_sms: state.isSendSmsAboutShipping,
    customAttributes: [],
  }
  const { details, sms } = recipientOf(state)
  // `details` comes after `record`, so its fields win where names are equal. The attributes come
  // last and replace the empty list, with one SMS choice for each address.
  return {
    shippingAddress: { ...record, ...details, customAttributes: [sms] },
    billingAddress: { ...record, customAttributes: [smsAttribute(state.isSendSmsAboutShipping)] },
  }
}

type PointAddress = Omit<PickupAddressPayload, 'firstname' | 'lastname' | 'telephone'>

export function buildPickupAddress(point: PickupPoint): PointAddress {
  // `sentAddress` falls back to `address`, which must therefore be taken out before it. These
  // defaults stand in for undefined only, not for null.
  const { address = '', sentAddress = address, city = '', region = '', region_id = null } = point
  const { country_id, postcode = '', shipping_method } = point
  // With `||`, an empty `terminal_id` also gives way to `source_code`.
  const terminal = point.terminal_id || point.source_code
  return {
    street: [sentAddress],
    city,
    region,
    region_id,
    countryId: country_id || 'RU',
    postcode,
    custom_attributes: [
      { attribute_code: 'cdek_terminal_id', value: shipping_method?.includes('cdek') ? terminal : '' },
      { attribute_code: 'terminal_id', value: terminal },
      ...(isOwnShop(point) ? [{ attribute_code: 'tmp_shipping_method' as const, value: ownShopMethod }] : []),
    ],
  }
}

/** `code` says how the shop hands the order over, if not simply at the counter. */
export function pickupAddresses(
  state: CheckoutState,
  point: PickupPoint,
  code?: string,
): AddressPair<PickupAddressPayload> {
  const address = buildPickupAddress(point)
  // The point's address has no name or phone, so the buyer's are added before the recipient's
  // details can be laid over them.
  const record = { ...address, ...buyerOf(state) }
  const attributes: PickupAddressPayload['custom_attributes'] = [
    ...address.custom_attributes,
    { attribute_code: 'tmp_shipping_method', value: point.shipping_method },
  ]
  const { details, sms } = recipientOf(state)
  // Without a code, or with "pvz", the spread adds nothing, and `extension_attributes` is absent
  // rather than empty.
  return {
    shippingAddress: {
      ...record,
      ...details,
      custom_attributes: [...attributes, sms],
      ...(code && code !== 'pvz' && { extension_attributes: { selected_availability_type: code } }),
    },
    billingAddress: {
      ...record,
      custom_attributes: [...attributes, smsAttribute(state.isSendSmsAboutShipping)],
    },
  }
}
