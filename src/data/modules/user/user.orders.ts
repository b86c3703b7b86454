import { $bus } from '@/core/application'
import { newestOnly } from '@/core/newestOnly'
import { listWith } from '../../answers/listOf'
import { normalizeOfflineOrders, normalizeOrders } from '../../answers/normalizeOrders'
import { numberOf } from '../../answers/numberOf'
import { getTaskClient } from '../../clients/client'
import { userEndpoints, users } from '../../endpoints/userEndpoints'
import type { LoadedOrders, OfflineOrder, OrdersHistory } from '../../records/order'
import type { Store } from '../../store'
import { logUserError } from './logUserError'
import { COMPLETE_ORDER_STATUSES, ORDER_STATUSES } from './orderStatuses'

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
  store: Store,
  { query = {}, orderId = '', channelIdParam = 'excluded_channel_ids' }: OrdersQuestion,
): Promise<OrdersHistory | undefined> {
  const { page, pageSize = 10, status = [] } = query
  if ((!page && !orderId) || !store.state.user.token) return
  const question = [
    ...(status.length ? [`&status=${status.map(encodeURIComponent).join()}`] : []),
    `&page=${page ?? 1}&count=${pageSize}`,
    ...(orderId ? [`&entity_id=${String(orderId).split(',').map(encodeURIComponent).join()}`] : []),
    `&${channelIdParam}=3`,
  ].join('')
  try {
    return await loadIntoHistory(store, question, async () =>
      normalizeOrders(await getTaskClient().get(users.history_endpoint + question)),
    )
  } catch (failure) {
    throw logUserError(failure, 'Ошибка при получении данных по заказам', 'getOrdersHistory')
  }
}

/** Loads all purchases in shops into the same place. */
export async function getOfflineOrders(store: Store): Promise<OfflineOrder[]> {
  try {
    const { items } = await loadIntoHistory(store, 'offline', async () => ({
      items: normalizeOfflineOrders(await getTaskClient().get(userEndpoints.getOfflineOrders)),
    }))
    return items
  } catch (failure) {
    throw logUserError(failure, 'Ошибка при получении офлайн заказов', 'getOfflineOrders')
  }
}

async function loadIntoHistory<Answer extends Omit<LoadedOrders, 'question'>>(
  { state, commit }: Store,
  question: string,
  ask: () => Promise<Answer>,
) {
  const isNewest = newestOnly(state, 'loaded orders')
  // A page that loads itself anew keeps its orders meanwhile.
  if (state.user.orders_history?.question !== question) commit('user/ORDERS_HISTORY_LOADED', null)
  const answer = await ask()
  if (isNewest()) {
    commit('user/ORDERS_HISTORY_LOADED', { ...answer, question })
    $bus.$emit('user-after-loaded-orders', answer)
  }
  return answer
}

/** How many orders are in any of the states of each list. */
async function countOrders(lists: string[][]) {
  const filters = lists.map(status => ({ status }))
  return normalizeCounts(await getTaskClient().post(users.orders_count, { filters }, { isRepeatable: true }))
}
const normalizeCounts = listWith(numberOf)

/** Counts the orders of each tab. `statuses` has the states that a tab shows, by its key; an empty list means all. */
export async function countOrdersHistory({ commit }: Store, { statuses }: { statuses: Record<string, string[]> }) {
  try {
    const counts = await countOrders(Object.values(statuses).map(status => (status.length ? status : ['*'])))
    const byKey = Object.fromEntries(Object.keys(statuses).map((key, index) => [key, counts[index] ?? 0]))
    commit('user/USER_ORDERS_COUNT_BY_KEY', byKey)
    return byKey
  } catch (failure) {
    throw logUserError(failure, 'Ошибка при получении данных по количеству заказов', 'countOrdersHistory')
  }
}

/** An order has come or gone: the numbers on the tabs are counted anew when they show next. */
export const clearOrderHistory = ({ commit }: Store) => commit('user/USER_ORDERS_COUNT_BY_KEY', null)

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
    const counts = await countOrders(active.map(code => [code]))
    return counts.reduce((sum, count) => sum + count, 0)
  } catch (failure) {
    const prefix = 'Ошибка при получении данных по количеству активных заказов'
    throw logUserError(failure, prefix, 'countOrdersHistoryActive')
  }
}
