/*
 * Mounts a real button with the directive and sends it the events that a mouse would cause. The
 * button stands in the document, as an element outside it can't take focus.
 */
import { mount } from '@vue/test-utils'
import { expect, onTestFinished, test, vi } from 'vitest'
import { h, withDirectives } from 'vue'
import { focusClean } from './focusClean'

function showButton(value?: { class?: string; delay?: number }) {
  const button = mount(
    { render: () => withDirectives(h('button', 'Войти'), [[focusClean, value]]) },
    { attachTo: document.body },
  )
  const { element } = button
  // `mousedown` has to come before the focus: it sets the flag by which the directive knows a
  // press from the keyboard.
  const press = () => {
    element.dispatchEvent(new MouseEvent('mousedown', { bubbles: true }))
    element.focus()
  }
  const release = (target: EventTarget = element) => target.dispatchEvent(new MouseEvent('mouseup', { bubbles: true }))
  return { element, press, release, isFocused: () => document.activeElement === element }
}

test('a press leaves no focus, the keyboard does, also after a release beside the button', () => {
  const { element, press, release, isFocused } = showButton()
  press()
  expect(isFocused()).toBe(false)
  // The event bubbles to the window, where the directive ends the press. Without it the next focus
  // would still count as pressed and be dropped.
  release(document.body)
  element.focus()
  expect(isFocused()).toBe(true)
})

test('with a class, a pressed button keeps focus and class until a while after its release', () => {
  vi.useFakeTimers({ toFake: ['setTimeout'] })
  onTestFinished(() => void vi.useRealTimers())
  const { element, press, release, isFocused } = showButton({ class: 'pressed', delay: 500 })
  press()
  vi.advanceTimersByTime(2000)
  release()
  // With a delay of 500, nothing has changed after 499 ms; one more fires the timer.
  vi.advanceTimersByTime(499)
  expect(element.className).toBe('pressed')
  vi.advanceTimersByTime(1)
  expect([element.className, isFocused()]).toEqual(['', false])
})
