import { checkoutOf } from '@/data/modules/vl-checkout/checkoutOf'
import { isCourier } from '@/data/modules/vl-checkout/checkoutRules'
import type { CustomerAddress } from '@/data/records/customer'
import type { Store } from '@/data/store'
import { addressDetails } from './address/savedAddressText'
import { clearAddress } from './courierAddress'

/** A village may have no city in its address. */
function isAddressIn(city: string, address: CustomerAddress) {
  const details = addressDetails(address)
  return [address.city, details?.city, details?.settlement].includes(city)
}

/**
 * After the customer has changed the city, drops places in other cities, so that no order goes there by mistake. Gives
 * true if the order's chosen place was dropped.
 */
export async function dropPlacesElsewhere(store: Store, city: string): Promise<boolean> {
  const { state, dispatch } = store
  const checkout = checkoutOf(state)
  const { method_code, pickupPoint, shippingAddress, dataPointForSelect, dataAddressCarrierForSelect } = checkout
  const isAddressThere = (id: number) =>
    !!state.user.current?.addresses?.some(address => address.id === id && isAddressIn(city, address))

  if (dataPointForSelect?.cityTitle !== city) await dispatch('vl-checkout/setDataForSelectPoint', null)
  if (dataAddressCarrierForSelect && !isAddressThere(dataAddressCarrierForSelect)) {
    await dispatch('vl-checkout/setDataAddressCarrierForSelect', null)
  }
  const isElsewhere = isCourier(method_code)
    ? !!shippingAddress && 'customerAddressId' in shippingAddress && !isAddressThere(shippingAddress.customerAddressId)
    : !!pickupPoint && pickupPoint.city !== city
  if (isElsewhere) await clearAddress(store)
  return isElsewhere
}
