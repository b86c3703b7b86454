/*
 * Tests two fields that rewrite what is typed: one for Russian phone numbers, one for names. An
 * owner holds the value and hands it back at each update, so a test can compare what is held with
 * what is shown. They are the same for a phone but may differ for a name.
 */
import { openApp } from '@tests/openApp'
import { expect, test } from 'vitest'
import { h, nextTick, ref } from 'vue'
import { getStore } from '@/core/application'
import OnlyLettersInput from './OnlyLettersInput.vue'
import PhoneInput from './PhoneInput.vue'

/**
 * Mounts the field under an owner that accepts each update, and gives the held value along with
 * the input.
 */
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

// A leading 8 turns into 7, and a number that starts with 9 or 4 gets the 7 in front. Digits past
// the eleventh are dropped, as the 89 in the last case.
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
  // A value given at mounting is shown in the same form as a typed one.
  expect((await openField(PhoneInput, typed)).input.element.value).toBe(shown)
})

test('a whole number that is pasted or suggested takes the place of what stands there', async () => {
  const { input } = await openField(PhoneInput, '+7 (9')
  // The field starts with an unfinished number, and each whole number replaces it instead of being
  // added. Of two numbers in one text the first counts.
  for (const [data, shown] of [
    ['8 916 123-45-67', '+7 (916) 123-45-67'],
    ['(926) 765-43-21', '+7 (926) 765-43-21'],
    ['8 916 123-45-67, 8 812 765-43-21', '+7 (916) 123-45-67'],
    ['(926) 765-43-21', '+7 (926) 765-43-21'],
    ['12', '+7 (926) 765-43-21'], // the browser puts that in
  ]) {
    await input.trigger('beforeinput', { data })
    expect(input.element.value).toBe(shown)
  }
})

test('a number that the browser fills in without its 7 may stand there already', async () => {
  const { input } = await openField(PhoneInput, '+7 (812) 123-45-67')
  // The result equals the number already held, so the owner's value doesn't change; the input must
  // get its marks back all the same.
  await input.setValue('8121234567')
  expect(input.element.value).toBe('+7 (812) 123-45-67')
})

test.for(['+375 29 123-45-67', '375291234567', '+1 650 555-1234', '+86 138 0013 8000'])(
  'the foreign number %s is refused, pasted or filled in by the browser',
  async phone => {
    const { held, input } = await openField(PhoneInput, '+7 (916) 123-45-67')
    // The two ways in are tried one after the other: a paste can be cancelled before it happens,
    // while text that the browser has filled in is already there and has to be put back.
    const event = new InputEvent('beforeinput', { data: phone, cancelable: true })
    input.element.dispatchEvent(event)
    await input.setValue(phone)
    // The number from before stays both in the input and with the owner, and a notice tells the
    // customer why.
    expect([event.defaultPrevented, input.element.value, held.value]).toEqual([
      true,
      '+7 (916) 123-45-67',
      '+7 (916) 123-45-67',
    ])
    expect(getStore().state.notification.notifications[0]?.message).toContain('российский номер')
  },
)

// The first letter becomes a capital and the rest turn small, but the first letter behind a hyphen
// keeps its case. Blanks at the ends stay. The owner still holds the text as typed, so the
// capitals are only for show.
test.for([
  ['аННА', 'Анна'],
  ['ёлка', 'Ёлка'],
  [' анна ', ' Анна '],
  ['анна-Мария', 'Анна-Мария'],
  ['анна-мАРИЯ', 'Анна-мария'],
])('a name typed as "%s" shows as "%s", and stays as typed for the owner', async ([typed, shown]) => {
  const { held, input } = await openField(OnlyLettersInput)
  await input.setValue(typed)
  expect([held.value, input.element.value]).toEqual([typed, shown])
})

// Rewriting the input during composition would disturb the keyboard, so the text stays raw at each
// step and gets its form only after compositionend.
test.for([
  [OnlyLettersInput, ['а', 'анна'], 'Анна'],
  [PhoneInput, ['9', '9161234567'], '+7 (916) 123-45-67'],
] as const)('while the keyboard composes a word, the field keeps it as it is: %#', async ([field, steps, shown]) => {
  const { held, input } = await openField(field)
  await input.trigger('compositionstart')
  for (const text of steps) {
    input.element.value = text
    // The event is built by hand because the flag isComposing has to be set on it.
    input.element.dispatchEvent(new InputEvent('input', { isComposing: true }))
    await nextTick()
    expect(input.element.value).toBe(text)
    expect(held.value).not.toBe('') // a button that waits for the text opens meanwhile
  }
  await input.trigger('compositionend')
  await expect.poll(() => input.element.value).toBe(shown)
})
