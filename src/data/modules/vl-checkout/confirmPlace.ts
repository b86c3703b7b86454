import { isSamePlace } from '../../isSamePlace'
import { notify } from '../../notify'
import type { Store } from '../../store'
import { courierAddresses } from './addressPayloads'
import { checkoutOf } from './checkoutOf'
import { hasNeededSlots } from './checkoutRules'
import { isChangedElsewhere } from './lastChange'
import { OrderFailure } from './OrderFailure'
import { courierInformation, isKnownShipping, pickupInformation, sendSlot } from './shippingInformation'

/**
 * Tells the storefront where the order goes, unless it knows that: who buys and who receives may have been named after
 * the place was chosen.
 */
async function sendPlace({ state, commit, dispatch }: Store, isForced = false) {
  const checkout = checkoutOf(state)
  const { pickupPoint: point, shippingAddress, availability } = checkout
  if (shippingAddress) {
    commit('vl-checkout/vl-checkout/UPDATE_ADDRESSES', courierAddresses(checkout, shippingAddress))
    if (!isForced && isKnownShipping(checkout, courierInformation(checkout))) return
    await dispatch('vl-checkout/sendShippingInformation')
  } else if (point) {
    const code = availability?.code
    if (!isForced && isKnownShipping(checkout, pickupInformation(checkout, point, code))) return
    await dispatch('vl-checkout/setPickupInformation', { point, code })
  }
}

/** Sends all again that this page shows, in the order in which the customer chooses it. */
async function sendAll(store: Store) {
  const { commit, dispatch } = store
  const checkout = checkoutOf(store.state)
  const { chosenAddress, paymentMethod, singleOrderShippingTime: slots } = checkout
  commit('vl-checkout//SET_LAST_CHANGE', '')
  try {
    if (chosenAddress) {
      await dispatch('vl-checkout/updateShippingMethodByAddress', chosenAddress)
      for (const quote in slots) if (slots[quote]!.delivery_time_interval) await sendSlot(store, Number(quote))
      // The days have just been loaded: a chosen one may be gone, and the other tab's would count.
      if (!hasNeededSlots(checkout)) throw new OrderFailure('Выберите день и время доставки', 'refused')
    }
    await sendPlace(store, true)
    if (paymentMethod) await dispatch('vl-checkout/setPaymentInformation')
  } catch (failure) {
    commit('vl-checkout//SET_LAST_CHANGE', 'incomplete') // the next press sends all again
    throw failure
  }
}

/** Before an order, tells the storefront what it doesn't know yet, or knows otherwise from another tab. */
export const sendUnknown = (store: Store) => (isChangedElsewhere(store) ? sendAll(store) : sendPlace(store))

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
