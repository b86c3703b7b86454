/*
 * Mounts the text field in an app of its own for each case and reads what a customer or a screen
 * reader would get from it: messages, label, the button at its side, and the events for its owner.
 * Properties go in, and the drawn attributes and the emitted events are compared.
 */
import { openApp } from '@tests/openApp'
import { expect, test } from 'vitest'
import BaseInput from './BaseInput.vue'

test('every message that holds shows, and is told to a screen reader', async () => {
  const { mount } = await openApp()
  const view = mount(BaseInput, {
    props: {
      type: 'text',
      name: 'city',
      placeholder: 'Город',
      validations: [
        { condition: false, text: 'первое' },
        { condition: true, text: 'второе' },
        { condition: true, text: 'третье' },
      ],
    },
    attrs: { 'data-testid': 'city', autocomplete: 'address-level2', 'aria-describedby': 'hint' },
  })
  const input = view.get<HTMLInputElement>('input')
  // Only messages whose condition is true show, in the order given; the first one is false and
  // stays out.
  expect(view.findAll('[data-testid=errorMessage]').map(line => line.text())).toEqual(['второе', 'третье'])
  expect(input.classes()).toEqual(expect.arrayContaining(['empty', 'invalid']))
  // The owner's own description comes first, and the id of the messages' element is added behind
  // it. The two texts are joined without a blank because they are separate elements.
  const [hint, messages] = input.attributes('aria-describedby')!.split(' ')
  expect([hint, document.getElementById(messages!)?.textContent]).toEqual(['hint', 'второетретье'])
  expect(input.element.labels?.[0]?.textContent).toBe('Город')
  // The test id goes to the outer element, while autocomplete goes to the input inside.
  expect([view.attributes('data-testid'), input.attributes('autocomplete')]).toEqual(['city', 'address-level2'])

  await view.setProps({ modelValue: 'Тула', validations: [] })
  expect([input.classes('empty'), input.classes('invalid'), input.attributes('aria-invalid')]).toEqual([
    false,
    false,
    undefined,
  ])
})

test('the eye shows the password and hides it again', async () => {
  const { mount } = await openApp()
  const view = mount(BaseInput, { props: { type: 'password', modelValue: 'velvet-32' } })
  const eye = view.get('button')
  // What one look takes in: the input's type, whether the eye is crossed out by its class, and its
  // pressed state. The three have to change together.
  const look = () => [view.get('input').attributes('type'), eye.classes('off'), eye.attributes('aria-pressed')]
  const looks = [look()]
  for (let press = 0; press < 2; press++) {
    await eye.trigger('click')
    looks.push(look())
  }
  expect(looks).toEqual([
    ['password', true, 'false'],
    ['text', false, 'true'],
    ['password', true, 'false'],
  ])
})

// At 390 pixels the button is there without being asked for, at 1280 only with clearButton. An
// empty, read-only or disabled field has none, even if clearButton is set.
test.for([
  ['phone', 390, {}, true],
  ['wide screen', 1280, {}, false],
  ['wide screen with the button', 1280, { clearButton: true }, true],
  ['empty', 390, { modelValue: '' }, false],
  ['read-only', 390, { readonly: true }, false],
  ['disabled', 390, { disabled: true, clearButton: true }, false],
] as const)('a button clears the text: %s', async ([, windowWidth, props, isThere]) => {
  const { mount, store } = await openApp()
  store.commit('client-device/SET_NEW_DIMENSIONS', { windowWidth, windowHeight: 800 })
  const view = mount(BaseInput, { props: { type: 'text', modelValue: 'Тула', ...props } })
  expect(view.find('button').exists()).toBe(isThere)
  if (!isThere) return
  await view.get('button').trigger('click')
  // The empty text is emitted before the click on the icon. Native events that reach the root are
  // recorded too, so only the first two entries are compared.
  expect(Object.entries(view.emitted()).slice(0, 2)).toEqual([
    ['update:modelValue', [['']]],
    ['click-side-icon', [[]]],
  ])
})

test('Enter reports the text, then the key', async () => {
  const { mount } = await openApp()
  const view = mount(BaseInput, { props: { type: 'text', modelValue: 'Тула' } })
  await view.get('input').trigger('keyup', { key: 'Enter' })
  // The keys stand in the order in which each event was first emitted.
  expect(Object.keys(view.emitted())).toEqual(['enter', 'keyup'])
  expect(view.emitted('enter')).toEqual([['Тула']])
})
