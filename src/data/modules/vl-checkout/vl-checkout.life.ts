import type { CheckoutErrorMessage, CheckoutTotals, ChosenCart, CreatedOrder } from '../../records/checkout'
import type { Store } from '../../store'
import {
  keepCreatedOrder,
  keepInCheckoutCache,
  readCheckoutCache,
  readCreatedOrders,
  removeFromCheckoutCache,
} from './checkoutCache'
import { checkoutOf } from './checkoutOf'
import { isCouponReturned } from './returnedCoupon'
import { logCheckoutError } from './runCheckoutCall'
import { snapshotOf } from './shipments'

export const setPayment = ({ commit }: Store, link: string | null) =>
  commit('vl-checkout/vl-checkout/SET_PAYMENT', link)
export const setThankYouPage = ({ commit }: Store, isShown: boolean) =>
  commit('vl-checkout/vl-checkout/SET_THANK_YOU_PAGE', isShown)
export const setStateCartIsChanged = ({ commit }: Store, isChanged = false) =>
  commit('vl-checkout/vl-checkout/SET_STATE_CART_IS_CHANGED', isChanged)
export function setMessagesCheckoutError({ commit }: Store, messages?: CheckoutErrorMessage[]) {
  if (messages) commit('vl-checkout/vl-checkout/SET_MESSAGES_CHECKOUT_ERROR', messages)
}

/** The lines that are ordered. What they cost at first is noted once: later prices are compared with it. */
export function setChosenCart(store: Store, cart: ChosenCart | null) {
  const { state, commit } = store
  setMessagesCheckoutError(store, cart?.checkout_messages)
  commit('vl-checkout/vl-checkout/SET_CHOSEN_CART', cart)
  keepInCheckoutCache('chosen-cart', cart)
  if (cart && !checkoutOf(state).originalProductInformation) {
    commit('vl-checkout/vl-checkout/SET_ORIGINAL_PRODUCT_INFO', snapshotOf(cart))
  }
}

/** Null while nobody knows what the checkout costs. */
export function setCheckoutTotals({ state, commit }: Store, totals: CheckoutTotals | null) {
  commit('vl-checkout/vl-checkout/SET_CHECKOUT_TOTALS', totals)
  if (totals) keepInCheckoutCache('totals', totals)
  else removeFromCheckoutCache('totals')
  if (totals?.coupon_code) commit('basket/keepCoupon', totals.coupon_code)
  else if (totals && isCouponReturned(checkoutOf(state).cartId)) commit('basket/keepCoupon', '') // perhaps in another tab
  keepInCheckoutCache('coupon', state.basket.keptCoupon)
}

export function setCreatedOrder({ commit }: Store, order: CreatedOrder) {
  commit('vl-checkout/vl-checkout/SET_CREATED_ORDER_LIST', [])
  commit('vl-checkout/vl-checkout/SET_CREATED_ORDER', order)
  keepCreatedOrder(order)
}

export function setCreatedOrderList({ commit }: Store, orders: CreatedOrder[]) {
  commit('vl-checkout/vl-checkout/SET_CREATED_ORDER_LIST', orders)
  keepInCheckoutCache('created-order-list', orders)
}

export function clearCreatedOrder({ commit }: Store) {
  keepInCheckoutCache('created-order', {})
  commit('vl-checkout/vl-checkout/CLEAR_CREATED_ORDER')
}

const changedCartModal = 'exit-page-confirm-modal-errorChangeCart'

/**
 * Finds out whether a failure means that the cart has changed: its text is part of one of the server's messages for
 * that. The checkout then asks the customer to begin anew, and the cart's own page loads the cart again.
 */
export async function processedErrorCheckout(store: Store, text: string): Promise<void> {
  const { state, getters, dispatch } = store
  try {
    const said = text.trim().toLowerCase()
    const isChange = ({ code, message }: CheckoutErrorMessage) =>
      code === 'cart_outdated' && message.toLowerCase().includes(said)
    if (!said || !getters['vl-checkout/getMessagesCheckoutError'].some(isChange)) return
    const isOn = (page: string) => state.route.name === page
    // Perhaps it has changed because it has been ordered. While that isn't known, it isn't called changed.
    const mayBeOrdered = async () =>
      (await dispatch('vl-checkout/findSentOrder', {}).catch(() => true)) || checkoutOf(state).sentOrder
    if (isOn('checkout') && (await mayBeOrdered())) return
    // By now, the customer may have gone back to the cart. Other pages don't have the dialog.
    if (isOn('cart')) return await dispatch('basket/fetchItems', { needLoader: false })
    if (!isOn('checkout')) return
    await dispatch('vl-checkout/setStateCartIsChanged', true)
    await dispatch('ui/setActiveModalName', changedCartModal)
  } catch (failure) {
    const prefix = 'Ошибка обработки вызова модального окна процесса чекаута'
    logCheckoutError(store, failure, { prefix, tag: 'processedErrorCheckout' })
  }
}

