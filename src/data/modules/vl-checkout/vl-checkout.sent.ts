import { newestOnly } from '@/core/newestOnly'
import { notify } from '../../notify'
import type { CreatedOrder } from '../../records/checkout'
import type { Order } from '../../records/order'
import type { Store } from '../../store'
import {
  keepInCheckoutCache,
  noteProgress,
  progressHere,
  readCheckoutCache,
  removeFromCheckoutCache,
} from './checkoutCache'
import { checkoutOf } from './checkoutOf'
import { loadOrders } from './loadOrders'
import { OrderFailure } from './OrderFailure'
import {
  describeOrder,
  findOrdersOf,
  isCancelled,
  isOutdated,
  isRecent,
  isSameOrder,
  isToPay,
  type SentOrder,
  standingOf,
  toCreatedOrder,
} from './sentOrder'
import { setChosenCart } from './vl-checkout.life'

// An order whose answer got lost is looked for among the customer's orders, so that nobody orders twice.

/** Notes the order that is being sent: on the device for other tabs and later visits, in the store for this page. */
export function noteSentOrder({ state, commit }: Store) {
  const checkout = checkoutOf(state)
  if (!checkout.chosenCart) return
  newestOnly(state, 'sent order') // stops following an earlier order
  const sent = describeOrder(checkout, checkout.chosenCart)
  commit('vl-checkout//SET_SENT_ORDER', sent)
  keepInCheckoutCache('sent-order', sent)
  noteProgress(sent.quoteId, 'sent')
}

export function forgetSentOrder({ commit }: Store) {
  commit('vl-checkout//SET_SENT_ORDER', null)
  removeFromCheckoutCache('sent-order')
}

/** The chosen cart has become these orders: it can't be ordered again. */
export function markOrdered(store: Store, orders: Pick<CreatedOrder, 'entity_id' | 'increment_id'>[]) {
  const { state, commit, dispatch } = store
  forgetSentOrder(store)
  commit('basket/keepCoupon', '')
  dispatch('user/clearOrderHistory')
  const { chosenCart } = checkoutOf(state)
  if (!chosenCart) return
  const made = orders.map(({ entity_id, increment_id }) => ({ entity_id, increment_id }))
  setChosenCart(store, { ...chosenCart, orders: made })
}

/** Multiples of the clients' pause between attempts: some seconds altogether, and then some minutes. */
const pauses = [1, 2, 4, 6]
const laterPauses = [10, 10, 20, 40, 80, 160, 320]
const wait = ({ state }: Store, pause: number) =>
  new Promise(resolve => setTimeout(resolve, pause * state.config.retry.delay))

function unclear({ commit }: Store, cause: unknown) {
  commit('vl-checkout//SET_SENT_ORDER_STATUS', 'unclear')
  const text = 'Связь с магазином прервалась. Возможно, заказ уже оформлен'
  return new OrderFailure(text, 'unknown', { cause })
}

/** The orders that `sent` has become, if any. Rejects with an `OrderFailure` if the customer's orders can't be loaded. */
async function lookFor(store: Store, sent: SentOrder, isPatient = false): Promise<Order[]> {
  const { commit, state } = store
  const find = async () => findOrdersOf(sent, await loadOrders(store), state.config.entities.product.productDeliverySku)
  try {
    let orders = await find()
    for (const pause of isPatient ? pauses : []) {
      if (orders.length) break
      await wait(store, pause)
      orders = await find()
    }
    commit('vl-checkout//SET_SENT_ORDER_STATUS', orders.length ? '' : 'missing')
    return orders
  } catch (cause) {
    throw unclear(store, cause)
  }
}

/**
 * The chosen cart has become these orders. One that this tab has sent goes on as after its answer; one from elsewhere, or
 * cancelled since, has a page of its own.
 */
async function accept(store: Store, orders: Order[]) {
  const { state, dispatch } = store
  const { chosenCart } = checkoutOf(state)
  const [order, ...others] = orders
  const isSingle = !others.length
  if (isSingle && (isCancelled(order!) || !progressHere(chosenCart!.quote_id))) return markOrdered(store, orders)
  const getLink = () => dispatch('user/getOrderPaymentRedirect', order!.entity_id)
  const link =
    isSingle && isToPay(order!) ? await getLink().catch(cause => Promise.reject(unclear(store, cause))) : undefined
  await dispatch(
    'vl-checkout/acceptOrders',
    orders.map(order => toCreatedOrder(order, chosenCart!, link)),
  )
}

/**
 * Whether this checkout has become an order: if so, the store knows it from now on. `isPatient` asks for some seconds,
 * since the storefront may still be at work.
 */
