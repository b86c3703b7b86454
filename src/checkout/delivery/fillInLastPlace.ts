/*
 * Puts a remembered delivery place back into the checkout. A pickup point goes before a courier
 * address, and without either nothing is chosen. Both ways set the delivery method first and send
 * the place after it; if no offered method fits, they stop without an error.
 */
import { perfMarkEnd, perfMarkStart, sendGtmEvent } from '@/analytics/trackers'
import { checkoutOf } from '@/data/modules/vl-checkout/checkoutOf'
import type { PickupPoint } from '@/data/records/checkout'
import type { Store } from '@/data/store'
import { confirmPickupPoint } from './confirmPickupPoint'
import { carrierMethodClick } from './courierAddress'

const findMethod = ({ state }: Store, carrier: string) =>
  checkoutOf(state).shippingMethods.find(({ carrier_code }) => carrier_code.includes(carrier))

async function takePoint(store: Store, point: PickupPoint) {
  const method = findMethod(store, 'generalpickup')
  if (!method) return
  await store.dispatch('vl-checkout/setDeliveryMethod', method)
  // Null becomes undefined here, because only undefined lets `confirmPickupPoint` fall back to its
  // default hand-over.
  await confirmPickupPoint(store, point, checkoutOf(store.state).availability ?? undefined)
  sendGtmEvent({ event: 'singleOrderAddressUpdated', label: 'Самовывоз' })
}

async function takeAddress(store: Store, id: number) {
  const { state, dispatch } = store
  if (!state.user.current?.addresses.length) await dispatch('user/getUserAddressList')
  const address = state.user.current?.addresses.find(address => address.id === id)
  if (!address) return
  // Forgotten before the address is sent, so a failure further down doesn't leave the id behind.
  await dispatch('vl-checkout/setPreselectedAddressCarrier', null)
  const method = findMethod(store, 'carrier')
  if (!method) return
  await dispatch('vl-checkout/setDeliveryMethod', method)
  await carrierMethodClick(store, address)
  sendGtmEvent({ event: 'singleOrderAddressUpdated', label: 'Курьер' })
}

/** Chooses the place that was chosen before a reload, or else that of the last order. */
export async function fillInLastPlace(store: Store) {
  const { state, dispatch } = store
  const { preselectedAddressPoint: point, preselectedAddressCarrier: addressId } = checkoutOf(state)
  perfMarkStart({ key: 'pvzSelected' })
  try {
    if (point) await takePoint(store, point)
    else if (addressId) await takeAddress(store, addressId)
  } finally {
    // Runs after a failure too: the point is forgotten and the measurement ends, while the error
    // still reaches the caller.
    await dispatch('vl-checkout/setPreselectedAddressPoint', null)
    perfMarkEnd({ key: 'pvzSelected' })
  }
}
