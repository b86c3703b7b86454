import { onBeforeUnmount, onMounted, type Ref } from 'vue'
import { useRouter } from 'vue-router'
import { adjustTrackEvent, ecommerceTracker } from '@/analytics/trackers'
import { readCheckoutCache } from '@/data/modules/vl-checkout/checkoutCache'
import { useStore } from '@/data/store'
import { useLoad } from '@/ui/useLoad'
import { useModal } from '@/ui/useModal'
import type { useOrderPlacement } from './useOrderPlacement'

interface Opening {
  /** Set to true once there is a checkout to show. */
  isReady: Ref<boolean>
  /** Gives true if this cart has been ordered, and leads to the order. */
  resumeOrder: ReturnType<typeof useOrderPlacement>['resumeOrder']
}

/**
 * Opens the checkout with what the cart's page has put into the store, or an earlier page on the device. If the cart
 * has been ordered, leads to the order.
 */
export function useCheckoutStart({ isReady, resumeOrder }: Opening) {
  const { state, getters, dispatch } = useStore()
  const router = useRouter()
  const { openModal } = useModal()
  let isLeft = false

  async function start() {
    const isResumed = !state['vl-checkout']?.chosenCart
    if (isResumed) await dispatch('vl-checkout/setCartFromLocalstorage').catch(() => {})
    // If the session has just ended, the customer is on the way home.
    if (!state['vl-checkout']?.chosenCart) return state.user.current && router.replace('/cart')
    const mayBeOrdered = getters['vl-checkout/isCartOrdered'] || (await readCheckoutCache('sent-order'))
    if (mayBeOrdered && (await resumeOrder())) return
    // Has to come before the last place of delivery, which is sent with the buyer's name.
    if (state.user.current) await dispatch('vl-checkout/setDefaultPersonalDetails', state.user.current)
    if (isLeft) return
    // The sums are missing after a reload, and if the customer left while they were changing.
    if (isResumed || !state['vl-checkout'].totals) dispatch('vl-checkout/loadSums')
    dispatch('vl-checkout/noteNewestOrder').catch(() => {}) // orders can be sent without it, too
    isReady.value = true
    ecommerceTracker().ecommerceCheckoutOpen(state['vl-checkout'].chosenCart.items)
    adjustTrackEvent('checkoutPageLoaded')
    if (!state.user.current?.lastname) openModal('add-lastname')
  }
  const { isLoading, isFailed, load } = useLoad(start)
  onMounted(load)

  onBeforeUnmount(() => {
    isLeft = true
    dispatch('vl-checkout/clearPickupPoints')
    dispatch('bonuses/resetCartInfo')
  })
  return { isLoading, isFailed, load }
}
