import type { SentList } from '../../answers/listOf'
import { normalizeReorder, normalizeTracking } from '../../answers/normalizeOrders'
import type { Sent } from '../../answers/normalizer'
import { getTaskClient } from '../../clients/client'
import { isRefusal } from '../../clients/isAnswerLost'
import { sentOnce } from '../../clients/sentOnce'
import { bxUser, userEndpoints } from '../../endpoints/userEndpoints'
import type { ReorderResult } from '../../records/order'
import type { Store } from '../../store'
import { loadOrder } from './loadOrder'
import { logUserError } from './logUserError'

/** What the carrier tells of an order, by its number. */
export async function getOrderTrackingInfo(_: Store, { incrementId = '' }: { incrementId?: string }) {
  try {
    const path = userEndpoints.getOrderTrackingInfo.replace(':incrementId', encodeURIComponent(incrementId))
    return normalizeTracking(await getTaskClient().get(path))
  } catch (failure) {
    throw logUserError(failure, 'Ошибка при получении трэкинга заказа', 'getOrderTrackingInfo')
  }
}

/**
 * Asks to cancel an order, which the storefront may do later. After a lost answer the order itself tells: one that
 * can't be cancelled any more is being cancelled.
 */
export async function cancelOrder(store: Store, { orderId }: { orderId: number | string }) {
  const { token } = store.state.user
  const fail = (failure: unknown) => logUserError(failure, 'Ошибка при отмене заказа', 'cancelOrder', { orderId })
  if (!orderId || !token) throw fail('OrderId and token is required fields')
  try {
    await getTaskClient().post(bxUser.cancel_order_request, { token, orderId })
  } catch (failure) {
    const error = fail(failure)
    if (isRefusal(failure)) throw error
    const order = await loadOrder(store, orderId).catch(() => undefined)
    if (!order || order.order_cancel_request_is_available) throw error
  }
  await store.dispatch('user/clearOrderHistory')
}

/**
 * Puts an order's goods into the cart again. The answer's `errors` name what can't be had. After a lost answer, a cart
 * that has grown shows that it has worked; the result is null then.
 */
export async function createReOrder(
  { state, dispatch }: Store,
  { orderId = '' }: { orderId?: number | string },
): Promise<ReorderResult | null> {
  if (!orderId) throw new Error('Order id is required field')
  const countPieces = async () => {
    await dispatch('basket/fetchShortCartInfo')
    return state.basket.productCount
  }
  const fail = (failure: unknown) =>
    logUserError(failure, 'Ошибка при пересоздании заказа', 'createReOrder', { orderId })
  try {
    const before = await countPieces()
    const path = bxUser.create_reorder_endpoint.replace(':orderId', encodeURIComponent(orderId))
    const sent = getTaskClient().get<SentList<Sent<ReorderResult>>>(path, { headers: { 'Cache-Control': true } })
    const result = normalizeReorder(await sentOnce(sent, async () => ((await countPieces()) > before ? [] : undefined)))
    // The goods are there, even if the cart can't be shown yet.
    if (result.length) await dispatch('basket/fetchItems', {}).catch(() => {})
    return result[0] ?? null
  } catch (failure) {
    throw fail(failure)
  }
}
