import { failureText } from '@/core/failureText'
import { inTurn } from '@/core/inTurn'
import { isRefusal } from '@/data/clients/isAnswerLost'
import { checkoutOf } from '@/data/modules/vl-checkout/checkoutOf'
import { sendSlot } from '@/data/modules/vl-checkout/shippingInformation'
import { withLoader } from '@/data/modules/vl-checkout/withLoader'
import { useStore } from '@/data/store'
import { notifyOfFailure } from '../../notifyOfFailure'
import { renewAddress } from '../courierAddress'

/** Tells the storefront which day and hours a shipment has. */
export function useSlotSending() {
  const store = useStore()
  const { state, getters, dispatch } = store
  const checkout = checkoutOf(state)

  /** If the storefront refuses the slot, its hours don't stay chosen. */
  async function send(cartId: number) {
    const slot = checkout.singleOrderShippingTime[cartId]
    if (!slot?.delivery_time_interval) return
    let context = 'Чекаут :: Обновление даты и времени доставки'
    try {
      await sendSlot(store, cartId)
      // With several shipments, the order is complete when the last one has its hours.
      if (!getters['vl-checkout/isCorrectSingleOrderShippingDate']) return
      context = 'Чекаут :: Ошибка актуализации информации о доставке при выборе даты/времени доставки'
      await dispatch('vl-checkout/sendShippingInformation')
    } catch (failure) {
      if (checkout.singleOrderShippingTime[cartId] === slot) {
        await dispatch('vl-checkout/setShippingTime', { time: '', cartId })
      }
      notifyOfFailure(store, failureText(failure) || 'Ошибка отправки информации о доставке', context)
      if (isRefusal(failure)) await renewAddress(store).catch(() => {}) // the customer reads the first failure
    }
  }

  /** Choices are sent one after the other, so that the newest one counts. */
  const updateShippingInformation = (cartId: number) => withLoader(store, () => inTurn(checkout, () => send(cartId)))
  return { updateShippingInformation }
}
