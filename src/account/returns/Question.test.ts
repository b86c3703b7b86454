/*
 * Presses the button of a question and then the page around it, and checks that the answer opens
 * and closes.
 */
import { openApp } from '@tests/openApp'
import { expect, test } from 'vitest'
import Question from './Question.vue'

test('a press elsewhere closes the answer, also where a pressed button has no focus', async () => {
  const { mount } = await openApp()
  const question = mount(Question)
  const button = question.get('button')
  const states: (string | undefined)[] = []
  for (const place of [button.element, document.body]) {
    // `click()` fires no pointer event and moves no focus, so the pointer event is sent
    // separately, before the click as in a browser.
    place.dispatchEvent(new PointerEvent('pointerdown', { bubbles: true }))
    place.click()
    await new Promise(resolve => setTimeout(resolve)) // a customer can't press twice in the same moment
    states.push(button.attributes('aria-expanded'))
  }
  expect(states).toEqual(['true', 'false'])
})
