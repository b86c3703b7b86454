/*
 * Tests useForm without a component. openForm builds a form with four fields, and shown lists the
 * texts whose condition holds, in the order of the rules. The tests act through the bindings that
 * field returns or write to values directly, then read messages, validity and the busy flag.
 */
import { flushPromises } from '@vue/test-utils'
import { expect, test, vi } from 'vitest'
import { isEmail, minLength, required } from './formRules'
import { type FormOptions, useForm } from './useForm'

const begin = () => ({ email: '', password: '', repeated: '', agrees: false })
const openForm = (options: Partial<FormOptions<ReturnType<typeof begin>>> = {}) => {
  const form = useForm({
    values: begin,
    rules: {
      email: [
        [required, 'нет адреса'],
        [isEmail, 'не адрес'],
      ],
      password: [
        [required, 'нет пароля'],
        [minLength(8), 'короткий', 'at once'],
        [password => password !== 'password'],
      ],
      repeated: [[(text, { password }) => text === password, 'разные']],
      agrees: [[required, 'нет согласия']],
    },
    ...options,
  })
  const shown = () =>
    Object.values(form.messages.value).flatMap(list =>
      list.filter(({ condition }) => condition).map(({ text }) => text),
    )
  return { ...form, shown }
}

test('a message waits until its field was left, and goes when the value is right', () => {
  const { values, field, isValid, shown } = openForm()
  expect(shown()).toEqual([])
  field('email').onBlur()
  expect(shown()).toEqual(['нет адреса'])
  field('email')['onUpdate:modelValue']('anna@')
  field('password')['onUpdate:modelValue']('velvet')
  // The e-mail field was left before, so its next error shows while typing. The password was not,
  // but "velvet" has 6 characters instead of 8 and that rule shows "at once".
  expect(shown()).toEqual(['не адрес', 'короткий'])

  field('agrees')['onUpdate:modelValue'](true)
  field('agrees')['onUpdate:modelValue'](false)
  expect(shown()).toEqual(['не адрес', 'короткий', 'нет согласия'])

  Object.assign(values, { email: 'anna@velmora.example', password: 'password', repeated: 'password', agrees: true })
  // The rule against "password" has no text: it makes the form invalid without a message.
  expect([shown(), isValid.value]).toEqual([[], false])
  values.password = values.repeated = 'velvet-32'
  expect(isValid.value).toBe(true)
})

test('only a right form is sent, and once at a time', async () => {
  const { values, isBusy, onSubmit, shown, refuse, reset } = openForm()
  const onInvalid = vi.fn()
  let answer = () => {}
  const send = vi.fn(() => new Promise<void>(resolve => (answer = resolve)))
  const submit = onSubmit(send, onInvalid)
  await submit()
  expect([send.mock.calls.length, onInvalid.mock.calls.length, shown()]).toEqual([
    0,
    1,
    ['нет адреса', 'нет пароля', 'нет согласия'],
  ])

  const right = { email: 'anna@velmora.example', password: 'velvet-32', repeated: 'velvet-32', agrees: true }
  Object.assign(values, right)
  submit()
  // The first call sets isBusy before it waits for send, so this one returns without sending.
  submit()
  expect([send.mock.calls, isBusy.value]).toEqual([[[right]], true])
  // Refused while send is under way, because the start of a submit clears earlier refusals. The
  // refused value is kept with the text, so another e-mail hides the message.
  refuse('email', 'занят')
  answer()
  await flushPromises()
  expect([isBusy.value, shown()]).toEqual([false, ['занят']])
  values.email = 'vera@velmora.example'
  expect(shown()).toEqual([])

  const failing = onSubmit(() => Promise.reject(new Error('сеть')))
  await expect(failing()).rejects.toThrow('сеть')
  expect(isBusy.value).toBe(false)
  reset()
  expect([values, shown()]).toEqual([begin(), []])
})

test('a form can show one message at a time and mark the other fields', async () => {
  const { field, touch, shown } = openForm({ oneMessage: true })
  touch()
  expect(shown()).toEqual(['нет адреса'])
  // Both passwords are empty and therefore equal, so "repeated" is right. "password" is wrong, but
  // its text gives way to the one for the e-mail.
  expect([field('password').invalid, field('repeated').invalid]).toEqual([true, false])
})

test('a text that is trimmed keeps its blanks in the field, for the word that may follow', () => {
  const { values, field } = openForm()
  const email = () => field('email', text => text.trim())
  email()['onUpdate:modelValue']('анна ')
  // The field shows the text with its blank as long as the value is still the trimmed one made
  // from it; a value set from elsewhere, as below, replaces it.
  expect([email().modelValue, values.email]).toEqual(['анна ', 'анна'])
  values.email = 'мария'
  expect(email().modelValue).toBe('мария')
})
