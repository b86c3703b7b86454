import { computed, watch } from 'vue'
import { useRoute, useRouter } from 'vue-router'
import { failureText } from '@/core/failureText'
import { ownValue } from '@/core/ownValue'
import { COMPLETE_ORDER_STATUSES, ORDER_STATUSES } from '@/data/modules/user/orderStatuses'
import { notify } from '@/data/notify'
import type { OfflineOrder, Order } from '@/data/records/order'
import { useStore } from '@/data/store'
import { queryNumber } from '@/ui/queryNumber'
import { useLoad } from '@/ui/useLoad'
import { whenShownAgain } from '@/ui/whenShownAgain'

/** The statuses of the orders behind each tab that shows a number; an empty list means all. */
const statuses: Record<string, string[]> = {
  current_orders: ORDER_STATUSES.filter(status => !COMPLETE_ORDER_STATUSES.includes(status)),
  all_orders: [],
  complete_orders: COMPLETE_ORDER_STATUSES,
}

interface OrderPage {
  orders?: Order[]
  /** Purchases in the chain's shops. They have no pages. */
  purchases?: OfflineOrder[]
  /** The number of orders on all pages. */
  total: number
}

/** The customer's orders, by the address: "?filter=complete_orders&page=2&pageSize=10". */
export function useOrderList() {
  const { state, getters, dispatch } = useStore()
  const route = useRoute()
  const router = useRouter()

  const filter = computed(() => String(route.query.filter || 'current_orders'))
  const page = computed(() => queryNumber(route.query.page, 1))
  const pageSize = computed(() => Math.min(queryNumber(route.query.pageSize, queryNumber(route.query.limit, 10)), 100))
  const pageCount = computed(() => Math.ceil((data.value?.total ?? 0) / pageSize.value))

  const setPage = (page: number, tab = filter.value) =>
    router.push({ path: route.path, query: { page, pageSize: pageSize.value, filter: tab } })
  const setFilter = (tab: string) => setPage(1, tab)

  const tell = (failure: unknown) =>
    notify('error', failureText(failure), 'ЛК :: История заказов :: Заказы :: Ошибка при загрузке истории заказов')

  const counts = useLoad(() => dispatch('user/countOrdersHistory', { statuses }), tell)
  const count = computed(() => getters['user/getOrdersCountByFilter'])

  async function getUserOrders(): Promise<OrderPage> {
    if (getters['user/getIsCountEmpty'] && !counts.isLoading.value) counts.load()
    if (filter.value === 'items_from_stock') return { purchases: await dispatch('user/getOfflineOrders'), total: 0 }
    const history = await dispatch('user/getOrdersHistory', {
      query: { page: page.value, pageSize: pageSize.value, status: ownValue(statuses, filter.value) },
      channelIdParam: filter.value === 'items_mobile' ? 'channel_ids' : 'excluded_channel_ids',
    })
    return { orders: history?.items ?? [], total: history?.total_count ?? 0 }
  }
  const { data, isLoading, isFailed, load, refresh } = useLoad(getUserOrders, tell)
  watch([filter, page, pageSize], load, { immediate: true })
  whenShownAgain(() => {
    refresh()
    counts.refresh()
  })

  watch(data, answer => {
    if (!answer?.orders) return
    // The page may be empty by now: leads to the last one that has orders.
    if (!answer.orders.length && answer.total) {
      return router.replace({ path: route.path, query: { ...route.query, page: pageCount.value } })
    }
    // Orders change their status by themselves. If the tab's number no longer fits, it is counted again.
    const counted = ownValue(state.user.orderCountByKey ?? {}, filter.value) ?? answer.total
    if (counted !== answer.total && !counts.isLoading.value) counts.load()
  })

  return {
    filter,
    page,
    pageCount,
    count,
    isCountFailed: counts.isFailed,
    data,
    isLoading,
    isFailed,
    load,
    setFilter,
    setPage,
  }
}
