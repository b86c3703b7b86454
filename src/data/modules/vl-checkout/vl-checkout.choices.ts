/*
 * Turns what the customer chooses or types in the checkout into commits on the store. Most of
 * these functions pass their argument straight to one mutation and send nothing to the storefront;
 * the state they leave is what the sending code reads later. Who buys and who receives is also
 * written to the checkout cache, and setDefaultPersonalDetails reads it from there to fill the
 * state again. The functions that touch the recipient commit first and write the cache afterwards,
 * because what they write is taken from the state.
 */
import { customerAttribute } from '../../customerAttribute'
import type { PaymentMethod, PersonalDetails, PickupAvailability, PickupPoint } from '../../records/checkout'
import type { Customer, CustomerAddress } from '../../records/customer'
import type { Store } from '../../store'
import { keepInCheckoutCache, readCheckoutCache } from './checkoutCache'
import { checkoutOf } from './checkoutOf'
import { hasOtherRecipient } from './checkoutRules'
import type { DateChoice, Method, PersonalDetailChange, SmsChoice, TimeChoice } from './vl-checkout.mutations'
import { type CheckoutBlock, type CheckoutState, noOtherRecipient } from './vl-checkout.state'

// How the order is delivered and paid.
export const setDeliveryMethod = ({ commit }: Store, method: Partial<Method>) =>
  commit('vl-checkout/vl-checkout/SHIPPING_CHOSEN_METHOD', method)
/**
 * With null, no method is chosen, and sendAll then leaves out the payment information.
 */
export const setPaymentMethod = ({ commit }: Store, method: PaymentMethod | null) =>
  commit('vl-checkout/vl-checkout/PAYMENT_CHOSEN_METHOD', method)
/**
 * checkAddress compares this copy with the customer's saved address of the shipping address's id,
 * and refuses the order if the place differs. With null there is nothing to compare.
 */
export const setChosenAddress = ({ commit }: Store, address: CustomerAddress | null) =>
  commit('vl-checkout/vl-checkout/SET_CHOSEN_ADDRESS', address)
export const setShippingDate = ({ commit }: Store, choice: DateChoice) =>
  commit('vl-checkout/vl-checkout/SET_SHIPPING_DATE', choice)
export const setShippingTime = ({ commit }: Store, choice: TimeChoice) =>
  commit('vl-checkout/vl-checkout/SET_SHIPPING_TIME', choice)
export const resetSelectedDeliveryMethod = ({ commit }: Store) =>
  commit('vl-checkout/vl-checkout/RESET_SELECTED_DELIVERY_METHOD')
/**
 * With null, sendPlace sends the pickup point without a code, and orderedLines falls back to the
 * first hand-over it finds.
 */
export const setAvailability = ({ commit }: Store, { availability }: { availability: PickupAvailability | null }) =>
  commit('vl-checkout/vl-checkout/SET_AVAILABILITY', availability)

type Addresses = Pick<CheckoutState, 'shippingAddress' | 'billingAddress'>
/**
 * The shipping address decides which way sendPlace goes: with one it sends a courier delivery, and
 * with null it turns to the pickup point.
 */
export function setAddresses({ commit }: Store, { shippingAddress, billingAddress }: Addresses) {
  commit('vl-checkout/vl-checkout/SET_SHIPPING_ADDRESS', shippingAddress)
  commit('vl-checkout/vl-checkout/SET_BILLING_ADDRESS', billingAddress)
}

/**
 * A city given without coordinates is committed with an empty list, so the mutation gets an array
 * rather than undefined.
 */
export const setChosenCity = (
  { commit }: Store,
  { city, coordinates = [] }: { city: string; coordinates?: number[] },
) => commit('vl-checkout/vl-checkout/SET_CHOSEN_PICKUP_CITY', { city, coordinates })
/**
 * The message goes together with the points, since it would otherwise outlast the city it was
 * about.
 */
export function clearPickupPoints({ commit }: Store) {
  commit('vl-checkout/vl-checkout/CLEAR_PICKUP_POINTS_BY_CITY')
  commit('vl-checkout/vl-checkout/SET_PICKUP_POINTS_MESSAGE', '')
}

// What the delivery step begins with.
export const setPreselectedAddressPoint = ({ commit }: Store, point: PickupPoint | null) =>
  commit('vl-checkout//SET_STATE_PRESELECTED_ADDRESS_POINT_CHECKOUT', point)
export const setPreselectedAddressCarrier = ({ commit }: Store, addressId: number | null) =>
  commit('vl-checkout//SET_STATE_PRESELECTED_ADDRESS_CARRIER_CHECKOUT', addressId)
