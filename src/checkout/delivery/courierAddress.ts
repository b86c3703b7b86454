import { sendGtmEvent } from '@/analytics/trackers'
import { failureText } from '@/core/failureText'
import { isSamePlace } from '@/data/isSamePlace'
import { checkoutOf } from '@/data/modules/vl-checkout/checkoutOf'
import { withLoader } from '@/data/modules/vl-checkout/withLoader'
import type { CustomerAddress } from '@/data/records/customer'
import type { Store } from '@/data/store'
import { notifyOfFailure } from '../notifyOfFailure'

/**
 * Removes the chosen address from both records that have it: otherwise an order could follow one that no longer shows.
 */
export async function clearAddress({ dispatch }: Store) {
  await dispatch('vl-checkout/resetSelectedDeliveryMethod')
  await dispatch('vl-checkout/setAddresses', { shippingAddress: null, billingAddress: null })
}

/** Has the courier bring the order to one of the customer's addresses. */
export const carrierMethodClick = (store: Store, address?: CustomerAddress) =>
  withLoader(store, () => chooseAddress(store, address))

async function chooseAddress(store: Store, address?: CustomerAddress) {
  const { getters, dispatch } = store
  if (!address?.id) return
  try {
    await dispatch('vl-checkout/setChosenAddress', address)
    await dispatch('vl-checkout/updateShippingMethodByAddress', address)
    await dispatch('vl-checkout/setShippingInformation', { address })
    // If the customer has to choose a day, the address is sent along with its hours.
    if (!getters['vl-checkout/getCurrentMethodExtensionAttributes']?.delivery_days.length) {
      await dispatch('vl-checkout/sendShippingInformation')
    }
  } catch (failure) {
    const text = failureText(failure)
    const context = 'Чекаут :: Блок доставки :: Доставка курьером :: Ошибка при клике на метод доставки курьером'
    notifyOfFailure(store, text, context)
    sendGtmEvent({ event: 'unsuccessfulChoiceOfDeliveryMethod', label: `Курьерская доставка / ${text}` })
    await clearAddress(store)
    throw failure
  }
  sendGtmEvent({ event: 'singleOrderAddressUpdated', label: 'Курьерская доставка' })
}

/**
 * After a refusal, shows what the courier offers now: the address may have been changed or deleted on another
 * device, and the chosen day may have passed.
 */
export async function renewAddress(store: Store) {
  const { state, dispatch } = store
  const { chosenAddress } = checkoutOf(state)
  if (!chosenAddress) return
  await dispatch('user/getUserAddressList')
  const saved = state.user.current?.addresses.find(({ id }) => id === chosenAddress.id)
  if (!saved) {
    await clearAddress(store)
    await dispatch('vl-checkout/setDeliveryMethod', {}) // its next choice asks for an address
  } else if (isSamePlace(saved, chosenAddress)) await dispatch('vl-checkout/updateShippingMethodByAddress', saved)
  else await carrierMethodClick(store, saved)
}
