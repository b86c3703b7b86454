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
    overlay: false,
  })
})
