import { nextTick, onBeforeUnmount, onMounted, ref, watch } from 'vue'
import { useRouter } from 'vue-router'
import { sendGtmEvent } from '@/analytics/trackers'
import { $bus } from '@/core/application'
import { failureText } from '@/core/failureText'
import { loginModalName } from '@/data/modules/user/loginModalName'
import { notify } from '@/data/notify'
import { loadCode, useStore } from '@/data/store'
import { useBusy } from '@/ui/useBusy'
import { untilNextPress, useHeldPress } from '@/ui/useHeldPress'
import { modalReopenDelay, useModal } from '@/ui/useModal'
import { piecesBySize } from './cartRules'

/** Leads to the checkout with the chosen lines. Guests sign in or register on the way. */
export function useGoToCheckout() {
  const store = useStore()
  const { state, getters, commit, dispatch } = store
  const router = useRouter()
  const { openModal } = useModal()
  const goesThrough = useHeldPress()
  const submitIsProcess = ref(false)
  /** The sizes that a guest wants to order, with their number of pieces, while the sign-in dialog is open. */
  let wanted: Map<number, number> | undefined
  let isLeft = false

  const lock = (isLocked: boolean) => commit('basket/setButtonsDisable', isLocked)

  const { run: goToCheckout } = useBusy(async () => {
    if (submitIsProcess.value || !(await goesThrough())) return
    lock(true)
    sendGtmEvent({ event: 'clickCreateOrder' })
    await dispatch('user/startSession')
    if (getters['user/isLoggedIn']) {
      await prepare()
      return untilNextPress() // ignores the rest of a double click, if it has failed
    }
    wanted = piecesBySize(getters['basket/selectedList'])
    openModal(loginModalName)
  })

  async function prepare(chosen?: Map<number, number>) {
    submitIsProcess.value = true
    try {
      if (chosen) await chooseInOwnCart(chosen)
      const lines = getters['basket/selectedList'].filter(({ error }) => !error)
      if (!lines.length) throw new Error('Не выбрано ни одного товара')
      const { prepareCheckout } = await loadCode(() => import('./prepareCheckout'))
      await prepareCheckout(store, lines)
      if (isLeft) return
      await router.push('/checkout')
    } catch (failure) {
      const context = 'Корзина :: При переходе в чекаут :: set корзины'
      notify('error', failureText(failure), context)
      lock(false)
      // The cart may have changed on the server.
      dispatch('basket/fetchItems', { needLoader: false })
    } finally {
      submitIsProcess.value = false
    }
  }

  /**
   * After the sign-in: selects in the customer's own cart what the guest had selected. The lines have other ids there.
   */
  async function chooseInOwnCart(chosen: Map<number, number>) {
    await dispatch('basket/fetchItems', { needLoader: false })
    // The storefront has added the pieces of an earlier visit. They go, so that the order is what the button said.
    for (const { item_id, product_id, qty, parent_quote_item_qty } of getters['basket/productsInCart']) {
      const wantedQty = chosen.get(product_id) ?? qty
      if (qty > wantedQty && !parent_quote_item_qty) {
        await dispatch('basket/changeQty', { item_id, product_id, qty: wantedQty })
      }
    }
    lock(true)
    await nextTick() // by now the list has ticked what is new
    const own = getters['basket/availableToChoseProductList'].filter(({ product_id }) => chosen.has(product_id))
    commit(
      'basket/setSelectedProductIds',
      own.map(({ item_id }) => item_id),
    )
    if (new Set(own.map(({ product_id }) => product_id)).size < chosen.size) {
      throw new Error('Не все выбранные товары ещё можно заказать. Проверьте корзину')
    }
  }

  function goToCheckoutAfterLoggedIn() {
    if (!wanted) return void dispatch('basket/fetchItems', {})
    const chosen = wanted
    wanted = undefined
    prepare(chosen)
  }
  onMounted(() => $bus.$on('user-after-loggedin', goToCheckoutAfterLoggedIn))
  onBeforeUnmount(() => {
    isLeft = true
    $bus.$off('user-after-loggedin', goToCheckoutAfterLoggedIn)
  })

  // If the customer closes the sign-in dialog, the cart can be used again. That waits a moment: a text opened from the
  // dialog leads back to it.
  watch(
    () => state.ui.activeModalName,
    name => {
      if (name || !wanted) return
      setTimeout(() => {
        if (state.ui.activeModalName || !wanted) return
        wanted = undefined
        lock(false)
      }, modalReopenDelay)
    },
  )
  return { submitIsProcess, goToCheckout }
}
