import { checkoutOf } from '@/data/modules/vl-checkout/checkoutOf'
import type { PickupAvailability, PickupPoint } from '@/data/records/checkout'
import type { Store } from '@/data/store'

const plainHandOver: PickupAvailability = { code: 'pvz', items: [] }

/**
 * Has the order go to this point. Where that fails it goes on to the one before: the storefront may have taken over the
 * new one, or a part of it, and is told so.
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
 * The storefront hears of the point first: only then it can tell what delivery there offers, and how the cart falls into
 * shipments.
 */
async function sendPoint({ state, dispatch }: Store, point: PickupPoint, availability: PickupAvailability) {
  const confirmed = { ...point, preselect: false }
  if (availability.code) await dispatch('vl-checkout/setAvailability', { availability })
  await dispatch('vl-checkout/setPickupInformation', { point: confirmed, code: availability.code })
  // At the same point the same is on offer, and the chosen payment stays.
  const isSame = checkoutOf(state).pickupPoint?.source_code === point.source_code
  if (isSame) await dispatch('vl-checkout/preSelectPickupPoint', null)
  else await dispatch('vl-checkout/setPickupAddress', { point: confirmed })
}