export const setDataForSelectPoint = ({ commit }: Store, point: CheckoutState['dataPointForSelect']) =>
  commit('vl-checkout//SET_DATA_POINT_FOR_SELECT', point)
export const setDataAddressCarrierForSelect = ({ commit }: Store, addressId: number | null) =>
  commit('vl-checkout//SET_DATA_ADDRESS_CARRIER_FOR_SELECT', addressId)

// Who buys, and who receives.
function keepRecipient({ state }: Store) {
  // Read at the time of the call, so callers must commit their change before they get here;
  // otherwise the cache would get the recipient from before it.
  const checkout = checkoutOf(state)
  // Null takes the place of a recipient kept earlier, so that a reload doesn't bring back someone
  // the customer has since dropped.
  keepInCheckoutCache('recipient', hasOtherRecipient(checkout) ? checkout.shippingPersonalDetails : null)
}
export function setChosenAnotherRecipient(store: Store, isAnother: boolean) {
  store.commit('vl-checkout/vl-checkout/SET_CHOSEN_ANOTHER_RECIPIENT', isAnother)
  keepRecipient(store)
}
export const setChosenendSmsAboutShipping = ({ commit }: Store, choice: SmsChoice) =>
  commit('vl-checkout/vl-checkout/SET_CHOSEN_SEND_SMS_ABOUT_SHIPPING', choice)
/**
 * Changes the state alone. The cache gets whole sets of details, from the setters for the buyer
 * and the recipient.
 */
export const changePersonalDetails = ({ commit }: Store, change: PersonalDetailChange) =>
  commit('vl-checkout/vl-checkout/SET_PERSONAL_DETAIL', change)
/**
 * The buyer is cached as given, without a look at the state, unlike the recipient, who counts only
 * if there is another one.
 */
export function setBillingPersonalDetails({ commit }: Store, details: PersonalDetails) {
  commit('vl-checkout/vl-checkout/SET_DEFAULT_PERSONAL_DETAILS', details)
  keepInCheckoutCache('buyer', details)
}
export function setShippingPersonalDetails(store: Store, details: PersonalDetails) {
  store.commit('vl-checkout/vl-checkout/SET_DEFAULT_SHIPPING_PERSONAL_DETAILS', details)
  keepRecipient(store)
}
export const setEmailAgreement = ({ commit }: Store, isAgreed: boolean) =>
  commit('vl-checkout/vl-checkout/SET_EMAIL_AGREE', isAgreed)

/** The customer buys for themselves, unless they have said otherwise in this checkout. */
export async function setDefaultPersonalDetails({ commit }: Store, customer: Customer) {
  // Nothing is committed until both reads are done, and if either fails, the state stays as it
  // was.
  const [buyer, recipient] = await Promise.all([readCheckoutCache('buyer'), readCheckoutCache('recipient')])
  const { firstname, lastname } = customer
  const telephone = customerAttribute(customer, 'phone') ?? ''
  // A cached buyer replaces the customer's own data as a whole, not field by field: one kept with
  // an empty telephone stays without it, even if the customer's record has a number.
  commit('vl-checkout/vl-checkout/SET_DEFAULT_PERSONAL_DETAILS', buyer ?? { firstname, lastname, telephone })
  commit('vl-checkout/vl-checkout/SET_DEFAULT_SHIPPING_PERSONAL_DETAILS', recipient ?? noOtherRecipient)
  // The choice itself isn't cached but follows from the recipient: a kept one means true, none
  // means false.
  commit('vl-checkout/vl-checkout/SET_CHOSEN_ANOTHER_RECIPIENT', !!recipient)
}

// What the page shows while it works, and once something is missing.
export const setEnableLoader = ({ commit }: Store) => commit('vl-checkout/vl-checkout/SET_LOADER_STATE', true)
export const setDisableLoader = ({ commit }: Store) => commit('vl-checkout/vl-checkout/SET_LOADER_STATE', false)
export const setCheckingErrors = ({ commit }: Store, isChecking: boolean) =>
  commit('vl-checkout/vl-checkout/SET_CHECKING_ERRORS', isChecking)
export const setErrorBlock = ({ commit }: Store, block: CheckoutBlock) =>
  commit('vl-checkout/vl-checkout/SET_ERROR_BLOCK', block)
export const setShowErrors = ({ commit }: Store, areShown: boolean) =>
  commit('vl-checkout/vl-checkout/SET_SHOW_ERROR', areShown)