/** Gives what was ordered last, for the pages after the order: one order, several, or null. */
export async function setOrderFromCache({ commit }: Store): Promise<CreatedOrder | CreatedOrder[] | null> {
  const [[order, ...others], estimates, cart, original] = await Promise.all([
    readCreatedOrders(),
    readCheckoutCache('shipping-estimates'),
    readCheckoutCache('chosen-cart'),
    readCheckoutCache('original-product-information'),
  ])
  if (original) commit('vl-checkout/vl-checkout/SET_ORIGINAL_PRODUCT_INFO', original)
  if (cart) commit('vl-checkout/vl-checkout/SET_CHOSEN_CART', cart)
  if (estimates) commit('vl-checkout/vl-checkout/UPDATE_SHIPPING_ESTIMATES', estimates)
  if (!order) return null
  if (others.length) {
    commit('vl-checkout/vl-checkout/SET_CREATED_ORDER_LIST', [order, ...others])
    return [order, ...others]
  }
  commit('vl-checkout/vl-checkout/SET_CREATED_ORDER', order)
  return order
}

/** Nothing of an earlier checkout goes into the next one; who buys and the loaded pickup points stay. */
export function clearOrderData(store: Store) {
  const { commit } = store
  setThankYouPage(store, false)
  setChosenCart(store, null)
  commit('vl-checkout/vl-checkout/SET_ERROR_BLOCK', '')
  commit('vl-checkout/vl-checkout/SET_SHOW_ERROR', false)
  commit('vl-checkout/vl-checkout/SET_EMAIL_AGREE', false)

  commit('vl-checkout/vl-checkout/SET_PAYMENT', '')
  commit('vl-checkout/vl-checkout/CLEAR_ORIGINAL_PRODUCT_INFO')
  commit('vl-checkout/vl-checkout/SET_PAYMENT_ERROR', '')
  commit('vl-checkout/vl-checkout/SET_PAYMENT_BLOCK_ERROR', '')
  commit('vl-checkout/vl-checkout/REPLACE_SHIPPING_METHODS', [])
  commit('vl-checkout/vl-checkout/UPDATE_SHIPPING_ESTIMATES', [])
  commit('vl-checkout/vl-checkout/REPLACE_PAYMENT_METHODS', [])
  commit('vl-checkout/vl-checkout/PAYMENT_METHODS_LOADED', false)
  commit('vl-checkout/vl-checkout/SET_STATE_CART_IS_CHANGED', false)
  commit('vl-checkout/vl-checkout/SET_CHOSEN_ANOTHER_RECIPIENT', false)
  commit('vl-checkout/vl-checkout/SET_CHOSEN_SEND_SMS_ABOUT_SHIPPING', { key: 'main', value: false })
  commit('vl-checkout/vl-checkout/SHIPPING_CHOSEN_METHOD', {})
  commit('vl-checkout/vl-checkout/CHOSE_CART', 0)
  commit('vl-checkout/vl-checkout/SET_CHOSEN_ADDRESS', null)
  commit('vl-checkout/vl-checkout/SET_SHIPPING_ADDRESS', null)
  commit('vl-checkout/vl-checkout/SET_BILLING_ADDRESS', null)
  commit('vl-checkout//SET_KNOWN_SHIPPING', '')
  commit('vl-checkout//SET_LAST_CHANGE', '')
  setCheckoutTotals(store, null)
  commit('vl-checkout//SET_MAX_AVAILABLE_BONNUSES', 0)
  commit('vl-checkout/vl-checkout/SET_EVENT_LABEL_ANALYTIC', '')
  commit('vl-checkout//SET_NEWEST_ORDER_ID', null)
  // The device keeps its note: the next checkout asks what has become of that order.
  commit('vl-checkout//SET_SENT_ORDER', null)

  keepInCheckoutCache('shipping-methods', [])
  keepInCheckoutCache('shipping-estimates', [])
  removeFromCheckoutCache('maxAvailableBonuses')
  removeFromCheckoutCache('buyer')
  removeFromCheckoutCache('recipient')
  removeFromCheckoutCache('place')
  clearCreatedOrder(store)
  setCreatedOrderList(store, [])
}

/** The next customer finds nothing of this one. The sign-out itself empties what the device keeps of a checkout. */
export const clear = ({ commit }: Store) => commit('vl-checkout/vl-checkout/CLEAR')
