import type { Ref } from 'vue'
import type { Router } from 'vue-router'
import { $bus } from '@/core/application'
import { failureText } from '@/core/failureText'
import { checkoutOf } from '@/data/modules/vl-checkout/checkoutOf'
import { OrderFailure } from '@/data/modules/vl-checkout/OrderFailure'
import { notify } from '@/data/notify'
import type { Store } from '@/data/store'
import { openPaymentLink } from './openPaymentLink'
import { reportOrderAttempt, reportOrderClick, reportOrders } from './reportOrders'
import { validateCheckout } from './validateCheckout'

// What an order may end with is there before it is sent: the connection may be gone by then.
export { default as OrderUnclear } from './OrderUnclear.vue'
export { default as ThankYouPage } from './ThankYouPage.vue'

/** The checkout's page. */
export interface OrderingPage {
  store: Store
  router: Router
  /** Of the leave guard. */
  isPaymentInProgress: Ref<boolean>
  /** There is an order, and it can't be paid. */
  isCheckoutError: Ref<boolean>
  /** Leads to the page that fits what has become of the order. */
  showOrder: () => unknown
}

/** The order is there. */
export async function goOn({ store, router, showOrder }: OrderingPage) {
  const { state, dispatch } = store
  const checkout = checkoutOf(state)
  reportOrders(checkout)
  const { paymentLink, createdOrderList } = checkout
  if (paymentLink) {
    openPaymentLink(store, router, {
      link: paymentLink,
      paymentRedirectCallback: result => result ?? showOrder(),
    })
    return
  }
  dispatch('basket/fetchItems', {}).catch(() => {}) // it reports its failures itself
  // Several orders have their own page; until it comes, this one stays as it is.
  if (createdOrderList.length) await router.push('/checkout/payment')
  else await dispatch('vl-checkout/setThankYouPage', true)
}

async function tellFailure({ store, router, isPaymentInProgress, isCheckoutError }: OrderingPage, failure: unknown) {
  const { state, dispatch } = store
  const checkout = checkoutOf(state)
  const outcome = failure instanceof OrderFailure ? failure.outcome : 'refused'
  if (outcome === 'refused' && !state.user.token) return // the end of the session has been told
  // Without knowing the orders before, only the customer can tell whether it is there.
  const isForCustomer = outcome === 'unknown' && checkout.newestOrderId === null
  if (['missing', 'unknown'].includes(outcome) && !isForCustomer) return // `OrderUnclear` tells it
  const context = 'Чекаут :: Ошибка оформления заказа'
  notify('error', failureText(failure), context, { action1: { label: 'ОК', action: 'close' } })
  if (isForCustomer) {
    isPaymentInProgress.value = false
    return router.push('/customer/order-history')
  }
  if (outcome !== 'unpayable' || checkout.isCartBeChanged) return
  await dispatch('vl-checkout/setStateCartIsChanged', true)
  isCheckoutError.value = true
  await dispatch('ui/setActiveModalName', 'exit-page-confirm-modal-errorChangeCart')
}

/** Covers the page until it is known whether there is an order, and gives that. */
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
  const { store } = page
  const checkout = checkoutOf(store.state)
  const { endMark, failMark } = reportOrderClick(checkout)
  if (!(await validateCheckout(store))) return failMark()
  reportOrderAttempt(checkout)
  await work(page, 'Создание заказа ... ', () => store.dispatch('vl-checkout/placeOrder').then(() => true))
  endMark()
}

const checking = 'Проверяем заказ ... '

/** An earlier page may have sent this order. */
export const resumeOrder = (page: OrderingPage) =>
  work(page, checking, () => page.store.dispatch('vl-checkout/resumeSentOrder'))

/** The customer wants to know what has become of the order. */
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
