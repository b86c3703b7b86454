import { isSamePlace } from '../../isSamePlace'
import { notify } from '../../notify'
import type { Store } from '../../store'
import { courierAddresses } from './addressPayloads'
import { checkoutOf } from './checkoutOf'
import { isSentElsewhere } from './lastSender'
import { OrderFailure } from './OrderFailure'
import { courierInformation, isKnownShipping, pickupInformation, sendSlot } from './shippingInformation'

/**
 * Before an order, tells the storefront what it doesn't know yet: who buys and who receives may have been named after
 * the place was chosen. If another tab may have sent the order elsewhere, it hears all again that this page shows.
 */
export async function sendPlace(store: Store) {
  const { state, commit, dispatch } = store
  const checkout = checkoutOf(state)
  const { shippingAddress, chosenAddress, pickupPoint: point, availability, singleOrderShippingTime: slots } = checkout
  const isAll = isSentElsewhere()
  if (shippingAddress) {
    if (isAll && chosenAddress) {
      await dispatch('vl-checkout/updateShippingMethodByAddress', chosenAddress)
      for (const quote in slots) if (slots[quote]!.delivery_time_interval) await sendSlot(store, Number(quote))
    }
    commit('vl-checkout/vl-checkout/UPDATE_ADDRESSES', courierAddresses(checkout, shippingAddress))
    const isKnown = isKnownShipping(checkout, courierInformation(checkout))
    if (isAll || !isKnown) await dispatch('vl-checkout/sendShippingInformation')
  } else if (point) {
    const code = availability?.code
    const isKnown = isKnownShipping(checkout, pickupInformation(checkout, point, code))
    if (isAll || !isKnown) await dispatch('vl-checkout/setPickupInformation', { point, code })
  }
  if (isAll && checkout.paymentMethod) await dispatch('vl-checkout/setPaymentInformation')
}

const goneAddressText = 'Выбранный адрес не доступен для заказа, выберете другой'

/** The address may have been deleted or changed on another device. */
export async function checkAddress({ state, dispatch }: Store) {
  const { shippingAddress, chosenAddress } = checkoutOf(state)
  if (!shippingAddress) return
  const id = shippingAddress.customerAddressId
  if ((await dispatch('user/isAddressExistsById', id)) === false) {
    notify('error', goneAddressText, 'Чекаут :: Ошибка выбранного адресса при оформлении заказа')
    throw new Error(goneAddressText)
  }
  const saved = state.user.current?.addresses.find(address => address.id === id)
  if (saved && chosenAddress && !isSamePlace(saved, chosenAddress)) {
    throw new OrderFailure('Адрес доставки изменён. Проверьте его и оформите заказ ещё раз', 'refused')
  }
}
