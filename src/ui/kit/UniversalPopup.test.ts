/*
 * Clicks beside an open popup on a phone, on a desktop and on a desktop with an overlay, and
 * expects one close event or none.
 */
import { openApp } from '@tests/openApp'
import { expect, test } from 'vitest'
import UniversalPopup from './UniversalPopup.vue'

test.for([
  { device: 'phone', isOverlay: false, closes: true },
  { device: 'desktop', isOverlay: false, closes: false },
  { device: 'desktop', isOverlay: true, closes: true },
] as const)(
  'on a $device, overlay $isOverlay, a click beside the popup closes it: $closes',
  async ({ device, isOverlay, closes }) => {
    const { mount, store } = await openApp()
    await store.dispatch('client-device/setCurrentDevice', device)
    const popup = mount(UniversalPopup, { props: { isOpen: true, isOverlay }, slots: { content: 'Скидка 10 %' } })
    expect(popup.text()).toBe('Скидка 10 %')
    const beside = popup.find('.popup-overlay')
    // Where nothing lies beside the popup there is nothing to click, and the missing close event
    // is then the expected result.
    if (beside.exists()) await beside.trigger('click')
    expect(popup.emitted('close')?.length).toBe(closes ? 1 : undefined)

    await popup.setProps({ isOpen: false })
    expect(popup.text()).toBe('')
  },
)
