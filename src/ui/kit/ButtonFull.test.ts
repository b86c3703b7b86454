import { expect, test } from 'vitest'
import { openShop } from '../../../tests/openShop'
import ButtonFull from './ButtonFull.vue'

test('a button tells of its click, and a disabled one does not', async () => {
  const { mount } = await openShop()
  const button = mount(ButtonFull, { props: { type: 'submit' } })
  expect(button.text()).toBe('Button')
  await button.trigger('click')
  await button.setProps({ disabled: true })
  await button.trigger('click')
  expect(button.emitted('click-action')).toHaveLength(1)
})

test('with a link it leads there and tells of its click', async () => {
  const { mount, router } = await openShop({ path: '/brands' })
  const button = mount(ButtonFull, { props: { link: '/wishlist' } })
  expect(button.attributes()).toMatchObject({ href: '/wishlist' })
  expect(button.attributes()).not.toHaveProperty('type')
  await button.trigger('click')
  await expect.poll(() => router.currentRoute.value.path).toBe('/wishlist')
  expect(button.emitted('click-action')).toHaveLength(1)
})
