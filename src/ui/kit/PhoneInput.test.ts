import { openApp } from '@tests/openApp'
import { expect, test } from 'vitest'
import { h, ref } from 'vue'
import OnlyLettersInput from './OnlyLettersInput.vue'
import PhoneInput from './PhoneInput.vue'

async function openField(component: typeof PhoneInput | typeof OnlyLettersInput, value = '') {
  const { mount } = await openApp()
  const held = ref<unknown>(value)
  const update = (text: unknown) => {
    held.value = text
  }
  const view = mount({
    render: () => h(component, { modelValue: held.value as string, 'onUpdate:modelValue': update }),
  })
  return { held, view, input: view.get<HTMLInputElement>('input') }
}

test.for([
  ['', ''],
  ['+', '+'],
  ['7', '+7'],
  ['8', '+7'],
  ['9', '+7 (9'],
  ['4951234567', '+7 (495) 123-45-67'],
  ['89161234567', '+7 (916) 123-45-67'],
  ['8 (916) 123-45-67', '+7 (916) 123-45-67'],
  ['+7 916 123 45 67 89', '+7 (916) 123-45-67'],
])('a phone typed as "%s" is "%s"', async ([typed, shown]) => {
  const { held, input } = await openField(PhoneInput)
  await input.setValue(typed)
  await expect.poll(() => [input.element.value, held.value]).toEqual([shown, shown])
  expect((await openField(PhoneInput, typed)).input.element.value).toBe(shown)
})

test('a whole number that is pasted takes the place of what stands there', async () => {
  const { input } = await openField(PhoneInput, '+7 (9')
  for (const [text, shown] of [
    ['8 916 123-45-67', '+7 (916) 123-45-67'],
    ['(926) 765-43-21', '+7 (926) 765-43-21'],
    ['12', '+7 (926) 765-43-21'], // the browser puts that in
  ]) {
    await input.trigger('paste', { clipboardData: { getData: () => text } })
    expect(input.element.value).toBe(shown)
  }
})

test.for([
  ['аННА', 'Анна'],
  ['ёлка', 'Ёлка'],
  ['анна-Мария', 'Анна-Мария'],
  ['анна-мАРИЯ', 'Анна-мария'],
])('a name typed as "%s" shows as "%s", and stays as typed for the owner', async ([typed, shown]) => {
  const { held, input } = await openField(OnlyLettersInput)
  await input.setValue(typed)
  expect([held.value, input.element.value]).toEqual([typed, shown])
})
