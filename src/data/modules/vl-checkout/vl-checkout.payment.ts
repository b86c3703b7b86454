import { sendGtmEvent } from '@/analytics/trackers'
import { failureText } from '@/core/failureText'
import { newestOnly } from '@/core/newestOnly'
import type { Sent } from '../../answers/normalizer'
import { normalizeTotals } from '../../answers/normalizeTotals'
import { getTaskClient } from '../../clients/client'
import { checkoutEndpoints } from '../../endpoints/checkoutEndpoints'
import type { CheckoutTotals } from '../../records/checkout'
import type { Store } from '../../store'
import { keepInCheckoutCache } from './checkoutCache'
import { checkoutOf } from './checkoutOf'
import { noteChange } from './lastChange'
import { orderedLines } from './orderedLines'
import { runCheckoutCall } from './runCheckoutCall'
import { withLoader } from './withLoader'

/**
 * Loads what the checkout costs now, altogether and for each shipment: whatever changes that ends with this. Where one
 * of the two can't be loaded, there is no sum, since it could contradict the other.
 */
export async function loadSums(store: Store) {
  const { state, dispatch } = store
  const isNewest = newestOnly(state, 'checkout sums')
  const [totals, shipments] = await withLoader(store, () =>
    Promise.allSettled([dispatch('vl-checkout/getTotalsInformation'), dispatch('vl-checkout/updateCartWithChild')]),
  )
  if (totals.status === 'rejected') throw totals.reason
  if (shipments.status === 'fulfilled') return
  if (isNewest()) await dispatch('vl-checkout/setCheckoutTotals', null)
  throw shipments.reason
}

/** Loads the total. After a failure no older one stays. */
export async function getTotalsInformation(store: Store) {
  const { state, dispatch } = store
  const { cartId } = state['vl-checkout'] ?? {}
  if (!cartId) return
  const isNewest = newestOnly(state, 'checkout totals')
  const call = {
    prefix: 'Ошибка получения totals',
    tag: 'getTotalsInformation',
    data: { cartId },
    hasLoader: true,
    tellsOfChange: true,
  }
  await runCheckoutCall(store, call, async () => {
    let totals: CheckoutTotals | null = null
    try {
      totals = normalizeTotals(await getTaskClient().get(checkoutEndpoints.totals(cartId)))
    } finally {
      if (isNewest()) await dispatch('vl-checkout/setCheckoutTotals', totals)
    }
  })
}

function keepMaxBonuses({ commit }: Store, amount: number) {
  commit('vl-checkout//SET_MAX_AVAILABLE_BONNUSES', amount)
  keepInCheckoutCache('maxAvailableBonuses', amount)
}

/** How many bonus roubles can pay for this checkout: the totals say it, or the loyalty programme is asked. */
export async function fetchAvailablePayBonusesByCart(store: Store) {
  const { state, commit, dispatch } = store
  const { totals } = checkoutOf(state)
  const isNewest = newestOnly(state, 'payable bonuses')
  commit('vl-checkout//SET_CART_BONUSES_AVAILABLE_LOADER', true)
  try {
    const known = totals?.extension_attributes.max_used_bonuses
    if (known !== undefined) return keepMaxBonuses(store, known)
    const items = orderedLines(checkoutOf(state)).map(line => ({
      item_id: String(line.item_id),
      idmfc: line.idmfc,
      price: line.row_total_with_discount,
      base_price: line.row_total_original,
      qty: line.qty,
    }))
    const { max_available_amount } = await dispatch('bonuses/fetchPayCalcByCart', { items })
    if (isNewest()) keepMaxBonuses(store, max_available_amount)
  } finally {
    if (isNewest()) commit('vl-checkout//SET_CART_BONUSES_AVAILABLE_LOADER', false)
  }
}

/** Sends how the order is paid. */
export async function setPaymentInformation(store: Store) {
  const { state, getters, commit, dispatch } = store
  const { cartId, chosenCart, paymentMethod } = checkoutOf(state)
  const call = {
    prefix: 'Ошибка применения метода оплаты',
    tag: 'setPaymentInformation',
    data: { cartId },
    hasLoader: true,
    tellsOfChange: true,
  }
  await runCheckoutCall(store, call, async () => {
    if (!paymentMethod) throw new Error('Не выбран способ оплаты')
    const isNewest = newestOnly(state, 'checkout totals')
    const body = { method: paymentMethod.code, additional_data: {} }
    noteChange(store)
    const answer = getTaskClient().post<{ totals?: Sent<CheckoutTotals> } | null>(
      checkoutEndpoints.paymentMethod(cartId),
      body,
    )
    const totals = await answer.then(
      reply => reply?.totals && normalizeTotals(reply.totals),
      () => undefined,
    )
    // An answer may lack another change made at the same time, and never says what each of several shipments costs.
    const isWhole = isNewest() && !chosenCart?.child_quotes?.length
    if (totals && isWhole) await dispatch('vl-checkout/setCheckoutTotals', totals)
    else await dispatch('vl-checkout/loadSums').catch(() => {}) // the page shows that there is no sum
    try {
      await answer
      commit('vl-checkout/vl-checkout/SET_PAYMENT_BLOCK_ERROR', '')
    } catch (failure) {
      const text = failureText(failure)
      // Another tab may have ordered the cart, which the sums have shown by now.
      if (text && !getters['vl-checkout/isCartOrdered']) {
        commit('vl-checkout/vl-checkout/SET_PAYMENT_BLOCK_ERROR', text)
        await dispatch('vl-checkout/setErrorBlock', 'payment')
      }
      throw failure
    }
  })
  sendGtmEvent({ event: 'choosingPaymentMethod', label: paymentMethod?.title })
}
