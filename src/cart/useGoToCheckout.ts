import { nextTick, onBeforeUnmount, onMounted, ref, watch } from 'vue'
import { useRouter } from 'vue-router'
import { sendGtmEvent } from '@/analytics/trackers'
import { $bus } from '@/core/application'
import { failureText } from '@/core/failureText'
import { notify } from '@/data/notify'
import { useStore } from '@/data/store'
import { loginModalName, modalReopenDelay } from '@/ui/loginModalName'
import { useModal } from '@/ui/useModal'

/** Leads to the checkout with the chosen lines; a guest signs in or registers on the way. */
export function useGoToCheckout() {
  const store = useStore()
  const { state, getters, commit, dispatch } = store
  const router = useRouter()
  const { openModal } = useModal()
  const submitIsProcess = ref(false)
  /** The sizes that a guest wants to order, while the sign-in dialog is open. */
  let wanted: number[] | undefined
  let isLeft = false

  const lock = (isLocked: boolean) => commit('basket/setButtonsDisable', isLocked)

  async function goToCheckout() {
    if (submitIsProcess.value) return
    lock(true)
    sendGtmEvent({ event: 'clickCreateOrder' })
    await dispatch('user/startSession')
    if (getters['user/isLoggedIn']) return prepare()
    wanted = getters['basket/selectedList'].map(({ product_id }) => product_id)
    openModal(loginModalName)
  }

  async function prepare(productIds?: number[]) {
    submitIsProcess.value = true
    try {
      if (productIds) await chooseInOwnCart(productIds)
      const lines = getters['basket/selectedList'].filter(({ error }) => !error)
      if (!lines.length) throw new Error('Не выбрано ни одного товара')
      const { prepareCheckout } = await import('./prepareCheckout')
      await prepareCheckout(store, lines)
      if (isLeft) return
      await router.push('/checkout')
      await dispatch('basket/clearCartCouponForSelectedProducts')
    } catch (failure) {
      const context = 'Корзина :: При переходе в чекаут :: set корзины'
      notify('error', failureText(failure), context)
      lock(false)
      // Perhaps the cart is no longer what it was here.
      dispatch('basket/fetchItems', { needLoader: false }).catch(() => {})
    } finally {
      submitIsProcess.value = false
    }
  }

  /** What the guest had ticked now lies in the customer's cart, in other lines and beside other things. */
  async function chooseInOwnCart(productIds: number[]) {
    await dispatch('basket/fetchItems', { needLoader: false })
    lock(true)
    await nextTick() // the list has ticked what is new in it
    const own = getters['basket/availableToChoseProductList'].filter(line => productIds.includes(line.product_id))
    commit(
      'basket/setSelectedProductIds',
      own.map(({ item_id }) => item_id),
    )
    if (!own.length) throw new Error('Не выбрано ни одного товара')
  }

  function goToCheckoutAfterLoggedIn() {
    if (!wanted) return void dispatch('basket/fetchItems', {}).catch(() => {})
    const productIds = wanted
    wanted = undefined
    prepare(productIds)
  }
  onMounted(() => $bus.$on('user-after-loggedin', goToCheckoutAfterLoggedIn))
  onBeforeUnmount(() => {
    isLeft = true
    $bus.$off('user-after-loggedin', goToCheckoutAfterLoggedIn)
  })

  // Whoever closes the dialog has a cart that works. From a text that it led to, the customer returns to it.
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
