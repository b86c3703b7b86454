import type { Ref } from 'vue'
import type { Router } from 'vue-router'
import { $bus } from '@/core/application'
import { failureText } from '@/core/failureText'
import { checkoutOf } from '@/data/modules/vl-checkout/checkoutOf'
import { OrderFailure } from '@/data/modules/vl-checkout/OrderFailure'
import { notify } from '@/data/notify'
import type { Store } from '@/data/store'
import type { useHeldPress } from '@/ui/useHeldPress'
import { openPaymentLink } from './openPaymentLink'
import { reportOrderAttempt, reportOrderClick, reportOrders } from './reportOrders'
import { validateCheckout } from './validateCheckout'

// Imported here, before an order is sent: afterwards the connection may be lost.
export { default as OrderUnclear } from './OrderUnclear.vue'
export { default as ThankYouPage } from './ThankYouPage.vue'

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

/** Goes on after the storefront has made the order. */
async function goOn({ store, router }: OrderingPage) {
  const { state, dispatch } = store
  /** That page finds out what has become of the order, and offers to pay it. */
  const showOrder = () => router.replace('/checkout/payment')
  const checkout = checkoutOf(state)
  reportOrders(checkout)
  dispatch('basket/fetchItems', {})
  const { paymentLink: link, createdOrder, createdOrderList } = checkout
  if (link) {
    await openPaymentLink(store, router, {
      link,
      orderId: createdOrder.entity_id!,
      paymentRedirectCallback: result => result ?? showOrder(),
    })
    if (state.config.isMobileApp) return
    await untilHereAgain()
    return state.route.name === 'checkout' && showOrder()
  }
  // Several orders have their own page. This one stays until that has opened.
  if (createdOrderList.length) await router.push('/checkout/payment')
  else await dispatch('vl-checkout/setThankYouPage', true)
}

async function tellFailure({ store, isCheckoutError }: OrderingPage, failure: unknown) {
  const { state, dispatch } = store
  const checkout = checkoutOf(state)
  const outcome = failure instanceof OrderFailure ? failure.outcome : 'refused'
  if (outcome === 'refused' && !state.user.token) return // the customer has been told that the session ended
  if (outcome === 'missing' || outcome === 'unknown') return // `OrderUnclear` says it
  const context = 'Чекаут :: Ошибка оформления заказа'
  notify('error', failureText(failure), context, { action1: { label: 'ОК', action: 'close' } })
  if (outcome !== 'unpayable' || checkout.isCartBeChanged) return
  await dispatch('vl-checkout/setStateCartIsChanged', true)
  isCheckoutError.value = true
  await dispatch('ui/setActiveModalName', 'exit-page-confirm-modal-errorChangeCart')
}

/** Covers the page until it is known whether there is an order. Gives true if there is. */
async function work(page: OrderingPage, message: string, order: () => Promise<boolean>) {
  page.isPaymentInProgress.value = true
  $bus.$emit('notification-progress-start', message)
  try {
    const isMade = await order()
    if (isMade) await goOn(page)
    return isMade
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
  if (!(await goesThrough(() => validateCheckout(store)))) return failMark()
  reportOrderAttempt(checkout)
  await work(page, 'Создание заказа ... ', () => store.dispatch('vl-checkout/placeOrder').then(() => true))
  endMark()
}

const checking = 'Проверяем заказ ... '

/** Finds out whether an earlier page has sent this order. */
export const resumeOrder = (page: OrderingPage) =>
  work(page, checking, () => page.store.dispatch('vl-checkout/resumeSentOrder'))

/** The storefront has made the order after all, or another tab has sent it. */
export const followOrder = (page: OrderingPage) => work(page, checking, async () => true)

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
