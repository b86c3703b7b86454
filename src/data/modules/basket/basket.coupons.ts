/*
 * Deals with coupons for lines chosen in the cart and for a checkout. For the lines it stores only
 * what the coupon would give; for a checkout it applies or removes the coupon through
 * `changeCheckout`, passing the request together with a test of the totals. These requests share
 * one loading flag, and their failures are logged and thrown on.
 */
import { sendGtmEvent } from '@/analytics/trackers'
import { failureText } from '@/core/failureText'
import { normalizeCoupon } from '../../answers/normalizeCoupon'
import { getTaskClient } from '../../clients/client'
import type { Store } from '../../store'
import { changeCheckout } from '../vl-checkout/changeCheckout'
import { noteReturnedCoupon } from '../vl-checkout/returnedCoupon'
import { noCoupon } from './basket.everyPage'
import { logBasketError } from './logBasketError'

export const clearCartCouponForSelectedProducts = ({ commit }: Store) =>
  commit('basket/updateCouponInfoBySelectedProducts', noCoupon())

interface CouponQuestion {
  coupon_code: string
  /** The chosen lines with their quantities. */
  items_info: { item_id: number; qty: number }[]
}

/** Asks what a coupon does for the chosen lines. The order itself gets the coupon later. */
export async function applyCartCouponForSelectedProducts({ state, commit }: Store, question: CouponQuestion) {
  // Taken before the request, so the row totals come from the lines as they were when the question
  // was asked, even if the cart is replaced meanwhile.
  const lines = state.basket.items.items
  commit('basket/updCouponLoadingStatus', true)
  try {
    const path = '/api/ext/bx-basket/aply-coupon-for-selected-products'
    const { total_segments, items } = normalizeCoupon(
      await getTaskClient().post(path, question, { isRepeatable: true }),
    )
    commit('basket/updateCouponInfoBySelectedProducts', {
      couponCode: question.coupon_code,
      productsInfoForSelectedProducts: question.items_info.map(({ item_id, qty }) => {
        // A chosen line that isn't in the cart gets a total of 0; the empty object keeps the
        // destructuring from throwing.
        const { row_total_with_discount = 0 } = lines.find(line => line.item_id === item_id) ?? {}
        return { item_id, qty, row_total_with_discount }
      }),
      totalsByCoupon: total_segments.map(row => (row.code === 'grand_total' ? { ...row, title: 'Итого' } : row)),
      items,
    })
  } catch (failure) {
    // Drops the result of an earlier coupon, which would otherwise look like the answer to this
    // one.
    commit('basket/updateCouponInfoBySelectedProducts', noCoupon())
    const prefix = 'Ошибка применения промокода в корзине'
    throw logBasketError(state, failure, prefix, 'applyCartCouponForSelectedProducts')
  } finally {
    commit('basket/updCouponLoadingStatus', false)
  }
}

interface CheckoutCoupon {
  /** The checkout's. */
  quoteId: number
  code?: string
}

/** Applies a coupon to a checkout. */
export async function applyCoupon(store: Store, { quoteId, code = '' }: CheckoutCoupon) {
  const { state, commit, dispatch } = store
  commit('basket/updCouponLoadingStatus', true)
  try {
    // The entered code is trimmed and case is ignored for the comparison, so ` sale10 ` matches
    // `SALE10` in the totals. Totals without a coupon code never match.
    await changeCheckout(
      store,
      () => getTaskClient().post('/api/ext/bx-basket/apply-coupon', { quoteId, code }),
      totals => totals.coupon_code?.toLowerCase() === code.trim().toLowerCase(),
    )
    noteReturnedCoupon(0)
    sendGtmEvent({ event: 'successfulCouponApplicationCheckout', label: code })
  } catch (failure) {
    const messageFromRequest = failureText(failure)
    // A failure while the message is handled is swallowed, so that the event, the log entry and
    // the original error still follow.
    await dispatch('vl-checkout/processedErrorCheckout', messageFromRequest).catch(() => {})
    sendGtmEvent({ event: 'unsuccessfulCouponApplicationCheckout', label: `${code} / ${messageFromRequest}` })
    const data = { coupone: code, quoteId, messageFromRequest }
    throw logBasketError(state, failure, 'Ошибка применения промокода', 'applyCoupon', data)
  } finally {
    commit('basket/updCouponLoadingStatus', false)
  }
}

/** Takes the coupon off a checkout. */
export async function deleteCoupon(store: Store, { quoteId }: Pick<CheckoutCoupon, 'quoteId'>) {
  const { state, commit } = store
  commit('basket/updCouponLoadingStatus', true)
  // Comes before the request, so the kept coupon is forgotten even when the removal on the server
  // fails.
  commit('basket/keepCoupon', '')
  try {
    // The removal counts as done once the totals name no coupon, whether the field is missing,
    // null or empty.
    await changeCheckout(
      store,
      () => getTaskClient().delete(`/api/ext/bx-basket/remove-coupon/${quoteId}`),
      totals => !totals.coupon_code,
    )
    noteReturnedCoupon(quoteId)
  } catch (failure) {
    const data = { quoteId, messageFromRequest: failureText(failure) }
    throw logBasketError(state, failure, 'Ошибка удаления промокода', 'deleteCoupon', data)
  } finally {
    commit('basket/updCouponLoadingStatus', false)
  }
}
