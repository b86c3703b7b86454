import type { Store } from '../../store'
import { readCheckoutCache } from './checkoutCache'
import { checkoutOf } from './checkoutOf'
import { loadOrders } from './loadOrders'
import { orderedLines } from './orderedLines'

// What the checkout's page begins with, before the customer has chosen anything.

/** After a reload, the checkout goes on with what this device keeps of it. */
export async function setCartFromLocalstorage({ getters, commit }: Store) {
  const [cart, original, methods, estimates, totals, coupon, bonuses, place, newest] = await Promise.all([
    readCheckoutCache('chosen-cart'),
    readCheckoutCache('original-product-information'),
    readCheckoutCache('shipping-methods'),
    readCheckoutCache('shipping-estimates'),
    readCheckoutCache('totals'),
    readCheckoutCache('coupon'),
    readCheckoutCache('maxAvailableBonuses'),
    readCheckoutCache('place'),
    readCheckoutCache('newest-order'),
  ])
  if (original) commit('vl-checkout/vl-checkout/SET_ORIGINAL_PRODUCT_INFO', original)
  if (cart?.quote_id) {
    commit('vl-checkout/vl-checkout/SET_CHOSEN_CART', cart)
    commit('vl-checkout/vl-checkout/CHOSE_CART', cart.quote_id)
    commit('vl-checkout/vl-checkout/SET_MESSAGES_CHECKOUT_ERROR', cart.checkout_messages ?? [])
  }
  if (methods?.length) commit('vl-checkout/vl-checkout/REPLACE_SHIPPING_METHODS', methods)
  if (estimates?.length) commit('vl-checkout/vl-checkout/UPDATE_SHIPPING_ESTIMATES', estimates)
  if (totals) commit('vl-checkout/vl-checkout/SET_CHECKOUT_TOTALS', totals)
  if (coupon && !getters['vl-checkout/isCartOrdered']) commit('basket/keepCoupon', coupon)
  if (newest !== null) commit('vl-checkout//SET_NEWEST_ORDER_ID', newest)
  if (bonuses) commit('vl-checkout//SET_MAX_AVAILABLE_BONNUSES', bonuses)
  if (!place) return
  // The delivery step asks anew what is on offer there.
  commit('vl-checkout/vl-checkout/SET_AVAILABILITY', place.availability)
  commit('vl-checkout//SET_STATE_PRESELECTED_ADDRESS_POINT_CHECKOUT', place.point)
  commit('vl-checkout//SET_STATE_PRESELECTED_ADDRESS_CARRIER_CHECKOUT', place.addressId)
}

/** Notes the customer's newest order: any newer one may be this checkout's. */
export async function noteNewestOrder(store: Store) {
  if (checkoutOf(store.state).newestOrderId !== null) return
  const ids = (await loadOrders(store)).map(({ entity_id }) => entity_id)
  store.commit('vl-checkout//SET_NEWEST_ORDER_ID', Math.max(0, ...ids))
}

/** How many bonuses the order will earn. */
export async function fetchBonusesWillBeAwordedByCart({ state, dispatch }: Store) {
  const { cartId } = checkoutOf(state)
  if (!cartId) return
  const items = orderedLines(checkoutOf(state)).map(({ idmfc, row_total_with_discount, qty }) => ({
    idmfc,
    price: row_total_with_discount,
    qty,
  }))
  await dispatch('bonuses/loadCartInfo', { quoteList: [cartId], items })
}
