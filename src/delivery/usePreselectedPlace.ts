/*
 * Fills the delivery step once per call, from a place kept in the checkout. A pickup point goes
 * before an address; either needs a matching shipping method, or nothing is chosen. The loader
 * covers the work, and the point is forgotten afterwards, whether that succeeded or not. With
 * neither kept, the customer's addresses are fetched if there are none yet.
 */
import { perfMarkEnd, perfMarkStart, sendGtmEvent } from '@/analytics/trackers'
import type { PickupPoint } from '@/data/records/checkout'
import { useStore } from '@/data/store'
import { confirmPickupPoint } from './confirmPickupPoint'
import { useCourierAddress } from './useCourierAddress'

/** Whose last order went to a point or an address finds the step filled in with it. */
export function usePreselectedPlace() {
  const store = useStore()
  const { state, dispatch } = store
  const checkout = state['vl-checkout']!
  const { carrierMethodClick } = useCourierAddress()
  const findMethod = (carrier: string) =>
    checkout.shippingMethods.find(({ carrier_code }) => carrier_code.includes(carrier))

  async function takePoint(point: PickupPoint) {
    const method = findMethod('generalpickup')
    if (!method) return
    await dispatch('vl-checkout/setDeliveryMethod', method)
    await confirmPickupPoint(store, point)
    sendGtmEvent({ event: 'singleOrderAddressUpdated', label: 'Самовывоз' })
  }

  async function takeAddress(id: number | string) {
    if (!state.user.current?.addresses?.length) await dispatch('user/getUserAddressList')
    // Ids are compared as text, since the kept one may be a number or a string: 7 finds "7".
    const address = state.user.current?.addresses?.find(address => String(address.id) === String(id))
    if (!address) return
    await dispatch('vl-checkout/setPreselectedAddressCarrier', null)
    const method = findMethod('carrier')
    if (!method) return
    await dispatch('vl-checkout/setDeliveryMethod', method)
    // Rethrows after its own cleanup, so a failure skips the event below and ends in the `catch`
    // behind `initCheckout()`.
    await carrierMethodClick(address)
    sendGtmEvent({ event: 'singleOrderAddressUpdated', label: 'Курьер' })
  }

  async function initCheckout() {
    const { preselectedAddressPoint: point, preselectedAddressCarrier: addressId } = checkout
    if (!point && !addressId) {
      if (!state.user.current?.addresses?.length) await dispatch('user/getUserAddressList')
      return
    }
    perfMarkStart({ key: 'pvzSelected' })
    await dispatch('vl-checkout/setEnableLoader')
    try {
      if (point) await takePoint(point)
      else if (addressId) await takeAddress(addressId)
    } finally {
      // Forgotten even after a failure, so a later call doesn't take the same point again.
      await dispatch('vl-checkout/setPreselectedAddressPoint', null)
      await dispatch('vl-checkout/setDisableLoader')
      perfMarkEnd({ key: 'pvzSelected' })
    }
  }
  initCheckout().catch(failure => console.error('Ошибка при инициализации в чекауте', failure))
}
