/*
 * Asks the server what a coupon gives for the chosen lines, and keeps code, lines, totals and
 * items in the store as one object. Clearing the coupon and a failed request both put the blank
 * value there, so a failure leaves no result of an earlier coupon behind.
 */
import { getTaskClient } from '../clients/client'
import { logBasketError } from '../logBasketError'
import type { CouponForSelectedProductsReply, CouponInfoForSelectedProducts } from '../records/cart'
import type { Store } from '../store'
import { noCoupon } from './basket.frame'

export const clearCartCouponForSelectedProducts = ({ commit }: Store) =>
  commit('basket/updateCouponInfoBySelectedProducts', noCoupon())

interface CouponQuestion {
  coupon_code: string
  /** The chosen lines with their quantities. */
  items_info: CouponInfoForSelectedProducts['productsInfoForSelectedProducts']
}

/** Works out what a coupon does for the chosen lines. Their order is told the coupon later. */
export async function applyCartCouponForSelectedProducts({ state, commit }: Store, question: CouponQuestion) {
  commit('basket/updCouponLoadingStatus', true)
  try {
    const path = '/api/ext/bx-basket/aply-coupon-for-selected-products'
    const { total_segments, items } = await getTaskClient().post<CouponForSelectedProductsReply>(path, question)
    // Only the `grand_total` row gets another title, on a copy; other rows pass unchanged.
    commit('basket/updateCouponInfoBySelectedProducts', {
      couponCode: question.coupon_code,
      productsInfoForSelectedProducts: question.items_info,
      totalsByCoupon: total_segments.map(row => (row.code === 'grand_total' ? { ...row, title: 'Итого' } : row)),
      items,
    })
  } catch (failure) {
    commit('basket/updateCouponInfoBySelectedProducts', noCoupon())
    const prefix = 'Ошибка применения промокода в корзине'
    throw logBasketError(state, failure, prefix, 'applyCartCouponForSelectedProducts')
  } finally {
    // Runs after success and failure alike, so the loading flag doesn't stay on.
    commit('basket/updCouponLoadingStatus', false)
  }
}
