/*
 * Empties the cart through the store, then tells the customer and the trackers. Both run after a
 * lost answer too, provided that the cart turns out empty.
 */
import { ecommerceTracker, trackCartCleared } from '@/analytics/trackers'
import { failureText } from '@/core/failureText'
import { notify } from '@/data/notify'
import { useStore } from '@/data/store'
import { useBusy } from '@/ui/useBusy'

export function useClearCart() {
  const { getters, dispatch } = useStore()

  const { isBusy: isDeleting, run: clearCart } = useBusy(async () => {
    // Read before the clearing, since the tracker below needs the lines that are gone by then.
    const lines = getters['basket/productsInCart']
    try {
      await dispatch('basket/clear')
    } catch (failure) {
      // The cart has been loaded again: if it is empty, only the answer was lost.
      if (!getters['basket/cartIsEmpty']) {
        return void notify('error', failureText(failure), 'Корзина :: Ошибка очистки')
      }
    }
    notify('success', 'Ваша корзина успешно очищена', 'Корзина :: Успешная очистка')
    trackCartCleared()
    ecommerceTracker().ecommerceMultiRemove(lines)
  })
  return { isDeleting, clearCart }
}
