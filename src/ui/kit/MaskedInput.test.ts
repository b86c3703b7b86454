/*
 * Types into the masked field and the birthday field built for dates, and compares what the input
 * shows with what the owner holds. The cases cover partial text, text that is too long, the place
 * of the caret, and dates in the two notations.
 */
import { openApp } from '@tests/openApp'
import { expect, test } from 'vitest'
import { h, ref, watch } from 'vue'
import BirthdayInput from './BirthdayInput.vue'
import MaskedInput from './MaskedInput.vue'

test('the owner holds the text as it shows, given or typed', async () => {
  const { mount } = await openApp()
  const held: string[] = []
  const phone = ref('79161234567')
  // Runs at each change at once; otherwise changes in the same tick would be merged into one
  // entry.
  watch(phone, text => held.push(text), { flush: 'sync' })
  const view = mount({
    render: () =>
      h(MaskedInput, {
        mask: '+# (###) ###-##-##',
        modelValue: phone.value,
        'onUpdate:modelValue': text => {
          phone.value = text
        },
      }),
  })
  for (const text of ['', '7', '+7916', '+7 (916) 123-45-678', 'нет']) await view.get('input').setValue(text)
  // The first entry comes from the mounting, as the bare digits given are written back with their
  // marks. Later the surplus 8 is cut off, and a text without digits leaves just the plus sign.
  expect(held).toEqual(['+7 (916) 123-45-67', '', '+7', '+7 (916', '+7 (916) 123-45-67', '+'])
})

// The caret keeps its place among the digits. In the first case it stands behind 913, so it stays
// at 7 although the 6 moves past the bracket; in the second the added blank pushes it from 9 to
// 10.
test.for([
  ['typed in between', '+7 (9136) 1', 7, '+7 (913) 61', 7],
  ['typed behind a mark', '+7 (916)1', 9, '+7 (916) 1', 10],
  ['deleted in between', '+7 (96) 123-4', 5, '+7 (961) 234', 5],
  ['a mark deleted', '+7 (916 123', 7, '+7 (916) 123', 7],
] as const)('the caret stays where the customer writes: %s', async ([, text, caret, shown, place]) => {
  const { mount } = await openApp()
  const view = mount(MaskedInput, { props: { mask: '+# (###) ###-##-##', modelValue: '+7 (916) 123-4' } })
  const { element } = view.get('input')
  element.value = text
  // Text and caret are set before the event, as a browser leaves them after an edit.
  element.setSelectionRange(caret, caret)
  await view.get('input').trigger('input')
  expect([element.value, element.selectionStart]).toEqual([shown, place])
})

// A real date reaches the form as year, month, day. An impossible one such as 31.02.1990, or an
// unfinished one, is held just as typed. Without a third entry the field shows the typed text.
test.for([
  ['05.03.1991', '1991-03-05'],
  ['01.01.1970', '1970-01-01'],
  ['31.02.1990', '31.02.1990'],
  ['05.03.19', '05.03.19'],
  ['', ''],
  ['1990-03-05', '1990-03-05', '05.03.1990'], // filled in by the browser
])('a birthday typed as "%s" is "%s" to the form', async ([typed, held, shown = typed]) => {
  const { mount } = await openApp()
  const view = mount(BirthdayInput, {
    props: { modelValue: '2000-12-31', 'onUpdate:modelValue': (modelValue: string) => view.setProps({ modelValue }) },
  })
  const input = view.get<HTMLInputElement>('input')
  expect(input.element.value).toBe('31.12.2000')
  await input.setValue(typed)
  expect([view.props('modelValue'), input.element.value]).toEqual([held, shown])
})

// A mark just typed, or a whole date pasted, closes a part of one digit, which gets a zero in
// front. A deletion carries no data, so the digits 5031990 are simply laid out anew.
test.for([
  ['5.', '.', '05.'],
  ['05.3.', '.', '05.03.'],
  ['5/3/1990', '5/3/1990', '05.03.1990'],
  ['5.03.1990', '', '50.31.990'], // its first digit was deleted, and another may follow
])('a birthday with the days and months of one digit: "%s" after "%s" is "%s"', async ([value, data, shown]) => {
  const { mount } = await openApp()
  const input = mount(BirthdayInput).get<HTMLInputElement>('input')
  input.element.value = value
  input.element.dispatchEvent(new InputEvent('input', { data, bubbles: true }))
  expect(input.element.value).toBe(shown)
})
