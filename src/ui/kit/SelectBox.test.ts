/*
 * Drives a select box by key presses on its combobox and follows the active row through
 * aria-activedescendant. One mounted view then goes on to Escape and the clear button, so the
 * later checks rest on the value chosen before.
 */
import { openApp } from '@tests/openApp'
import { expect, test } from 'vitest'
import { reactive } from 'vue'
import SelectBox from './SelectBox.vue'

const sizes = ['42', '44', '46', '48'].map(label => ({ label }))

test('the keyboard opens the list, finds a row and chooses it', async () => {
  const { mount } = await openApp()
  const view = mount(SelectBox<(typeof sizes)[number] | null>, {
    props: {
      options: sizes,
      optionLabel: size => size.label,
      label: 'Размер',
      clearable: true,
      modelValue: reactive(sizes[1]!),
      'onUpdate:modelValue': modelValue => view.setProps({ modelValue }),
    },
  })
  const button = view.get('[role=combobox]')
  const active = () => document.getElementById(button.attributes('aria-activedescendant') ?? '')?.textContent
  const steps: unknown[] = []
  // The value is 44, so the first ArrowDown only opens the list at that row. ArrowDown after End
  // stays on 48. Digits typed in a row make one search: "4" finds 42, "46" finds 46.
  for (const key of ['ArrowDown', 'ArrowDown', 'ArrowUp', 'End', 'ArrowDown', 'Home', '4', '6', 'Enter']) {
    await button.trigger('keydown', { key })
    steps.push(active())
  }
  expect(steps).toEqual(['44', '46', '44', '48', '48', '42', '42', '46', undefined])
  expect([button.text(), view.emitted('update:modelValue')]).toEqual(['46', [[sizes[2]]]])

  // Escape closes the list and nothing around it.
  await button.trigger('click')
  // Made by hand, because defaultPrevented is read from the event itself after it was dispatched.
  const press = new KeyboardEvent('keydown', { key: 'Escape', bubbles: true, cancelable: true })
  button.element.dispatchEvent(press)
  expect(press.defaultPrevented).toBe(true)

  await view.get('[aria-label=Очистить]').trigger('click')
  expect([button.text(), view.emitted('update:modelValue')![1]]).toEqual(['', [null]])
  expect(document.activeElement).toBe(button.element)
})
