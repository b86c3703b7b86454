import { checkoutOf } from '@/data/modules/vl-checkout/checkoutOf'
import type { PickupAvailability, PickupPoint } from '@/data/records/checkout'
import type { Store } from '@/data/store'

const plainHandOver: PickupAvailability = { code: 'pvz', items: [] }

/**
 * Has the order go to this point. After a failure it goes to the point before again, and the storefront is told so: it
 * may have taken over the new one in part.
 */
export async function confirmPickupPoint(store: Store, point: PickupPoint, availability = plainHandOver) {
  const { pickupPoint: before, availability: handOverBefore } = checkoutOf(store.state)
  try {
    await sendPoint(store, point, availability)
  } catch (failure) {
    const isRestored =
      before &&
      (await sendPoint(store, before, handOverBefore ?? plainHandOver).then(
        () => true,
        () => false,
      ))
    if (!isRestored) await store.dispatch('vl-checkout/resetSelectedDeliveryMethod')
    throw failure
  }
}

/**
 * The storefront is told first: only then does it know what can be chosen at this point, and how the cart is split into
 * shipments.
 */
async function sendPoint({ state, dispatch }: Store, point: PickupPoint, availability: PickupAvailability) {
  const confirmed = { ...point, preselect: false }
  if (availability.code) await dispatch('vl-checkout/setAvailability', { availability })
  await dispatch('vl-checkout/setPickupInformation', { point: confirmed, code: availability.code })
  // If the point stays the same, so do the ways to pay, and the chosen one is kept.
  const isSame = checkoutOf(state).pickupPoint?.source_code === point.source_code
  if (isSame) await dispatch('vl-checkout/preSelectPickupPoint', null)
  else await dispatch('vl-checkout/setPickupAddress', { point: confirmed })
}
