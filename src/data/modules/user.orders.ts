import { $bus } from '@/core/application'
import { newestOnly } from '@/core/newestOnly'
import { getTaskClient } from '../clients/client'
import { userEndpoints, users } from '../endpoints/userEndpoints'
import { logUserError } from '../logUserError'
import { COMPLETE_ORDER_STATUSES, ORDER_STATUSES } from '../orderStatuses'
import type { OrdersHistory } from '../records/order'
import type { Store } from '../store'

interface OrdersQuestion {
  /** `status` lists the codes; without it, orders in all states come. */
  query?: { page?: number; pageSize?: number; status?: string[] }
  /** One id, or several joined by commas. */
  orderId?: number | string
  /** Whether orders of channel 3 are left out, or come alone. */
  channelIdParam?: 'excluded_channel_ids' | 'channel_ids'
}

/**
 * Loads a page of orders, or the named ones, into the place that all lists of orders share. Whoever needs the answer
 * to this very question reads it from the result: the store keeps only the newest.
 */
export async function getOrdersHistory(
  { state, commit }: Store,
  { query = {}, orderId = '', channelIdParam = 'excluded_channel_ids' }: OrdersQuestion,
): Promise<OrdersHistory | undefined> {
  const { page, pageSize = 10, status = [] } = query
  if ((!page && !orderId) || !state.user.token) return
  const question = [
    ...(status.length ? [`&status=${status.map(encodeURIComponent).join()}`] : []),
    `&page=${page ?? 1}&count=${pageSize}`,
    ...(orderId ? [`&entity_id=${String(orderId).split(',').map(encodeURIComponent).join()}`] : []),
    `&${channelIdParam}=3`,
  ].join('')
  const isNewest = newestOnly(state, 'loaded orders')
  // A page that loads itself anew keeps its orders meanwhile.
  if (state.user.orders_history?.question !== question) commit('user/ORDERS_HISTORY_LOADED', null)
  try {
    const history = await getTaskClient().get<OrdersHistory>(users.history_endpoint + question)
    if (isNewest()) {
      commit('user/ORDERS_HISTORY_LOADED', { ...history, question })
      $bus.$emit('user-after-loaded-orders', history)
    }
    return history
  } catch (failure) {
    throw logUserError(failure, 'Ошибка при получении данных по заказам', 'getOrdersHistory')
  }
}

/** The address of the bank's page for an order that is still to be paid. */
export async function getOrderPaymentRedirect(_: Store, orderId: number | string): Promise<string> {
  try {
    const path = userEndpoints.getOrderPaymentRedirect.replace('{{orderId}}', encodeURIComponent(orderId))
    return await getTaskClient().get<string>(path)
  } catch (failure) {
    throw logUserError(failure, 'Ошибка при получении ссылки для оплаты', 'getOrderPaymentRedirect')
  }
}

/** How many orders are still under way. */
export async function countOrdersHistoryActive(_: Store): Promise<number> {
  const active = ORDER_STATUSES.filter(code => !COMPLETE_ORDER_STATUSES.includes(code))
  try {
    const filters = active.map(code => ({ status: [code] }))
    const counts = await getTaskClient().post<number[]>(users.orders_count, { filters })
    return counts.reduce((sum, count) => sum + count, 0)
  } catch (failure) {
    const prefix = 'Ошибка при получении данных по количеству активных заказов'
    throw logUserError(failure, prefix, 'countOrdersHistoryActive')
  }
}
