import type { Ref } from 'vue'
import type { Router } from 'vue-router'
import { $bus } from '@/core/application'
import { failureText } from '@/core/failureText'
import { loadOrder } from '@/data/modules/user/loadOrder'
import { noteProgress, progressHere } from '@/data/modules/vl-checkout/checkoutCache'
import { checkoutOf } from '@/data/modules/vl-checkout/checkoutOf'
import { OrderFailure } from '@/data/modules/vl-checkout/OrderFailure'
import { isCancelled } from '@/data/modules/vl-checkout/sentOrder'
import { notify } from '@/data/notify'
import type { Store } from '@/data/store'
import type { useHeldPress } from '@/ui/useHeldPress'
import { renewAddress } from './delivery/courierAddress'
import { openPaymentLink } from './openPaymentLink'
import { reportOrderAttempt, reportOrderClick, reportOrders } from './reportOrders'
import { validateCheckout } from './validateCheckout'

// Imported here, before an order is sent: afterwards the connection may be lost.
export { default as OrderUnclear } from './OrderUnclear.vue'
export { default as ThankYouPage } from './ThankYouPage.vue'

import './orders/OrdersPaymentList.vue'

/** The checkout's page, as the functions below need it. */
export interface OrderingPage {
  store: Store
  router: Router
  /** Whether the order has all that the page shows: see `useHeldPress`. */
  goesThrough: ReturnType<typeof useHeldPress>
  /** While true, the customer can't leave the page. */
  isPaymentInProgress: Ref<boolean>
  /** There is an order, but it can't be paid. */
  isCheckoutError: Ref<boolean>
}

/** Waits while the browser leaves for the bank's page. Ends when the customer comes back, or if that takes too long. */
const untilHereAgain = () =>
  new Promise<void>(resolve => {
    setTimeout(resolve, 10_000)
    addEventListener('pageshow', () => resolve(), { once: true })
  })

/** Opens the bank's page. Who comes back from it without a result is led to the order. */
async function openBank({ store, router }: OrderingPage, link: string, orderId: number) {
  const { state } = store
  const showOrder = () => router.replace('/checkout/payment')
  await openPaymentLink(store, router, { link, orderId, paymentRedirectCallback: result => result ?? showOrder() })
  if (state.config.isMobileApp) return
  await untilHereAgain()
  if (state.route.name === 'checkout') await showOrder()
}

/**
 * Shows what has become of the checkout, and gives whether there is an order. All that can find one ends here: the
 * answer to the press, the search after a lost answer or a refusal, a reload.
 */
async function showOutcome(page: OrderingPage): Promise<boolean> {
  const { store, router, isPaymentInProgress } = page
  const { state, dispatch } = store
  const checkout = checkoutOf(state)
  const { chosenCart, createdOrder } = checkout
  const [id, ...others] = (chosenCart?.orders ?? []).map(({ entity_id }) => entity_id)
  // None, or only one of another checkout some time ago (`isSameOrder`): the checkout stays, and a new one can be made.
  if (!chosenCart || !id) return false

  dispatch('basket/fetchItems', {})
  const progress = progressHere(chosenCart.quote_id)
  if (progress === 'sent') {
    noteProgress(chosenCart.quote_id, 'shown')
    reportOrders(checkout)
  }
  if (progress === 'sent' && createdOrder.entity_id === id) {
    // Just sent by this tab: the bank, or thanks.
    if (createdOrder.payment_link) await openBank(page, createdOrder.payment_link, id)
    else await dispatch('vl-checkout/setThankYouPage', true)
  } else if (progress || others.length) {
    // Several, or one of this tab that was cancelled or shown before: that page knows how they stand.
    await router.replace('/checkout/payment')
  } else {
    // From another tab or device.
    const order = await loadOrder(store, id).catch(() => undefined) // its page says it, too
    if (!order || !isCancelled(order)) notify('info', 'Эти товары уже заказаны', 'Чекаут :: Заказ из другой вкладки')
    isPaymentInProgress.value = false
    await router.replace(`/customer/order-view/order_id/${id}`)
  }
  return true
}

async function tellFailure({ store, isCheckoutError }: OrderingPage, failure: unknown) {
  const { state, dispatch } = store
  const checkout = checkoutOf(state)
  const outcome = failure instanceof OrderFailure ? failure.outcome : 'refused'
  if (outcome === 'refused' && !state.user.token) return // the customer has been told that the session ended
  if (outcome === 'missing' || outcome === 'unknown') return // `OrderUnclear` says it
  if (outcome === 'refused') await renewAddress(store).catch(() => {}) // the customer reads the first failure
  const context = 'Чекаут :: Ошибка оформления заказа'
  notify('error', failureText(failure), context, { action1: { label: 'ОК', action: 'close' } })
  if (outcome !== 'unpayable' || checkout.isCartBeChanged) return
  await dispatch('vl-checkout/setStateCartIsChanged', true)
  isCheckoutError.value = true
  await dispatch('ui/setActiveModalName', 'exit-page-confirm-modal-errorChangeCart')
}

/** Covers the page until it is known whether there is an order, and then shows that. Gives true if there is one. */
async function work(page: OrderingPage, message: string, findOut: () => Promise<unknown> = async () => {}) {
  page.isPaymentInProgress.value = true
  $bus.$emit('notification-progress-start', message)
  try {
    await findOut()
    return await showOutcome(page)
  } catch (failure) {
    await tellFailure(page, failure)
    return false
  } finally {
    $bus.$emit('notification-progress-stop')
    page.isPaymentInProgress.value = false
  }
}

export async function sendOrder(page: OrderingPage) {
  const { store, goesThrough } = page
  const checkout = checkoutOf(store.state)
  const { endMark, failMark } = reportOrderClick(checkout)
  const isComplete = await goesThrough(() => validateCheckout(store))
  // Found out while a code was applied, for example.
  if (store.getters['vl-checkout/isCartOrdered']) return followOrder(page)
  if (!isComplete) return failMark()
  reportOrderAttempt(checkout)
  await work(page, 'Создание заказа ... ', () => store.dispatch('vl-checkout/placeOrder'))
  endMark()
}

const checking = 'Проверяем заказ ... '

/** Finds out whether an earlier page has sent this order. */
export const resumeOrder = (page: OrderingPage) =>
  work(page, checking, () => page.store.dispatch('vl-checkout/resumeSentOrder'))

/** The storefront has made the order after all, or another tab has sent it. */
export const followOrder = (page: OrderingPage) => work(page, checking)

/** Asks the storefront again, because the customer wants to know whether the order exists. */
export async function askAgain(page: OrderingPage) {
  const { state, dispatch } = page.store
  await work(page, checking, () => dispatch('vl-checkout/findSentOrder', { isPatient: true }))
  const news = {
    '': '',
    missing: 'Среди ваших заказов его пока нет. Проверяем дальше',
    unclear: 'Пока ничего не известно: магазин не отвечает. Проверяем дальше',
  }[checkoutOf(state).sentOrderStatus]
  if (news) notify('info', news, 'Чекаут :: Проверка заказа')
}
