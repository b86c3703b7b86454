/*
 * Checks how the city link's tooltip handles Escape and where the focus goes afterwards.
 */
import { openApp } from '@tests/openApp'
import { expect, test } from 'vitest'
import CityLink from './CityLink.vue'

test('Escape closes the tooltip, not the dialog around it, and the next key goes on from the link', async () => {
  const { mount } = await openApp()
  const view = mount(CityLink, { props: { cityName: 'Москва' } })
  const link = view.get('button')
  await link.trigger('click')
  await expect.poll(() => view.find('input').exists()).toBe(true)
  const field = view.get('input').element
  field.focus()
  // Built by hand, so that `defaultPrevented` can be read after the dispatch; without `cancelable`
  // it would stay false whatever the handler does.
  const press = new KeyboardEvent('keydown', { key: 'Escape', bubbles: true, cancelable: true })
  field.dispatchEvent(press)
  await expect.poll(() => view.find('input').exists()).toBe(false)
  expect([press.defaultPrevented, document.activeElement]).toEqual([true, link.element])
})
