/*
 * Takes the removal of a cart line from the question to the reports. removeModalOpen opens the
 * dialog, the answer or a dismissal is sent to analytics, and a yes runs the removal through
 * useBusy. The success notice and the removal events wait for the store, so a failed request
 * leaves only an error notice.
 */
import { computed, ref } from 'vue'
import { adjustTrackEvent, appMetrica, ecommerceTracker, sendGtmEvent, trackCartContents } from '@/analytics/trackers'
import { notify } from '@/data/notify'
import type { CartItemData } from '@/data/records/cart'
import { useStore } from '@/data/store'
import { useBusy } from '@/ui/useBusy'
import { useModal } from '@/ui/useModal'

const question = 'Удалить товар из корзины'

/** Takes a line out of the cart, once the customer has confirmed it. */
export function useLineRemoval(product: () => CartItemData) {
  const { state, dispatch } = useStore()
  const { openModal, closeModal } = useModal()
  const isShowRemoveModal = ref(false)
  const deleteModalName = computed(() => `cart-item-delete-${product().item_id}`)
  // Tells a dialog closed by one of its buttons from one that was dismissed. Each opening clears
  // it.
  let isAnswered = false

  function removeModalOpen() {
    // isRemoving is declared further down; that works because this body runs only when called,
    // after the setup has finished.
    if (state.basket.buttonsDisabled || isRemoving.value) return
    isAnswered = false
    isShowRemoveModal.value = true
    openModal(deleteModalName.value)
  }
  function answer(label: 'Да' | 'Нет') {
    // Has to be set before closeModal: afterCloseModalEvent reads it and would otherwise report a
    // dismissal too.
    isAnswered = true
    sendGtmEvent({ event: 'clickClearCartModal', label: `${question} / ${label}` })
    closeModal()
  }
  function afterCloseModalEvent() {
    isShowRemoveModal.value = false
    if (!isAnswered) sendGtmEvent({ event: 'closeClearCartModal', label: question })
  }

  const { isBusy: isRemoving, run: removeCartItem } = useBusy(async () => {
    answer('Да')
    // Read before the request, because product() may no longer give the line once it has left the
    // cart.
    const line = product()
    const more = { action1: { label: 'Закрыть', action: 'close' as const }, hasNoTimeout: true }
    try {
      await dispatch('basket/removeItem', { product: line, isFromPage: true })
    } catch {
      const message = 'Ошибка удаления товара из корзины. Попробуйте повторить действие позже.'
      const context = 'Корзина :: Удаление товара :: Ошибка при удалении товара'
      return void notify('error', message, context, more)
    }
    const message = `Товар "${line.name}" был удалeн из корзины.`
    notify('success', message, 'Корзина :: Удаление товара :: Успешное удаление товара', more)
    appMetrica().removeCartItemEventFromCart(line)
    ecommerceTracker().ecommerceRemove(line)
    adjustTrackEvent('removeCartItem')
    trackCartContents(state.basket.items.items)
  })
  return {
    isShowRemoveModal,
    isRemoving,
    deleteModalName,
    removeModalOpen,
    cancelRemove: () => answer('Нет'),
    removeCartItem,
    afterCloseModalEvent,
  }
}
