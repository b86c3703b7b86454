import { keepInCheckoutCache, readCheckoutCache, removeFromCheckoutCache } from '../checkout/checkoutCache'
import { loadOrders } from '../checkout/loadOrders'
import { describeOrder, findOrdersOf, isPaidOnline, isSameOrder, toCreatedOrder } from '../checkout/sentOrder'
import type { Store } from '../store'

// An order whose answer got lost is looked for among the customer's orders, so that nobody orders twice.

/** Other tabs and later visits find the note on the device; this page keeps its own. */
export function noteSentOrder({ state, commit }: Store) {
  const checkout = state['vl-checkout']!
  if (!checkout.chosenCart) return
  const sent = describeOrder(checkout, checkout.chosenCart)
  commit('vl-checkout//SET_SENT_ORDER', sent)
  keepInCheckoutCache('sent-order', sent)
}

export function forgetSentOrder({ commit }: Store) {
  commit('vl-checkout//SET_SENT_ORDER', null)
  removeFromCheckoutCache('sent-order')
}

/** In units of the clients' own pause: some seconds together. */
const pauses = [1, 2, 4, 6]

/**
 * Whether this checkout has become an order; then it goes on as if the storefront had just said so. `isPatient` asks for
 * some seconds, since the storefront may still be at work. Rejects while the orders can't be had.
 */
export async function findSentOrder(store: Store, { isPatient = false } = {}): Promise<boolean> {
  const { state, dispatch } = store
  const checkout = state['vl-checkout']!
  const { chosenCart } = checkout
  if (!chosenCart) return false
  const sent = checkout.sentOrder ?? describeOrder(checkout, chosenCart)
  if (isPatient && sent.newestOrderId === null) throw new Error('The order can’t be told from older ones')
  const find = async () => findOrdersOf(sent, await loadOrders(store), state.config.entities.product.productDeliverySku)

  let orders = await find()
  for (const pause of isPatient ? pauses : []) {
    if (orders.length) break
    await new Promise(resolve => setTimeout(resolve, pause * state.config.retry.delay))
    orders = await find()
  }
  if (!orders.length) return false

  const created = orders.map(async order => {
    const isToPay = orders.length === 1 && isPaidOnline(order) && !order.payment_status && order.can_pay !== false
    const link = isToPay ? await dispatch('user/getOrderPaymentRedirect', order.entity_id) : undefined
    return toCreatedOrder(order, chosenCart, link)
  })
  await dispatch('vl-checkout/acceptOrders', await Promise.all(created))
  await dispatch('vl-checkout/forgetSentOrder')
  return true
}

/**
 * An earlier page has left a note of an order without an answer. Gives true when this checkout is that order, and the
 * number of an order of other goods that has been made after all.
 */
export async function resumeSentOrder(store: Store): Promise<boolean | string> {
  const { state, commit, dispatch } = store
  const sent = await readCheckoutCache('sent-order')
  const checkout = state['vl-checkout']!
  if (!sent || !checkout.chosenCart) return false
  if (isSameOrder(sent, describeOrder(checkout, checkout.chosenCart))) {
    // What is newer than it was then may be that order: the next attempt looks from there, too.
    commit('vl-checkout//SET_NEWEST_ORDER_ID', sent.newestOrderId)
    commit('vl-checkout//SET_SENT_ORDER', sent)
    return dispatch('vl-checkout/findSentOrder', {})
  }
  const [order] = findOrdersOf(sent, await loadOrders(store), state.config.entities.product.productDeliverySku)
  if (order) await dispatch('vl-checkout/forgetSentOrder')
  return order?.increment_id ?? false
}
