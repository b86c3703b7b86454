import type { Ref } from 'vue'
import type { Router } from 'vue-router'
import { $bus } from '@/core/application'
import { failureText } from '@/core/failureText'
import { lostOrderText, OrderFailure } from '@/data/checkout/OrderFailure'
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
  /** The order may exist, and nobody can say so yet. Until then nothing is ordered. */
  isUnclear: Ref<boolean>
  /** There is an order, and it can't be paid. */
  isCheckoutError: Ref<boolean>
  /** Leads to the page that fits what has become of the order. */
  showOrder: () => unknown
}

/** The order is there. */
export async function goOn({ store, router, isUnclear, showOrder }: OrderingPage) {
  const { state, dispatch } = store
  const checkout = state['vl-checkout']!
  isUnclear.value = false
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

async function tellFailure({ store, router, isUnclear, isCheckoutError }: OrderingPage, failure: unknown) {
  const { state, dispatch } = store
  const checkout = state['vl-checkout']!
  const outcome = failure instanceof OrderFailure ? failure.outcome : 'refused'
  if (outcome === 'refused' && !state.user.token) return // the end of the session has been told
  isUnclear.value = outcome === 'unknown'
  // Without knowing the orders before, only the customer can tell whether it is there.
  if (isUnclear.value && checkout.newestOrderId !== null) return
  const context = 'Чекаут :: Ошибка оформления заказа'
  notify('error', failureText(failure), context, { action1: { label: 'ОК', action: 'close' } })
  if (isUnclear.value) return router.push('/customer/order-history')
  if (outcome !== 'unpayable' || checkout.isCartBeChanged) return
  await dispatch('vl-checkout/setStateCartIsChanged', true)
  isCheckoutError.value = true
  await dispatch('ui/setActiveModalName', 'exit-page-confirm-modal-errorChangeCart')
}

/** Covers the page until it is known whether there is an order. */
async function work(page: OrderingPage, message: string, order: () => Promise<unknown>) {
  page.isPaymentInProgress.value = true
  $bus.$emit('notification-progress-start', message)
  try {
    await order()
    await goOn(page)
  } catch (failure) {
    await tellFailure(page, failure)
  } finally {
    $bus.$emit('notification-progress-stop')
    page.isPaymentInProgress.value = false
  }
}

export async function placeOrder(page: OrderingPage) {
  const { store } = page
  const checkout = store.state['vl-checkout']!
  const { endMark, failMark } = reportOrderClick(checkout)
  if (!(await validateCheckout(store))) return failMark()
  reportOrderAttempt(checkout)
  await work(page, 'Создание заказа ... ', () => store.dispatch('vl-checkout/placeOrder'))
  endMark()
}

export const askAgain = (page: OrderingPage) =>
  work(page, 'Проверяем заказ ... ', async () => {
    const isMade = await page.store.dispatch('vl-checkout/findSentOrder', { isPatient: true }).catch(cause => {
      throw cause instanceof OrderFailure ? cause : new OrderFailure(failureText(cause), 'unknown', { cause })
    })
    if (!isMade) throw new OrderFailure(lostOrderText, 'refused')
  })
