import { checkoutOf } from '@/data/modules/vl-checkout/checkoutOf'
import { isCourier } from '@/data/modules/vl-checkout/checkoutRules'
import type { CustomerAddress } from '@/data/records/customer'
import type { Store } from '@/data/store'
import { addressDetails } from './address/savedAddressText'
import { clearAddress } from './courierAddress'

/** A village may have no city of its own. */
function isAddressIn(city: string, address: CustomerAddress) {
  const details = addressDetails(address)
  return [address.city, details?.city, details?.settlement].includes(city)
}

/**
 * The customer has moved to this city: an order doesn't go to another one unless they choose a place there anew. Gives
 * whether the chosen place was dropped.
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
