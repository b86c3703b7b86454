/*
 * Gathers the ways in which an own shop can hand over a shipment and tells whether the customer
 * has to choose among them. The chosen way lives in the checkout state: the watcher sets it to the
 * first one while a point is only preselected, and the selected entry is found again by its code.
 */
import { computed, type Ref, watch } from 'vue'
import { withPieces } from '@/data/modules/basket/withPieces'
import { checkoutOf } from '@/data/modules/vl-checkout/checkoutOf'
import { isOwnShop } from '@/data/modules/vl-checkout/checkoutRules'
import type { PickupAvailability, ShippingMethodEstimate } from '@/data/records/checkout'
import { useStore } from '@/data/store'
import { checkHasExcludedProduct } from '../pickup/availabilityExclusion'
import type { Shipment } from './useShipment'

interface Given {
  quote: () => Shipment
  chosenMethod: Ref<ShippingMethodEstimate | undefined>
}

/** How one of our shops hands over a shipment. The choice shows only if the shop lacks something. */
export function useAvailabilityChoice({ quote, chosenMethod }: Given) {
  const { state, dispatch } = useStore()
  const checkout = checkoutOf(state)
  const chosenType = computed(() => checkout.availability?.code ?? '')

  const availabilities = computed<PickupAvailability[]>(() => {
    const { preSelectedPickupPoint, pickupPoint, extendedPickupPoint } = checkout
    // A confirmed point goes before a preselected one. Its ways come from the chosen shipping
    // method, while those of a preselected point come from the answer about that point.
    const point = pickupPoint ?? preSelectedPickupPoint
    if (!point || !isOwnShop(point)) return []
    return (pickupPoint ? chosenMethod.value?.extension_attributes.availability : extendedPickupPoint) ?? []
  })
  const originalProductInfo = computed(() => checkout.originalProductInformation?.[quote().quote_id] ?? {})
  /** The lines with as many pieces as the customer first wanted. */
  const originalProductList = computed(() =>
    quote().items.map(line => withPieces(line, originalProductInfo.value[line.product_id]?.qty ?? line.qty)),
  )
  // Compared with the quantities first wanted: a line cut from 3 pieces to 1 still counts as 3
  // here.
  const isShown = computed(() =>
    availabilities.value.some(({ items }) => checkHasExcludedProduct(originalProductList.value, items)),
  )

  // Until a point is chosen, the page shows the preselected one.
  watch([() => checkout.preSelectedPickupPoint, availabilities], ([point, [first]]) => {
    // Without any way, as for a point that isn't an own shop, a plain entry without items replaces
    // the one set for an earlier point.
    const availability = first ?? { code: 'pvz', items: [] }
    if (point && !checkout.pickupPoint) dispatch('vl-checkout/setAvailability', { availability })
  })

  const selectedAvailability = computed(() => availabilities.value.find(({ code }) => code === chosenType.value))
  return {
    availabilities,
    originalProductInfo,
    originalProductList,
    isShown,
    chosenType,
    selectedAvailability,
  }
}
