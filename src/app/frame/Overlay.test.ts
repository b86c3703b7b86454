/*
 * Covers both duties of the layer behind an open panel: a tap on it closes whatever is open, and
 * its removal puts the page back where the customer had scrolled.
 */
import { openApp } from '@tests/openApp'
import { expect, test } from 'vitest'
import Overlay from './Overlay.vue'

test('a tap beside a panel closes every panel and modal', async () => {
  const { mount, store } = await openApp()
  await store.dispatch('ui/setSidebar', true)
  await store.dispatch('ui/setSearchpanel', true)
  await store.dispatch('ui/setMicrocart', true)
  await store.dispatch('ui/updVisibleStatusFiltersModal', true)
  await store.dispatch('ui/setActiveModalName', 'clear-cart')
  await mount(Overlay).trigger('click')
  expect(store.state.ui).toMatchObject({
    sidebar: false,
    searchpanel: false,
    microcart: false,
    isVisibleFiltersModal: false,
    activeModalName: '',
  })
})

// On the same page the old position of 900 px returns; a page reached in the meantime starts at 0,
// not at the position of the one before.
test.for([
  ['/brands', 900],
  ['/shops', 0],
] as const)('a panel closed on %s leaves the page at %i px', async ([path, position]) => {
  const { mount, router, store } = await openApp({ path: '/brands' })
  window.scrollTo(0, 900)
  await store.dispatch('ui/setSidebar', true)
  const overlay = mount(Overlay)
  window.scrollTo(0, 0) // an open cover holds the page in place by a margin, at scroll position 0
  await router.push(path)
  overlay.unmount()
  await expect.poll(() => window.scrollY).toBe(position)
})
