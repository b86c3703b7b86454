import { ref } from 'vue'
import { ecommerceTracker, trackCartCleared } from '@/analytics/trackers'
import { failureText } from '@/core/failureText'
import { notify } from '@/data/notify'
import { useStore } from '@/data/store'

export function useClearCart() {
  const { getters, dispatch } = useStore()
  const isDeleting = ref(false)

  async function clearCart() {
    if (isDeleting.value) return
    isDeleting.value = true
    const lines = getters['basket/productsInCart']
    try {
      await dispatch('basket/clear')
    } catch (failure) {
      // The cart has been loaded anew: if it is empty, only the answer was lost.
      if (!getters['basket/cartIsEmpty']) {
        return void notify('error', failureText(failure), 'Корзина :: Ошибка очистки')
      }
    } finally {
      isDeleting.value = false
    }
    notify('success', 'Ваша корзина успешно очищена', 'Корзина :: Успешная очистка')
    trackCartCleared()
    ecommerceTracker().ecommerceMultiRemove(lines)
  }
  return { isDeleting, clearCart }
}
