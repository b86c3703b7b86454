/*
 * Assembles the checkout's store module from a state factory, mutations, getters and actions.
 * Getters only read the state, often through the predicates of `checkoutRules`. Those wrapped in
 * `onceOrdering` answer true while `showErrors` is off, so their true means "nothing to complain
 * about yet", not "valid": with `showErrors` false, `isCorrectPayment` is true even with no
 * payment method. The choices are imported statically and spread in directly, while each other
 * group of actions sits behind a dynamic `import()` with its names listed by hand. All groups land
 * in one object, so a name used twice would keep only the later entry.
 */
import { lazyActions } from '../../store'
import {
  chosenMethod,
  hasAllSlots,
  hasLetter,
  hasNeededSlots,
  hasOtherRecipient,
  isCourier,
  isPhone,
  isShippingComplete,
} from './checkoutRules'
import * as choices from './vl-checkout.choices'
import { mutations } from './vl-checkout.mutations'
import { type CheckoutState, newCheckout } from './vl-checkout.state'

/** Before the customer wants to order, nothing is called wrong. */
const onceOrdering = (isCorrect: (state: CheckoutState) => boolean) => (state: CheckoutState) =>
  !state.showErrors || isCorrect(state)

/** One checkout: from the cart's lines to the orders that they became. */
export const vlCheckout = {
  state: newCheckout,
  getters: {
    getShippingMethods: (state: CheckoutState) => state.shippingMethods,
    getPaymentMethods: (state: CheckoutState) => state.paymentMethods,
    paymentMethodsLoaded: (state: CheckoutState) => state.paymentMethodsLoaded,
    // Can be empty: for a courier method `isShippingAddressSelected` then falls back to
    // `shippingAddress`, and to `{}` if that is missing too.
    chosenAddress: (state: CheckoutState) => state.chosenAddress,
    // `withLoader` turns this on before its work and off in a `finally`, so failed work releases
    // it as well.
    loader: (state: CheckoutState) => state.loader,
    totals: (state: CheckoutState) => state.totals,
    /** Nothing is on its way, and the storefront's newest sum shows: it can be ordered, and changed. */
    isSumCurrent: ({ loader, totals }: CheckoutState) => !loader && !!totals,
    // The state field has another name, `maxAvailableBonuses`; a rename has to follow both.
    getMaxUsedBonuses: (state: CheckoutState) => state.maxAvailableBonuses,
    getMessagesCheckoutError: (state: CheckoutState) => state.messagesCheckoutError,
    // Gives texts only, in the order of the totals. Messages of types `global`, `cart`, `checkout`
    // yield the first and third text. Without totals, or without `global_messages`, the result is
    // an empty list.
    getWarningMessagesFromTotals: ({ totals }: CheckoutState) =>
      (totals?.extension_attributes.global_messages ?? [])
        .filter(({ type }) => type === 'global' || type === 'checkout')
        .map(({ message }) => message),
    /** This cart has become orders: it can't be ordered again, only the pages after the order still read it. */
    isCartOrdered: ({ chosenCart }: CheckoutState) => !!chosenCart?.orders?.length,

    // Tells only that the option is on, not that the recipient is known; `isRecipientMissing`
    // joins the two, and does so before ordering too.
    isAnotherRecipient: (state: CheckoutState) => state.isAnotherRecipient,
    // Returns a function, because the customer and the recipient have separate flags: call it with
    // the kind to get a boolean. The getter's own value is always truthy.
    isSendSmsAboutShipping: (state: CheckoutState) => (kind: 'main' | 'recipient') =>
      kind === 'main' ? state.isSendSmsAboutShipping : state.isSendSmsRecipientShipping,
    isEmailAgreement: onceOrdering(state => state.emailAgreement),
    isCorrectPhone: onceOrdering(state => isPhone(state.billingPersonalDetails.telephone)),
    isCorrectFirstName: onceOrdering(state => hasLetter(state.billingPersonalDetails.firstname)),
    isCorrectLastName: onceOrdering(state => hasLetter(state.billingPersonalDetails.lastname)),
    /** Somebody else is to receive the order, and it isn't known who. */
    isRecipientMissing: (state: CheckoutState) => state.isAnotherRecipient && !hasOtherRecipient(state),
    isCorrectPayment: onceOrdering(state => !state.paymentBlockError && !!state.paymentMethod),
    isCorrectShipping: onceOrdering(isShippingComplete),

    // Read without a guard, here and in the next getter, so `shippingTime` has to be an object
    // even while no slot is chosen.
    getShippingDate: (state: CheckoutState) => state.shippingTime.delivery_date,
    getShippingTime: (state: CheckoutState) => state.shippingTime.delivery_time_interval,
    isCorrectSingleOrderShippingDate: hasAllSlots,
    isSelectedShippingDate: onceOrdering(hasNeededSlots),
    // Null both when no method is chosen and when the chosen one has no such attributes, so a
    // caller has one empty value to check.
    getCurrentMethodExtensionAttributes: (state: CheckoutState) => chosenMethod(state)?.extension_attributes ?? null,
    /** Where the order goes; empty while that isn't chosen. */
    isShippingAddressSelected: ({ method_code, chosenAddress, shippingAddress, pickupPoint }: CheckoutState) =>
      (isCourier(method_code) ? (chosenAddress ?? shippingAddress) : pickupPoint) ?? {},
  },
  mutations,
  /** One file for each subject. What the customer chooses changes at once, without a connection too. */
  actions: {
    ...choices,
    ...lazyActions(
      () => import('./vl-checkout.opening'),
      'setCartFromLocalstorage',
      'noteNewestOrder',
      'fetchBonusesWillBeAwordedByCart',
    ),
    ...lazyActions(
      () => import('./vl-checkout.life'),
      'setChosenCart',
      'setCheckoutTotals',
      'setCreatedOrder',
      'setCreatedOrderList',
      'clearCreatedOrder',
      'setPayment',
      'setThankYouPage',
      'setStateCartIsChanged',
      'setMessagesCheckoutError',
      'processedErrorCheckout',
      'setOrderFromCache',
      'clearOrderData',
      'clear',
    ),
    ...lazyActions(
      () => import('./vl-checkout.delivery'),
      'setChosenProducts',
      'updateCartWithChild',
      'loadShippingMethods',
      'updateShippingMethodByAddress',
      'updateShippingDateByCart',
      'setShippingInformation',
      'sendShippingInformation',
      'clearSelectedPaymentMethod',
    ),
    ...lazyActions(
      () => import('./vl-checkout.pickup'),
      'loadPickupPointsInfo',
      'preSelectPickupPoint',
      'loadExtendedInfo',
      'setPickupAddress',
      'setPickupInformation',
    ),
    ...lazyActions(
      () => import('./vl-checkout.payment'),
      'loadSums',
      'getTotalsInformation',
      'fetchAvailablePayBonusesByCart',
      'setPaymentInformation',
    ),
    ...lazyActions(() => import('./vl-checkout.order'), 'placeOrder', 'acceptOrders'),
    ...lazyActions(
      () => import('./vl-checkout.sent'),
      'noteSentOrder',
      'forgetSentOrder',
      'findSentOrder',
      'followSentOrder',
      'resumeSentOrder',
      'recallOrder',
    ),
  },
}

/**
 * Type-level only: it merges this module into the store's `Modules` interface and registers
 * nothing at run time. The path has to lead to the same module as the import of `lazyActions`.
 */
declare module '../../store' {
  // `typeof` takes the types from the object above, so a getter or action added there appears here
  // without a second declaration.
  interface Modules {
    'vl-checkout': typeof vlCheckout
  }
}
