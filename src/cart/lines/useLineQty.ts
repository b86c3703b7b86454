/*
 * Shows a cart line's number of pieces and sends changes of it to the basket store. While a
 * request runs, wanted overrides the number from product(), and a second change is ignored. After
 * a success, the difference between the old and the new number goes to analytics as an addition or
 * a removal.
 */
import { computed, ref } from 'vue'
import { appMetrica, ecommerceTracker, sendGtmEvent, trackCartContents } from '@/analytics/trackers'
import { failureText } from '@/core/failureText'
import { notify } from '@/data/notify'
import type { CartItemData } from '@/data/records/cart'
import { useStore } from '@/data/store'

/**
 * Changes a line's number of pieces. The new number shows at once; if the storefront refuses it, the old one returns.
 */
export function useLineQty(product: () => CartItemData) {
  const { state, dispatch } = useStore()
  const wanted = ref<number>()
  const qty = computed(() => wanted.value ?? product().qty)

  async function updateCartProductQty(newQty: number) {
    if (wanted.value !== undefined) return
    const line = product()
    const difference = newQty - line.qty
    const { item_id, product_id, parent_quote_item_qty } = line
    wanted.value = newQty
    try {
      // A line with parent_quote_item_qty sends that total moved by the difference: with a total
      // of 5, going from 2 to 3 sends 6.
      const sent = parent_quote_item_qty ? parent_quote_item_qty + difference : newQty
      await dispatch('basket/changeQty', { qty: sent, item_id, product_id })
    } catch (failure) {
      const message = failureText(failure)
      const context = 'Корзина :: Обновление корзины :: Ошибка при попытке увеличить/уменьшить кол-во товара'
      notify('error', message, context, { action1: { label: 'Закрыть', action: 'close' } })
      if (difference > 0) sendGtmEvent({ event: 'increaseProductQtyError', label: message })
      return
    } finally {
      // Runs after a failure too, despite the return above. If it stayed set, the guard at the top
      // would drop each later change.
      wanted.value = undefined
    }
    trackCartContents(state.basket.items.items)
    // Going from 5 to 3 gives -2, which is reported as 2 pieces removed.
    if (difference < 0) return void ecommerceTracker().ecommerceRemove({ ...line, qty: -difference })
    const added = { ...line, qty: difference }
    // AppMetrica works out the price of one piece from these totals.
    const share = difference / line.qty
    appMetrica().addCartItemEventFromCart({
      ...added,
      row_total_original: line.row_total_original * share,
      row_total_with_discount: line.row_total_with_discount * share,
    })
    ecommerceTracker().ecommerceAddFromCart(added)
  }
  return { qty, updateCartProductQty }
}
