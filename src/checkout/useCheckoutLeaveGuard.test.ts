/*
 * Checks the leave guard inside an app opened at the payment page, where a component that draws
 * nothing calls it. `openGuarded` hands out the refs that feed the guard, along with helpers that
 * navigate and read the open modal. The tests change those refs or the store, then look at where
 * the router ended up or whether the browser would ask.
 */
import { openApp } from '@tests/openApp'
import { expect, test } from 'vitest'
import { defineComponent, nextTick, ref } from 'vue'
import { useCheckoutLeaveGuard } from './useCheckoutLeaveGuard'

async function openGuarded(target: 'browser' | 'ios' = 'browser') {
  const app = await openApp({ target, path: '/checkout/payment' })
  const isFree = ref(false)
  const isPaymentInProgress = ref(false)
  let guard!: ReturnType<typeof useCheckoutLeaveGuard>
  const page = app.mount(
    defineComponent(() => {
      guard = useCheckoutLeaveGuard({ isPaymentInProgress, isFreeToLeave: () => isFree.value })
      return () => null
    }),
  )
  const { router, store } = app
  // A refused step leaves the route unchanged, so the returned path tells whether the guard let it
  // through.
  const go = async (path: string) => {
    await router.push(path)
    return router.currentRoute.value.path
  }
  const asks = () => store.state.ui.activeModalName
  return { ...app, page, isFree, isPaymentInProgress, guard, go, asks }
}

test('an unfinished purchase is left after a question; its own pages open at once', async () => {
  const { go, asks, guard, router } = await openGuarded()
  expect(await go('/wishlist')).toBe('/checkout/payment')
  expect(asks()).toBe('exit-page-confirm-modal-confirmExit')
  expect(await go('/checkout/payment/error')).toBe('/checkout/payment/error')
  // Leads to the path saved at the refused step; opening the error page in between didn't
  // overwrite it. The permission then stays, so the cart opens without a question.
  await guard.goToRoute()
  expect(router.currentRoute.value.path).toBe('/wishlist')
  expect(await go('/cart')).toBe('/cart')
})

test('the browser asks before a tab is closed, unless an order is on its way or complete', async () => {
  const { isFree, isPaymentInProgress, page, store } = await openGuarded()
  // `dispatchEvent` returns false once a listener has called `preventDefault`, so the negation is
  // true when the guard asks.
  const isAsking = () => !window.dispatchEvent(new Event('beforeunload', { cancelable: true }))
  expect(isAsking()).toBe(true)
  isPaymentInProgress.value = true
  // The handler resets the flag at each call, so it excuses one attempt only: the first gives
  // false, the second true.
  expect([isAsking(), isAsking()]).toEqual([false, true])
  isFree.value = true
  expect(isAsking()).toBe(false)
  isFree.value = false
  store.commit('user/LOCAL_DATA_LOADED', true)
  localStorage.setItem('shop/user/current-token', 'of somebody else')
  expect(isAsking()).toBe(false) // the page is about to reload for the other customer
  localStorage.clear()
  expect(isAsking()).toBe(true)
  page.unmount()
  expect(isAsking()).toBe(false)
})

test('a changed cart holds nobody', async () => {
  const { store, go } = await openGuarded()
  await store.dispatch('vl-checkout/setStateCartIsChanged', true)
  expect(await go('/cart')).toBe('/cart')
})

test('who signs out goes home without a question', async () => {
  const { store, router, asks } = await openGuarded()
  store.commit('user/SET_USER_TOKEN', 'token')
  // The guard's watcher has to see the token first; otherwise both commits would merge into no
  // change, and it wouldn't run.
  await nextTick()
  store.commit('user/SET_USER_TOKEN', '')
  await expect.poll(() => router.currentRoute.value.path).toBe('/')
  expect(asks()).toBe('')
})

test('on iOS the way to the cart is free, and the way to the checkout ends there', async () => {
  const { go, asks } = await openGuarded('ios')
  expect(await go('/checkout')).toBe('/cart')
  expect(asks()).toBe('')
})