export async function findSentOrder(store: Store, { isPatient = false } = {}): Promise<boolean> {
  const checkout = checkoutOf(store.state)
  const { chosenCart, sentOrder } = checkout
  if (!chosenCart) return false
  const isOrdered = () => store.getters['vl-checkout/isCartOrdered']
  if (isOrdered()) return true
  const orders = await lookFor(store, sentOrder ?? describeOrder(checkout, chosenCart), isPatient)
  // Meanwhile, the customer may have begun another checkout, or another call may have found the order.
  if (checkout.chosenCart?.quote_id !== chosenCart.quote_id) return false
  if (orders.length && !isOrdered()) await accept(store, orders)
  return orders.length > 0
}

/** Whether a note on the device is about this checkout. If so, the store gets it, too. */
async function recall({ state, commit, dispatch }: Store, sent: SentOrder) {
  const checkout = checkoutOf(state)
  if (!checkout.chosenCart) await dispatch('vl-checkout/setCartFromLocalstorage')
  const { chosenCart, sentOrder } = checkout
  if (!chosenCart || !isSameOrder(sent, describeOrder(checkout, chosenCart))) return false
  if (progressHere(sent.quoteId) === 'sent') noteProgress(chosenCart.quote_id, 'sent')
  // What is newer than `newestOrderId` may be the lost order: the next attempt looks from there, too.
  commit('vl-checkout//SET_NEWEST_ORDER_ID', sent.newestOrderId)
  if (!sentOrder) commit('vl-checkout//SET_SENT_ORDER', sent)
  return true
}

/** The checkout's page itself shows how the order stands: there no notice is needed. */
const isSeen = ({ state }: Store) => state.route.name === 'checkout'
const tell = (type: 'info' | 'success', text: string, more: { hasNoTimeout?: boolean; timeToLive?: number }) =>
  notify(type, text, 'Чекаут :: Заказ без ответа', more)

/** Asks once more, and gives whether it is known now what has become of the order. */
async function settle(store: Store, sent: SentOrder): Promise<boolean> {
  const isOfThisCheckout = await recall(store, sent)
  const orders = await lookFor(store, sent)
  if (orders.length && isOfThisCheckout) await accept(store, orders)
  else if (orders.length || !isRecent(sent)) forgetSentOrder(store)
  else return false
  if (!orders.length || (isOfThisCheckout && isSeen(store))) return true
  tell('success', standingOf(orders), { hasNoTimeout: true })
  store.dispatch('basket/fetchItems', { needLoader: false })
  return true
}

/** Goes on asking now and then, wherever the customer is by now. Away from the checkout, notices tell how it stands. */
export async function followSentOrder(store: Store): Promise<void> {
  const isNewest = newestOnly(store.state, 'sent order')
  // This page's own counts first: another tab may have put its order on the device, or removed the note.
  const read = async () => checkoutOf(store.state).sentOrder ?? (await readCheckoutCache('sent-order'))
  let sent = await read()
  if (sent && isOutdated(sent)) return forgetSentOrder(store)
  if (sent && isRecent(sent) && !isSeen(store)) {
    const text = 'Магазин ещё не подтвердил ваш заказ. Мы проверяем и сообщим, когда он появится'
    tell('info', text, { timeToLive: 10_000 })
  }
  for (const pause of laterPauses) {
    await wait(store, pause)
    sent = await read()
    if (!sent || !isNewest() || (await settle(store, sent).catch(() => false))) return
  }
}

/**
 * For an order that an earlier page has sent, and whose answer is missing. Gives whether it is there, and is this
 * checkout's; if not, the search goes on.
 */
export async function resumeSentOrder(store: Store): Promise<boolean> {
  const sent = await readCheckoutCache('sent-order')
  if (!sent) return false
  let isFound = false
  try {
    if (await recall(store, sent)) {
      isFound = await findSentOrder(store, { isPatient: isRecent(sent) })
      if (!isFound && !isRecent(sent)) forgetSentOrder(store)
    }
    return isFound
  } finally {
    if (!isFound) followSentOrder(store)
  }
}

/** The phone has ended the app while an order was on its way, or at the bank: says how it stands. */
export async function recallOrder(store: Store): Promise<void> {
  const id = await readCheckoutCache('order-at-bank')
  if (id) {
    const orders = await loadOrders(store, id)
    removeFromCheckoutCache('order-at-bank')
    // A passing notice: whatever else wants to open at the start waits until it has gone.
    if (orders.length) tell('info', standingOf(orders), { timeToLive: 30_000 })
  }
  if (await readCheckoutCache('sent-order')) await followSentOrder(store)
}
