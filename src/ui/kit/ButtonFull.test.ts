/*
 * Mounts the button in its two forms, a plain button and a link, and counts how often its click is
 * told to the owner.
 */
import { openApp } from '@tests/openApp'
import { expect, test } from 'vitest'
import ButtonFull from './ButtonFull.vue'

test('a button tells of its click, and a disabled one does not', async () => {
  const { mount } = await openApp()
  const button = mount(ButtonFull, { props: { type: 'submit' } })
  expect(button.text()).toBe('Button')
  await button.trigger('click')
  await button.setProps({ disabled: true })
  await button.trigger('click')
  // Still one: the click after disabling adds nothing.
  expect(button.emitted('click-action')).toHaveLength(1)
})

test('with a link it leads there and tells of its click', async () => {
  const { mount, router } = await openApp({ path: '/brands' })
  const button = mount(ButtonFull, { props: { link: '/wishlist' } })
  expect(button.attributes()).toMatchObject({ href: '/wishlist' })
  // The type of a button would mean nothing on a link, so it is left out.
  expect(button.attributes()).not.toHaveProperty('type')
  await button.trigger('click')
  // The router changes its route later than the click, hence the polling.
  await expect.poll(() => router.currentRoute.value.path).toBe('/wishlist')
  expect(button.emitted('click-action')).toHaveLength(1)
})
