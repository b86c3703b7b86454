import { computed, watch } from 'vue'
import { failureText } from '@/core/failureText'
import { loadOrder } from '@/data/modules/user/loadOrder'
import { notify } from '@/data/notify'
import { useStore } from '@/data/store'
import { useLoad } from '@/ui/useLoad'
import { whenShownAgain } from '@/ui/whenShownAgain'

/** One order of the customer, with its way as the carrier reports it. */
export function useOrder(orderId: string) {
  const store = useStore()
  const { data, isLoading, isFailed, load, refresh } = useLoad(
    async () => ({ order: await loadOrder(store, orderId) }),
    tell,
  )
  const order = computed(() => data.value?.order)
  const tracking = useLoad(
    () => store.dispatch('user/getOrderTrackingInfo', { incrementId: order.value?.increment_id }),
    tell,
  )
  const reviews = useLoad(() => {
    const productIds = order.value!.items.flatMap(({ product_id }) => product_id || [])
    return store.dispatch('reviews/getAvailability', { productIds })
  }, tell)

  function tell(failure: unknown) {
    const context = 'ЛК :: История заказов :: Заказ :: Ошибка загрузки истории заказа'
    notify('error', failureText(failure), context)
  }

  watch(order, order => {
    if (!order) return
    tracking.load()
    reviews.load()
  })
  load()
  // The order may have been paid or changed in another tab, or on the bank's page.
  whenShownAgain(refresh)

  return {
    order,
    /** The storefront doesn't have such an order. */
    isUnknown: computed(() => !!data.value && !order.value),
    isLoading,
    isFailed,
    load,
    refresh,
    /** Loads again which products can be reviewed. */
    loadReviews: reviews.load,
    /** Has no `progressdetail` if there is no carrier or it knows nothing; undefined until that has loaded. */
    orderTrackingInfo: computed(
      () => tracking.data.value ?? (tracking.isFailed.value ? { progressdetail: [] } : undefined),
    ),
  }
}
