import type { CheckoutTotals, PersonalDetails, PickupPoint } from '../../records/checkout'
import type { CheckoutState } from './vl-checkout.state'

/** Digits with common signs between them: "+7 (900) 000-00-01". */
export const isPhone = (text: string) => /^\s*\+?([-_ ():=+]?\d[-_ ():=+]?){10,14}\s*$/.test(text)

export const hasLetter = (text: string) => /[а-яa-z]/i.test(text)

export const digitsOf = (text: string) => text.replace(/\D/g, '')

export const isPickup = (methodCode: string) => methodCode.includes('pickup')
export const isCourier = (methodCode: string) => methodCode.includes('carrier')

export const ownShopMethod = 'vlpickup_vlpickup'
export const isOwnShop = ({ shipping_method }: PickupPoint) => shipping_method === ownShopMethod

/** Somebody else receives the order only once their name and phone are known. */
export const isOtherRecipientComplete = (details: PersonalDetails) =>
  !!details.another_recipient_firstname && !!details.another_recipient_lastname && !!details.another_recipient_telephone
export const hasOtherRecipient = ({ isAnotherRecipient, shippingPersonalDetails }: CheckoutState) =>
  isAnotherRecipient && isOtherRecipientComplete(shippingPersonalDetails)

/** What the storefront offers for the chosen way of delivery. */
export const chosenMethod = ({ shippingMethods, method_code }: CheckoutState) =>
  shippingMethods.find(method => method.method_code === method_code)

/** A way of delivery is chosen that this city has, and the place to deliver to. */
export function isShippingComplete(state: CheckoutState) {
  const { method_code, pickupPoint, shippingAddress } = state
  if (!method_code) return false
  if (isPickup(method_code) && (!pickupPoint || pickupPoint.preselect)) return false
  if (isCourier(method_code) && !(shippingAddress && 'customerAddressId' in shippingAddress)) return false
  const offer = chosenMethod(state)
  return !!offer && !offer.extension_attributes.city_error
}

/** Each shipment has its day and its hours. */
export function hasAllSlots({ childEstimates, cartId, singleOrderShippingTime }: CheckoutState) {
  const quotes = childEstimates.length ? childEstimates.map(({ quote_id }) => quote_id) : [cartId]
  return quotes.every(quote => {
    const slot = singleOrderShippingTime[quote]
    return !!slot?.delivery_date && !!slot.delivery_time_interval
  })
}

/** Where a courier offers days, each shipment needs one. */
export function hasNeededSlots(state: CheckoutState) {
  const needsSlots = !isPickup(state.method_code) && chosenMethod(state)?.extension_attributes.delivery_days.length
  return !needsSlots || hasAllSlots(state)
}

/** NaN while it isn't known. */
export const grandTotal = (totals: CheckoutTotals | null) =>
  Number(totals?.total_segments.find(({ code }) => code === 'grand_total')?.value)
export const usedBonuses = (totals: CheckoutTotals | null) => totals?.extension_attributes.used_bonuses ?? 0
