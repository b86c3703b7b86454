import { mount } from '@vue/test-utils'
import { expect, test } from 'vitest'
import { i18n } from '@/core/i18n'
import ConfirmCodeInput from './ConfirmCodeInput.vue'

test('the focus follows the digits, forwards and back', async () => {
  const view = mount(ConfirmCodeInput, { attachTo: document.body, global: { plugins: [i18n] } })
  const cells = view.findAll('input')
  /** The cell with the focus, and the place of its caret. */
  const focused = () => {
    const index = cells.findIndex(cell => cell.element === document.activeElement)
    return `${index}:${cells[index]!.element.selectionStart}`
  }
  expect(view.text()).toBe('Код подтверждения не введён')

  const focus: string[] = []
  cells[0]!.element.focus()
  for (const [cell, text] of [
    [0, '1'],
    [1, 'a'],
    [1, '2'],
    [2, '34'],
    [3, '4'],
    [2, ''],
    [1, '25'], // behind the digit to which that has led
    [0, '1'], // once more
  ] as const) {
    await cells[cell]!.setValue(text)
    focus.push(focused())
  }
  expect(focus).toEqual(['1:0', '1:0', '2:0', '3:0', '3:1', '1:1', '3:0', '1:0'])
  expect(view.emitted('value')!.flat()).toEqual(['1', '12', '123', '1234', '124', '1254'])
  expect(view.text()).toBe('')

  // A new code is typed over the one before.
  view.vm.setFocus()
  expect([cells[0]!.element.selectionStart, cells[0]!.element.selectionEnd]).toEqual([0, 1])

  await cells[0]!.setValue('77 09')
  expect([cells.map(cell => cell.element.value).join(''), focused()]).toEqual(['7709', '3:1'])
  expect(view.emitted('value')!.at(-1)).toEqual(['7709'])
})
