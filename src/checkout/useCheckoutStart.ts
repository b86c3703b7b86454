import { onBeforeUnmount, onMounted, type Ref, ref } from 'vue'
import { useRouter } from 'vue-router'
import { adjustTrackEvent, ecommerceTracker } from '@/analytics/trackers'
import { readCheckoutCache } from '@/data/checkout/checkoutCache'
import { notify } from '@/data/notify'
import { useStore } from '@/data/store'
import { useLoad } from '@/ui/useLoad'
import { useModal } from '@/ui/useModal'
import { useWindowEvent } from '@/ui/useWindowEvent'
import { loadPlacement } from './useOrderPlacement'

interface Placement {
  isUnclear: Ref<boolean>
  goOn: () => Promise<void>
}

/**
 * Opens the checkout with what the cart's page has left in the store, or an earlier page on the device. A cart that has
 * been ordered leads on to its order.
 */
export function useCheckoutStart({ isUnclear, goOn }: Placement) {
  const store = useStore()
  const { state, getters, dispatch } = store
  const router = useRouter()
  const { openModal } = useModal()
  const isReady = ref(false)
  let isLeft = false

  /** An earlier page has sent an order and got no answer. */
  async function resumeOrder(): Promise<boolean> {
    if (!(await readCheckoutCache('sent-order'))) return false
    try {
      const found = await dispatch('vl-checkout/resumeSentOrder')
      if (typeof found === 'string')
        notify('success', `Ваш заказ № ${found} оформлен`, 'Чекаут :: Найден прошлый заказ')
      return found === true
    } catch {
      await loadPlacement() // draws what the page then shows
      isUnclear.value = true
      return false
    }
  }

  async function start() {
    if (!state['vl-checkout']?.chosenCart) await dispatch('vl-checkout/setCartFromLocalstorage').catch(() => {})
    if (!state['vl-checkout']?.chosenCart) return router.replace('/cart')
    if (getters['vl-checkout/isCartOrdered']) {
      const { findOrderPage } = await import('./findOrderPage')
      return router.replace(await findOrderPage(store))
    }
    if (await resumeOrder()) return goOn()
    // The place that is filled in at once already names the buyer.
    if (state.user.current) await dispatch('vl-checkout/setDefaultPersonalDetails', state.user.current)
    if (isLeft) return
    // The page before this one had none, either.
    if (!state['vl-checkout'].totals) dispatch('vl-checkout/getTotalsInformation').catch(() => {})
    dispatch('vl-checkout/noteNewestOrder').catch(() => {}) // orders go out all the same
    isReady.value = true
    ecommerceTracker().ecommerceCheckoutOpen(state['vl-checkout'].chosenCart.items)
    adjustTrackEvent('checkoutPageLoaded')
    if (!state.user.current?.lastname) openModal('add-lastname')
  }
  const { isLoading, isFailed, load } = useLoad(start)
  onMounted(load)

  // Out of the browser's memory, the page returns as it was left for the bank.
  useWindowEvent('pageshow', () => state['vl-checkout']?.paymentLink && load())

  onBeforeUnmount(() => {
    isLeft = true
    dispatch('vl-checkout/clearPickupPoints')
    dispatch('bonuses/resetCartInfo')
  })
  return { isReady, isLoading, isFailed, load }
}
