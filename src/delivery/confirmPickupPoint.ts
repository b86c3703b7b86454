import type { PickupAvailability, PickupPoint } from '@/data/records/checkout'
import type { Store } from '@/data/store'

const plainHandOver: PickupAvailability = { code: 'pvz', items: [] }

/**
 * Has the order go to this point. The storefront hears of the point first: only then it can tell what delivery there
 * offers, and how the cart falls into shipments.
 */
export async function confirmPickupPoint({ dispatch }: Store, point: PickupPoint, availability = plainHandOver) {
  const confirmed = { ...point, preselect: false }
  if (availability.code) await dispatch('vl-checkout/setAvailability', { availability })
  await dispatch('vl-checkout/setPickupInformation', { point: confirmed, code: availability.code })
  await dispatch('vl-checkout/setPickupAddress', { point: confirmed })
  await dispatch('vl-checkout/updateCartWithChild')
}
