/*
 * Turns a press of the booking button into one of three results: a hint about what is missing, a
 * detour to the sign-in, or a single booking call. The product and the shop come in as functions
 * and are read at each press, so the current choice counts. The returned refs let the view show
 * the phone field, the hint and the progress.
 */
import { computed, ref, watch } from 'vue'
import { sendGtmEvent } from '@/analytics/trackers'
import { failureText } from '@/core/failureText'
import { loginModalName } from '@/data/modules/user/loginModalName'
import { notify } from '@/data/notify'
import type { Product } from '@/data/records/product'
import type { ShoppingCenter } from '@/data/records/shoppingCenter'
import { useStore } from '@/data/store'
import { modalReopenDelay, useModal } from '@/ui/useModal'
import { getReservationPhone, getReservedProductData, withReadableDate } from './reservation'

const tell = (message: string, trail: string) =>
  notify('error', message, `Модальное окно резервации продукта :: Резервация продукта :: ${trail}`)

/** Books the chosen size of the page's product in a shop, for a customer who has signed in and left a number. */
export function useReservation(product: () => Product, chosenShop: () => ShoppingCenter | null) {
  const { state, getters, dispatch } = useStore()
  const { openModal, closeModal } = useModal()

  const isProcessReserve = ref(false)
  /** The phone number is asked for only when it turns out to be missing. */
  const needNumber = ref(false)
  const phoneNumber = ref('')
  const message = ref('')
  // Follows the signed-in customer as well as the typing: a saved number wins over a typed one,
  // and without a customer it is empty.
  const finalPhoneNumber = computed(() => getReservationPhone(state.user.current, phoneNumber.value))
  // The hint goes as soon as a number can be used, which for a typed one means all 18 characters.
  watch(finalPhoneNumber, phone => {
    if (phone) message.value = ''
  })

  /** After the sign-in, the page opens the reservation again. */
  async function sendToSignIn() {
    await dispatch('product/setNeedOpenReserveModal', true)
    closeModal()
    // The sign-in opens after a delay because the reservation's dialog has only just been told to
    // close. Nobody waits for this timer: reserve gives false before it fires.
    setTimeout(() => openModal(loginModalName), modalReopenDelay)
  }

  /** Gives true if the size is booked. */
  async function reserve(): Promise<boolean> {
    const { sku, product_size: option_value, product_idfmc } = product()
    const source_code = chosenShop()?.source_code
    // The first thing that is missing ends the attempt, so a customer with neither size nor shop
    // is told of the size only.
    if (!option_value) await tell('Вам нужно выбрать размер', 'Не выбран размер')
    else if (!source_code) await tell('Вам нужно выбрать магазин', 'Не выбран магазин')
    else if (!getters['user/isLoggedIn'] || !getters['user/getUserToken']) await sendToSignIn()
    else if (!finalPhoneNumber.value) {
      message.value = 'Необходимо указать номер телефона для резервирования'
      needNumber.value = true
    } else if (!isProcessReserve.value) {
      // Set before anything is awaited, so a second press in the same tick finds it true, sends
      // nothing and gets false.
      isProcessReserve.value = true
      try {
        const productData = getReservedProductData(product())
        const request = { sku, option_value, source_code, phone: finalPhoneNumber.value, productData }
        await dispatch('basket/reserveProduct', request)
        sendGtmEvent({ event: 'sendSuccessReserveAction', action: 'Book_in_store_2', label: product_idfmc })
        return true
      } catch (failure) {
        // A date such as 2024-01-15 reads 15.01.2024 in the message. If the failure has no text,
        // nothing is shown and the result is still false.
        const text = withReadableDate(failureText(failure))
        if (text) await tell(text, 'Ошибка при резервации продукта')
      } finally {
        // Also runs after a success, so that another booking can follow.
        isProcessReserve.value = false
      }
    }
    return false
  }

  return { isProcessReserve, needNumber, phoneNumber, finalPhoneNumber, message, reserve }
}
