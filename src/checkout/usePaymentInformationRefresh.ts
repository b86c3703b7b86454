import { computed } from 'vue'
import { checkoutOf } from '@/data/modules/vl-checkout/checkoutOf'
import { useStore } from '@/data/store'

/** For blocks of the checkout that change the order's sum. */
export function usePaymentInformationRefresh() {
  const { state, dispatch } = useStore()
  const shippingMethodCode = computed(() => state['vl-checkout']?.method_code ?? '')
  const pickupPoint = computed(() => state['vl-checkout']?.pickupPoint ?? null)
  const isPickup = computed(() => shippingMethodCode.value.includes('pickup'))

  /**
   * After a change of coupon or bonuses, sends the chosen delivery again: the answer has the ways to pay and the sums.
   * Without a place of delivery, there is nothing to send yet.
   */
  async function updatePaymentInformation() {
    const { shippingAddress, availability } = checkoutOf(state)
    if (!shippingMethodCode.value) return
    if (isPickup.value) {
      const point = pickupPoint.value
      if (point) await dispatch('vl-checkout/setPickupInformation', { point, code: availability?.code })
    } else if (shippingAddress) {
      await dispatch('vl-checkout/sendShippingInformation')
    }
  }
  return { shippingMethodCode, pickupPoint, isPickup, updatePaymentInformation }
}
