import { computed, onMounted } from 'vue'
import { useRouter } from 'vue-router'
import { failureText } from '@/core/failureText'
import { checkoutOf } from '@/data/modules/vl-checkout/checkoutOf'
import { loadOrderLists } from '@/data/modules/vl-checkout/loadOrders'
import { notify } from '@/data/notify'
import type { Order, OrderTotalInfo } from '@/data/records/order'
import { useStore } from '@/data/store'
import { useLoad } from '@/ui/useLoad'
import { whenShownAgain } from '@/ui/whenShownAgain'
import { findOrderPage } from '../findOrderPage'
import { withoutCancelled } from './orderTitles'

interface CreatedOrders {
  /** Sorted as the checkout showed the shipments. */
  orders: Order[]
  totals: OrderTotalInfo
}

/**
 * The orders that the last checkout was split into, as the storefront has them now. If there is only one, leads to the
 * page of its result; without any, to the account.
 */
export function useCreatedOrders() {
  const store = useStore()
  const { state, getters, dispatch } = store
  const router = useRouter()

  async function findIds() {
    await dispatch('user/startSession')
    if (!getters['user/getUserToken']) return []
    const checkout = checkoutOf(state)
    const isKnown = checkout.createdOrderList.length || checkout.createdOrder.entity_id
    if (!isKnown) await dispatch('vl-checkout/setOrderFromCache')
    const { createdOrderList, createdOrder, chosenCart } = checkout
    const made = createdOrderList.length ? createdOrderList : [createdOrder]
    const ids = made.flatMap(({ entity_id }) => entity_id ?? [])
    return ids.length ? ids : (chosenCart?.orders ?? []).map(({ entity_id }) => entity_id)
  }

  async function ask(): Promise<CreatedOrders | undefined> {
    const ids = await findIds()
    if (ids.length < 2) {
      await router.replace(ids.length ? await findOrderPage(store, ids) : { name: 'my-account' })
      return
    }
    const lists = await loadOrderLists(store, ids)
    const place = ({ entity_id }: Order) => ids.indexOf(entity_id)
    const orders = lists.flatMap(({ items }) => items).sort((one, other) => place(one) - place(other))
    if (!orders.length) throw new Error('Заказы не найдены')
    // Nobody pays for what was cancelled: the sums are asked for without it.
    const present = withoutCancelled(orders).map(({ entity_id }) => entity_id)
    const isAll = present.length === orders.length || !present.length
    const summed = isAll ? lists : await loadOrderLists(store, present)
    return { orders, totals: addUp(summed.map(({ total_info }) => total_info)) }
  }

  const { data, isLoading, isFailed, load, refresh } = useLoad(ask, failure =>
    notify('error', failureText(failure), 'Страница заказов к оплате :: Ошибка загрузка истории заказов'),
  )
  onMounted(load)
  // The customer comes back from the bank, or has paid an order in another tab.
  whenShownAgain(refresh)

  const orders = computed(() => data.value?.orders ?? [])
  const totals = computed(() => data.value?.totals ?? addUp([]))
  return { orders, totals, isLoading, isFailed, load, refresh }
}

function addUp(infos: OrderTotalInfo[]): OrderTotalInfo {
  const sum = (key: keyof OrderTotalInfo) => infos.reduce((sum, info) => sum + info[key], 0)
  return {
    special_price_total: sum('special_price_total'),
    original_price_total: sum('original_price_total'),
    discount_total: sum('discount_total'),
    items_count: sum('items_count'),
    shipping_amount_total: sum('shipping_amount_total'),
  }
}
