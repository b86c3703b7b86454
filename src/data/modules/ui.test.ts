import { openApp } from '@tests/openApp'
import { expect, test } from 'vitest'

test('what opens over the page dims it, and what closes lights it up again', async () => {
  const { store } = await openApp()
  const { ui } = store.state
  const shown = () => [ui.activeModalName, ui.sidebar, ui.wishlist, ui.overlay]

  await store.dispatch('ui/setActiveModalName', 'modal-geoip')
  expect(shown()).toEqual(['modal-geoip', false, false, true])
  await store.dispatch('ui/setActiveModalName', '')
  expect(shown()).toEqual(['', false, false, false])

  await store.dispatch('ui/setSidebar', true)
  await store.dispatch('ui/toggleWishlist')
  expect(shown()).toEqual(['', true, true, true])
  await store.dispatch('ui/toggleWishlist')
  expect(shown()).toEqual(['', true, false, false])
})

test('the status with which a page arrived is gone with the next page', async () => {
  const { store, router } = await openApp({ path: '/' })
  store.commit('ui/setErrorStatus', 404)
  await router.push('/cart')
  expect(store.state.ui.errorStatus).toBe(0)
})
