/*
 * Checks which keys a field with suggestions uses itself and which it leaves to what is around it.
 * Both tests begin with openField, whose press sends a cancelable keydown, waits for the next
 * rendering and returns whether the default was prevented.
 */
import { openApp } from '@tests/openApp'
import { expect, test } from 'vitest'
import SuggestField from './SuggestField.vue'

async function openField() {
  const { mount } = await openApp()
  const view = mount(SuggestField<string>, { props: { listLabel: 'Города', suggestions: ['Казань', 'Калуга'] } })
  const field = view.get('[role=combobox]')
  const isOpen = () => field.attributes('aria-expanded') === 'true'
  /** Gives whether the field has used the key, so that nothing around it does. */
  async function press(key: string) {
    const event = new KeyboardEvent('keydown', { key, bubbles: true, cancelable: true })
    field.element.dispatchEvent(event)
    await view.vm.$nextTick()
    return event.defaultPrevented
  }
  return { view, field, isOpen, press }
}

test('Enter chooses nothing from the list of an older text', async () => {
  const { view, field, isOpen, press } = await openField()
  await field.setValue('Томск')
  // The suggestions still belong to the text before, so Enter is used up and the list stays open,
  // but nothing is chosen until the new ones arrive.
  expect([await press('Enter'), isOpen(), view.emitted('choose')]).toEqual([true, true, undefined])
  await view.setProps({ suggestions: ['Томск'] })
  await press('Enter')
  expect([isOpen(), view.emitted('choose')]).toEqual([false, [['Томск']]])
})

test('Escape closes the list first; while a choice is looked up, it is for the dialog around', async () => {
  const { view, field, isOpen, press } = await openField()
  await field.setValue('Ка')
  expect([await press('Escape'), isOpen()]).toEqual([true, false])
  // The list is closed by now, so the field leaves this second Escape alone.
  expect(await press('Escape')).toBe(false)

  await press('ArrowDown')
  await press('ArrowDown')
  await press('Enter')
  const [[chosen]] = view.emitted<[string]>('choose')!
  // The chosen suggestion itself is passed as busy, which marks its row.
  await view.setProps({ busy: chosen })
  expect([isOpen(), view.get('[aria-busy=true]').text()]).toEqual([true, chosen])
  expect(await press('Escape')).toBe(false)
})
