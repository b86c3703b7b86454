/*
 * Holds the mutations through which the checkout's state changes. Plain fields get a setter made
 * by `set`; the others change several fields in one step, so that place, slots and payment keep
 * fitting together. The keys are committed behind the module's name: 'vl-checkout/CLEAR' as
 * 'vl-checkout/vl-checkout/CLEAR', and '/SET_LAST_CHANGE' as 'vl-checkout//SET_LAST_CHANGE'. A few
 * also write to the checkout cache; for the rest, whoever commits has to do that.
 */
import type { OriginalProductInformation, PersonalDetails, PickupPoint } from '../../records/checkout'
import { setterOf } from '../../setterOf'
import { keepInCheckoutCache } from './checkoutCache'
import { type CheckoutState, newCheckout, noSlot } from './vl-checkout.state'

/**
 * Bound to the state's type once; `set('cartId')` then makes the mutation that stores its payload
 * in that field.
 */
const set = setterOf<CheckoutState>()

/** One field of the buyer's or the recipient's record. */
export type PersonalDetailChange = {
  /**
   * Also the name of the state's field, which `SET_PERSONAL_DETAIL` uses as an index.
   */
  type: 'billingPersonalDetails' | 'shippingPersonalDetails'
  key: keyof PersonalDetails
  value: string
}
/** Without `cartId` there is one shipment only. */
interface SlotPart {
  /**
   * Key of the shipment in `singleOrderShippingTime`; 0 counts as absent.
   */
  cartId?: number
}
export type DateChoice = SlotPart & { date: string }
export type TimeChoice = SlotPart & { time: string }
/** The buyer is "main". */
export type SmsChoice = { key?: 'main' | 'recipient'; value?: boolean }

/**
 * Empties the slots of the single shipments along with the common one: either left behind would
 * still hold a choice made for the former address.
 */
const forgetSlots = (state: CheckoutState) => {
  state.singleOrderShippingTime = {}
  state.shippingTime = noSlot()
}

/**
 * A courier's address forgets the pickup point, and a point the address; each forgets how the order was to be paid,
 * since that depends on the delivery.
 */
