/*
 * Mounts the checkbox with an owner that answers its updates, or ignores them, and compares the
 * events and the tick.
 */
import { mount } from '@vue/test-utils'
import { expect, test } from 'vitest'
import BaseCheckbox from './BaseCheckbox.vue'

test('a click and Enter tick it, and say so before', async () => {
  const events: unknown[] = []
  const view = mount(BaseCheckbox, {
    attachTo: document.body,
    slots: { default: 'Согласие' },
    props: {
      id: 'agree',
      modelValue: false,
      onClick: () => events.push('click'),
      onEnter: () => events.push('enter'),
      'onUpdate:modelValue': (isTicked: boolean) => {
        events.push(isTicked)
        view.setProps({ modelValue: isTicked })
      },
    },
  })
  const box = view.get<HTMLInputElement>('input')
  await view.get('label').trigger('click')
  await box.trigger('keydown', { key: 'Enter' })
  // The plain event comes ahead of the new value: the click gives true, and Enter then turns that
  // back to false.
  expect(events.splice(0)).toEqual(['click', true, 'enter', false])

  // A change that comes from the owner ticks the box but emits nothing.
  await view.setProps({ modelValue: true })
  expect([box.element.checked, events]).toEqual([true, []])
})

test('it shows what its owner holds, also when that stays as it was', async () => {
  // This owner drops the update, so the tick that the browser has set must go again.
  const view = mount(BaseCheckbox, { props: { id: 'agree', modelValue: false, 'onUpdate:modelValue': () => {} } })
  const box = view.get<HTMLInputElement>('input')
  await box.setValue(true)
  await expect.poll(() => box.element.checked).toBe(false)
})
