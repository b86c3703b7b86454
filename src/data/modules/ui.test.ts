/*
 * Runs the whole app to check how panels share the dimming, and how long an error status lasts.
 */
import { openApp } from '@tests/openApp'
import { expect, test } from 'vitest'

test('the page stays dimmed until everything over it has closed', async () => {
  const { store } = await openApp()
  const { dispatch, getters } = store
  await dispatch('ui/setSidebar', true)
  await dispatch('ui/setActiveModalName', 'modal-geoip')
  expect(getters['ui/isDimmed']).toBe(true)
  await dispatch('ui/setActiveModalName', '')
  // The sidebar opened first and is still among the covers.
  expect(getters['ui/isDimmed']).toBe(true)
  await dispatch('ui/setSidebar', false)
  expect(getters['ui/isDimmed']).toBe(false)

  await dispatch('ui/setOverlay', true)
  await dispatch('ui/toggleWishlist')
  // Closes the older of two covers; the wishlist above it keeps the page dimmed.
  await dispatch('ui/closeOverlay')
  expect(getters['ui/isDimmed']).toBe(true)
  await dispatch('ui/toggleWishlist')
  expect(getters['ui/isDimmed']).toBe(false)
})

test('the status with which a page arrived is gone with the next page', async () => {
  const { store, router } = await openApp({ path: '/' })
  store.commit('ui/setErrorStatus', 404)
  // The status is cleared only if a navigation was completed before this one, here the opening of
  // "/".
  await router.push('/cart')
  expect(store.state.ui.errorStatus).toBe(0)
})
