import { mount } from '@vue/test-utils'
import { expect, test } from 'vitest'
import { i18n } from '@/app/translate'
import ConfirmCodeInput from './ConfirmCodeInput.vue'

test('the focus follows the digits, forwards and back', async () => {
  const view = mount(ConfirmCodeInput, { attachTo: document.body, global: { plugins: [i18n] } })
  const cells = view.findAll('input')
  const focused = () => cells.findIndex(cell => cell.element === document.activeElement)
  expect(view.text()).toBe('Код подтверждения не введён')

  const focus: number[] = []
  cells[0]!.element.focus()
  for (const [cell, text] of [
    [0, '1'],
    [1, 'a'],
    [1, '2'],
    [2, '34'],
    [3, '4'],
    [2, ''],
  ] as const) {
    await cells[cell]!.setValue(text)
    focus.push(focused())
  }
  expect(focus).toEqual([1, 1, 2, 3, 3, 1])
  expect(view.emitted('value')!.flat()).toEqual(['1', '12', '123', '1234', '124'])
  expect(cells[1]!.element.selectionStart).toBe(1)
  expect(view.text()).toBe('')
})
