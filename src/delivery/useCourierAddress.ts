import { computed } from 'vue'
import { sendGtmEvent } from '@/analytics/trackers'
import { failureText } from '@/core/failureText'
import { notify } from '@/data/notify'
import type { CustomerAddress } from '@/data/records/customer'
import { useStore } from '@/data/store'

/** Has the courier bring the order to one of the customer's addresses. */
export function useCourierAddress() {
  const { getters, dispatch } = useStore()
  const extensionAttributes = computed(() => getters['vl-checkout/getCurrentMethodExtensionAttributes'])

  /** Both records of it go: the order must not follow one that only seems chosen. */
  async function clearAddress() {
    await dispatch('vl-checkout/setChosenAddress', null)
    await dispatch('vl-checkout/setAddresses', { shippingAddress: null, billingAddress: null })
  }

  async function carrierMethodClick(address?: CustomerAddress) {
    if (!address?.id) return
    try {
      await dispatch('vl-checkout/setEnableLoader')
      await dispatch('vl-checkout/setChosenAddress', address)
      await dispatch('vl-checkout/updateShippingMethodByAddress', address)
      await dispatch('vl-checkout/setShippingInformation', { address })
      // Where the customer names a day, the choice of its hours sends the address.
      if (extensionAttributes.value?.delivery_days) await dispatch('vl-checkout/setDisableLoader')
      else await dispatch('vl-checkout/sendShippingInformation')
    } catch (failure) {
      const text = failureText(failure)
      const context = 'Чекаут :: Блок доставки :: Доставка курьером :: Ошибка при клике на метод доставки курьером'
      notify('error', text, context)
      sendGtmEvent({ event: 'unsuccessfulChoiceOfDeliveryMethod', label: `Курьерская доставка / ${text}` })
      await clearAddress()
      await dispatch('vl-checkout/setDisableLoader')
      throw failure
    }
    sendGtmEvent({ event: 'singleOrderAddressUpdated', label: 'Курьерская доставка' })
  }
  return { extensionAttributes, carrierMethodClick, clearAddress }
}
