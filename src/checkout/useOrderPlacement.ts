import { useEventListener } from '@vueuse/core'
import { computed, onMounted, type Ref, ref, watch } from 'vue'
import { useRouter } from 'vue-router'
import { withLoader } from '@/data/modules/vl-checkout/withLoader'
import { notify } from '@/data/notify'
import { useStore } from '@/data/store'
import { firstInteraction } from '@/ui/firstInteraction'
import { useHeldPress } from '@/ui/useHeldPress'
import type { OrderingPage } from './orderPlacement'
import { useCheckoutValidation } from './useCheckoutValidation'

type Placement = typeof import('./orderPlacement')
export const loadPlacement = (): Promise<Placement> => import('./orderPlacement')

/** Sends the order, once for each press, and goes on with what the storefront has made of it. */
export function useOrderPlacement(
  /** There is a checkout to show. */
  isReady: Ref<boolean>,
  isPaymentInProgress: OrderingPage['isPaymentInProgress'],
) {
  const store = useStore()
  const { state, getters } = store
  const isWorking = ref(false)
  /** The order may exist, but nobody can say so yet. Until then, nothing can be ordered. */
  const isUnclear = computed(() => state['vl-checkout']?.sentOrderStatus === 'unclear')
  const isCheckoutError = ref(false)
  const page: OrderingPage = {
    store,
    router: useRouter(),
    goesThrough: useHeldPress(),
    isPaymentInProgress,
    isCheckoutError,
  }

  // The code for orders loads when the customer first does something.
  onMounted(async () => {
    await firstInteraction()
    loadPlacement().catch(() => {})
  })
  /** If the customer presses earlier, the button is busy until the code has loaded. */
  async function getPlacement() {
    try {
      return await withLoader(store, loadPlacement)
    } catch {
      notify('error', 'Network Error', 'Чекаут :: Ошибка оформления заказа')
    }
  }

  /** One at a time: the keyboard reaches the button even under the loader. */
  async function once<Result>(task: (placement: Placement) => Promise<Result>) {
    if (isWorking.value) return
    isWorking.value = true
    try {
      const placement = await getPlacement()
      return placement && (await task(placement))
    } finally {
      isWorking.value = false
    }
  }
  async function sendOrder() {
    if (!isUnclear.value && getters['vl-checkout/isSumCurrent']) await once(placement => placement.sendOrder(page))
  }
  const askAgain = () => once(placement => placement.askAgain(page))
  useEventListener('online', () => isUnclear.value && askAgain())

  // The order exists after all, or another tab has ordered this cart.
  watch(
    () => isReady.value && getters['vl-checkout/isCartOrdered'],
    isOrdered => isOrdered && once(placement => placement.followOrder(page)),
  )
  /** Before the page is ready. Without its code, nobody could say whether there is an order: the page can't open then. */
  const resumeOrder = async () => (await loadPlacement()).resumeOrder(page)
  return { isUnclear, isCheckoutError, resumeOrder, sendOrder, askAgain, ...useCheckoutValidation() }
}
