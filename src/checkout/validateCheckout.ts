import { sendGtmEvent } from '@/analytics/trackers'
import { checkoutOf } from '@/data/modules/vl-checkout/checkoutOf'
import { notify } from '@/data/notify'
import type { Store } from '@/data/store'
import { leadTo } from '@/ui/leadTo'
import { type CheckoutError, findCheckoutError } from './findCheckoutError'

function sendErrorToAnalytics({ state }: Store, { block, text }: CheckoutError) {
  const { paymentError, paymentBlockError } = checkoutOf(state)
  const labels: Partial<Record<CheckoutError['block'], string>> = {
    details: `Получатель / ${text}`,
    recipient: `Получатель / ${text}`,
    shipping: `Доставка  / ${paymentError || text}`,
    payment: `Оплата / ${paymentBlockError || text}`,
    'email-agreement': 'Получатель / Обязательное условие',
  }
  if (labels[block]) sendGtmEvent({ event: 'havingErrorsPlaceOrder', label: labels[block] })
}

/** The element of each block that gets the focus. */
const controls: Record<CheckoutError['block'], string> = {
  details: '#details button',
  recipient: '#recipient input',
  shipping: '#shipping .methods button',
  date: '#date button',
  'email-agreement': '#personal-detail-agreement, #send-check-email-popup',
  payment: '#payment input',
}

/** Before the order is sent: leads to the first thing that is missing. The titles of steps with errors shake. */
export async function validateCheckout(store: Store): Promise<boolean> {
  const { getters, dispatch } = store
  await dispatch('vl-checkout/setCheckingErrors', true)
  await dispatch('vl-checkout/setShowErrors', true)
  const error = findCheckoutError(getters)
  await dispatch('vl-checkout/setErrorBlock', error?.block ?? '')
  await dispatch('vl-checkout/setCheckingErrors', false)
  if (!error) return true
  const control = document.querySelector<HTMLElement>(controls[error.block])
  // The id "email-agreement" belongs to the buyer's line, but the checkbox stands further down.
  const block = error.block === 'email-agreement' ? control : document.getElementById(error.block)
  leadTo(block, control)
  notify('error', error.text, 'Чекаут :: Ошибка валидации формы заказа')
  sendErrorToAnalytics(store, error)
  return false
}
