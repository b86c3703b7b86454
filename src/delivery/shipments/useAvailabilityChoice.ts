/*
 * Offers the ways in which an own shop can hand over a shipment, and keeps one of them chosen in
 * the store. The point under review comes before the confirmed one; its options come from the
 * checkout or from the chosen method. A change of that point or of its options selects the first
 * option, while the quantities wanted at first decide whether the choice is shown.
 */
import { computed, type Ref, watch } from 'vue'
import { isOwnShop } from '@/data/checkout/checkoutRules'
import type { PickupAvailability, ShippingMethodEstimate } from '@/data/records/checkout'
import { useStore } from '@/data/store'
import { checkHasExcludedProduct } from '../pickup/availabilityExclusion'
import type { Shipment } from './useShipment'

interface Given {
  quote: () => Shipment
  hasEstimates: Ref<boolean>
  chosenMethod: Ref<ShippingMethodEstimate | undefined>
}

/** In which way a shop of ours hands a shipment over, where it lacks something. */
export function useAvailabilityChoice({ quote, hasEstimates, chosenMethod }: Given) {
  const { state, dispatch } = useStore()
  const checkout = state['vl-checkout']!
  const chosenType = computed(() => checkout.availability?.code ?? '')

  const availabilities = computed<PickupAvailability[]>(() => {
    const { preSelectedPickupPoint, pickupPoint, extendedPickupPoint } = checkout
    const point = preSelectedPickupPoint ?? pickupPoint
    if (!point || !isOwnShop(point)) return []
    // Before there are estimates, `extendedPickupPoint` supplies the options if it is set; with
    // estimates, only the chosen method counts.
    if (!hasEstimates.value && extendedPickupPoint) return extendedPickupPoint
    return chosenMethod.value?.extension_attributes?.availability ?? []
  })
  const originalProductInfo = computed(() => checkout.originalProductInformation?.[quote().quote_id] ?? {})
  /** As many as the customer wanted at first. */
  const originalProductList = computed(() =>
    quote().items.map(line => ({ ...line, qty: originalProductInfo.value[line.product_id]?.qty ?? line.qty })),
  )
  // Measured by the first quantities: if 3 were wanted and the cart now holds the 1 piece
  // available, the line still counts as short.
  const isShown = computed(() =>
    availabilities.value.some(({ items }) => checkHasExcludedProduct(originalProductList.value, items)),
  )

  /** Once the point is confirmed, so is this. */
  function selectAvailability(availability?: PickupAvailability) {
    const { pickupPoint, preSelectedPickupPoint } = checkout
    // With no point under review, or with the confirmed one under review again, the store keeps
    // its choice.
    if (pickupPoint && (preSelectedPickupPoint?.source_code ?? pickupPoint.source_code) === pickupPoint.source_code) {
      return
    }
    dispatch('vl-checkout/setAvailability', { availability: availability ?? { code: 'pvz', items: [] } })
  }
  // Another point under review, or its answer.
  watch([() => checkout.preSelectedPickupPoint, availabilities], ([point]) => {
    if (point) selectAvailability(availabilities.value[0])
  })

  const selectedAvailability = computed(() => availabilities.value.find(({ code }) => code === chosenType.value))
  return {
    availabilities,
    originalProductInfo,
    originalProductList,
    isShown,
    chosenType,
    selectedAvailability,
    selectAvailability,
  }
}