export const mutations = {
  /** Forgets the customer. The loader stays until all that is under way has ended. */
  'vl-checkout/CLEAR'(state: CheckoutState) {
    // The count has to outlive the reset. If it fell to 0 while one work was running, a new work
    // would raise it to 1 and the end of the old one would lower it to 0, hiding the loader too
    // early.
    const { loader, worksUnderWay } = state
    Object.assign(state, { ...newCheckout(), loader, worksUnderWay })
  },

  'vl-checkout/REPLACE_SHIPPING_METHODS': set('shippingMethods'),
  'vl-checkout/REPLACE_PAYMENT_METHODS': set('paymentMethods'),
  'vl-checkout/PAYMENT_METHODS_LOADED': set('paymentMethodsLoaded'),
  'vl-checkout/CHOSE_CART': set('cartId'),
  'vl-checkout/SET_CHOSEN_CART': set('chosenCart'),
  'vl-checkout/SET_CHECKOUT_TOTALS': set('totals'),
  'vl-checkout/SET_PAYMENT': set('paymentLink'),
  'vl-checkout/SET_PAYMENT_ERROR': set('paymentError'),
  'vl-checkout/SET_PAYMENT_BLOCK_ERROR': set('paymentBlockError'),
  'vl-checkout/PAYMENT_CHOSEN_METHOD': set('paymentMethod'),
  'vl-checkout/UPDATE_SHIPPING_ESTIMATES': set('childEstimates'),
  'vl-checkout/SET_STATE_CART_IS_CHANGED': set('isCartBeChanged'),
  'vl-checkout/SET_MESSAGES_CHECKOUT_ERROR': set('messagesCheckoutError'),
  'vl-checkout/SET_PICKUP_INFO_LOADER': set('pickupLoader'),
  'vl-checkout/SET_AVAILABILITY': set('availability'),
  'vl-checkout/SET_EXTENDED_PICKUP_POINT': set('extendedPickupPoint'),
  'vl-checkout/SET_PRE_SELECT_PICKUP_POINT': set('preSelectedPickupPoint'),
  'vl-checkout/SET_PICKUP_POINTS_MESSAGE': set('pickupPointsMessage'),
  'vl-checkout/SET_CHOSEN_ANOTHER_RECIPIENT': set('isAnotherRecipient'),
  'vl-checkout/SET_BILLING_ADDRESS': set('billingAddress'),
  'vl-checkout/SET_CREATED_ORDER_LIST': set('createdOrderList'),
  'vl-checkout/SET_THANK_YOU_PAGE': set('isThankYouPage'),
  'vl-checkout/SET_EVENT_LABEL_ANALYTIC': set('eventLabel'),
  'vl-checkout/SET_EMAIL_AGREE': set('emailAgreement'),
  'vl-checkout/SET_CHECKING_ERRORS': set('checkingErrors'),
  'vl-checkout/SET_ERROR_BLOCK': set('errorBlock'),
  'vl-checkout/SET_SHOW_ERROR': set('showErrors'),
  '/SET_KNOWN_SHIPPING': set('knownShipping'),
  '/SET_LAST_CHANGE': set('lastChange'),
  '/SET_NEWEST_ORDER_ID'(state: CheckoutState, id: CheckoutState['newestOrderId']) {
    // Null means not known yet, while 0 means that the customer has no orders: `noteNewestOrder`
    // asks only while this is null. The cached copy brings the number back after a reload.
    state.newestOrderId = id
    keepInCheckoutCache('newest-order', id)
  },
  '/SET_SENT_ORDER'(state: CheckoutState, sentOrder: CheckoutState['sentOrder']) {
    // A status belongs to one sent order, so it is emptied whenever that order is replaced or
    // removed.
    Object.assign(state, { sentOrder, sentOrderStatus: '' })
  },
  '/SET_SENT_ORDER_STATUS'(state: CheckoutState, status: CheckoutState['sentOrderStatus']) {
    // A status that arrives after the sent order has been removed is dropped.
    state.sentOrderStatus = state.sentOrder ? status : ''
  },
  '/SET_STATE_PRESELECTED_ADDRESS_POINT_CHECKOUT': set('preselectedAddressPoint'),
  '/SET_STATE_PRESELECTED_ADDRESS_CARRIER_CHECKOUT': set('preselectedAddressCarrier'),
  '/SET_DATA_POINT_FOR_SELECT': set('dataPointForSelect'),
  '/SET_DATA_ADDRESS_CARRIER_FOR_SELECT': set('dataAddressCarrierForSelect'),
  '/SET_MAX_AVAILABLE_BONNUSES': set('maxAvailableBonuses'),
  '/SET_CART_BONUSES_AVAILABLE_LOADER': set('availableCartBonusesLoader'),

  /** Each work switches it on and, at its end, off: it is off once all have ended. */
  'vl-checkout/SET_LOADER_STATE'(state: CheckoutState, isOn: boolean) {
    // Two works raise the count to 2; the first to end leaves 1 and the loader stays, the second
    // leaves 0. The floor keeps a surplus "off" from reaching -1, which would swallow the next
    // "on".
    state.worksUnderWay = Math.max(0, state.worksUnderWay + (isOn ? 1 : -1))
    state.loader = state.worksUnderWay > 0
  },

  'vl-checkout/SET_CREATED_ORDER'(state: CheckoutState, order: CheckoutState['createdOrder']) {
    state.createdOrder = { ...order }
  },
  'vl-checkout/CLEAR_CREATED_ORDER'(state: CheckoutState) {
    // No order is an empty object here, not null, so a check for truth alone doesn't tell the two
    // apart.
    state.createdOrder = {}
  },

  /** Taken once for each checkout: later prices are compared with it. */
  'vl-checkout/SET_ORIGINAL_PRODUCT_INFO'(state: CheckoutState, information: OriginalProductInformation) {
    // Leaves before the cache is written as well, so state and cache keep the same first snapshot.
    // A new one gets in only after `CLEAR_ORIGINAL_PRODUCT_INFO`.
    if (state.originalProductInformation) return
    state.originalProductInformation = information
    keepInCheckoutCache('original-product-information', information)
  },
  'vl-checkout/CLEAR_ORIGINAL_PRODUCT_INFO'(state: CheckoutState) {
    state.originalProductInformation = null
    // Without this, `setCartFromLocalstorage` would bring the former checkout's prices back after
    // a reload.
    keepInCheckoutCache('original-product-information', null)
  },

  'vl-checkout/SHIPPING_CHOSEN_METHOD'(state: CheckoutState, { carrier_code = '', method_code = '' }: Partial<Method>) {
    // Takes just the two codes out of a whole offer. `{}` sets both to empty texts, which is how
    // `clearOrderData` drops the choice.
    Object.assign(state, { carrier_code, method_code })
  },
  'vl-checkout/SET_CHOSEN_ADDRESS'(state: CheckoutState, address: CheckoutState['chosenAddress']) {
    // `shippingAddress` and the slots aren't touched here; `SET_SHIPPING_ADDRESS` sees to those.
    Object.assign(state, { chosenAddress: address, pickupPoint: null, paymentMethod: null, availability: null })
  },
  'vl-checkout/SET_SHIPPING_ADDRESS'(state: CheckoutState, address: CheckoutState['shippingAddress']) {
    Object.assign(state, {
      shippingAddress: address,
      pickupPoint: null,
      preSelectedPickupPoint: null,
      paymentMethod: null,
    })
    // Slots were picked for the former address. This happens with null too, so clearing the
    // address also clears them.
    forgetSlots(state)
  },
  /** The same address for another recipient: slots and payment stay. */
  'vl-checkout/UPDATE_ADDRESSES'(
    state: CheckoutState,
    addresses: Pick<CheckoutState, 'shippingAddress' | 'billingAddress'>,
  ) {
    Object.assign(state, addresses)
  },
  'vl-checkout/SET_PICKUP_POINT'(state: CheckoutState, point: PickupPoint | null) {
    // Null is allowed and leaves the checkout with neither a point nor an address. The slots stay
    // as they are.
    Object.assign(state, {
      pickupPoint: point,
      chosenAddress: null,
      preSelectedPickupPoint: null,
      paymentMethod: null,
      shippingAddress: null,
    })
  },
  'vl-checkout/RESET_SELECTED_DELIVERY_METHOD'(state: CheckoutState) {
    // `paymentMethodsLoaded` goes back to false together with the emptied list, so that the list
    // doesn't pass for a loaded one with nothing on offer. The method's codes and the slots are
    // kept.
    Object.assign(state, {
      pickupPoint: null,
      chosenAddress: null,
      shippingAddress: null,
      preSelectedPickupPoint: null,
      paymentLink: null,
      paymentMethod: null,
      paymentMethods: [],
      paymentMethodsLoaded: false,
    })
  },

  'vl-checkout/SET_CHOSEN_SEND_SMS_ABOUT_SHIPPING'(
    state: CheckoutState,
    { key = 'main', value = false }: SmsChoice = {},
  ) {
    // With no payload, or with `{}`, the defaults switch the buyer's messages off and leave the
    // recipient's setting alone.
    if (key === 'main') state.isSendSmsAboutShipping = value
    if (key === 'recipient') state.isSendSmsRecipientShipping = value
  },

  'vl-checkout/SET_CHOSEN_PICKUP_CITY'(
    state: CheckoutState,
    { city, coordinates }: { city: string; coordinates: number[] },
  ) {
    state.pickupChosenCity = city
    state.pickupChosenCityCoordinates = coordinates
  },
  'vl-checkout/SET_PICKUP_POINTS_BY_CITY'(
    state: CheckoutState,
    { city, pickupPoints }: { city: string; pickupPoints: PickupPoint[] },
  ) {
    // Adds a city or replaces its points, and keeps the other cities. Spreading null gives an
    // empty object, so this also works right after `CLEAR_PICKUP_POINTS_BY_CITY`.
    state.pickupPointsByCity = { ...state.pickupPointsByCity, [city]: pickupPoints }
  },
  'vl-checkout/CLEAR_PICKUP_POINTS_BY_CITY'(state: CheckoutState) {
    state.pickupPointsByCity = null
  },

  'vl-checkout/SET_DEFAULT_PERSONAL_DETAILS'(state: CheckoutState, details: PersonalDetails) {
    // Copied because `SET_PERSONAL_DETAIL` writes into this record in place, and would otherwise
    // change the caller's object as well.
    state.billingPersonalDetails = { ...details }
  },
  /** Whoever receives the order, the buyer is the same. */
  'vl-checkout/SET_DEFAULT_SHIPPING_PERSONAL_DETAILS'(state: CheckoutState, details: Partial<PersonalDetails>) {
    // The later spread wins: details with firstname 'A' and a buyer with firstname 'B' give 'B'.
    // From `details` remain only fields that the buyer's record lacks, so the buyer has to be set
    // first.
    state.shippingPersonalDetails = { ...details, ...state.billingPersonalDetails }
  },
  'vl-checkout/SET_PERSONAL_DETAIL'(state: CheckoutState, { type, key, value }: PersonalDetailChange) {
    state[type][key] = value
  },

  'vl-checkout/SET_SHIPPING_DATE'(state: CheckoutState, { date, cartId }: DateChoice) {
    state.shippingTime.delivery_date = date
    // A new date starts this shipment's slot afresh: the interval picked for the earlier date is
    // dropped, so the date has to be chosen before the time.
    if (cartId) state.singleOrderShippingTime[cartId] = { ...noSlot(), delivery_date: date }
  },
  'vl-checkout/SET_SHIPPING_TIME'(state: CheckoutState, { time, cartId }: TimeChoice) {
    state.shippingTime.delivery_time_interval = time
    if (!cartId) return
    // Keeps the date already chosen for this shipment; without one, the date is that of an empty
    // slot.
    const { delivery_date } = state.singleOrderShippingTime[cartId] ?? noSlot()
    state.singleOrderShippingTime[cartId] = { delivery_date, delivery_time_interval: time }
  },
}

/**
 * The pair of codes that names a way of delivery; both are needed to tell one offer from another.
 */
export type Method = Pick<CheckoutState, 'carrier_code' | 'method_code'>
