/*
 * Runs the button on fake timers and notes its text and disabled state after each step of the
 * clock, so that one list shows the whole course of the countdown.
 */
import { mount } from '@vue/test-utils'
import { expect, onTestFinished, test, vi } from 'vitest'
import { i18n } from '@/core/i18n'
import RepeatButton from './RepeatButton.vue'

test('another code can be asked for after a minute, and while none is being sent', async () => {
  vi.useFakeTimers({ now: Date.UTC(2027, 0, 1, 12, 0, 0, 700) })
  onTestFinished(() => void vi.useRealTimers())
  const view = mount(RepeatButton, { props: { isLoading: true }, global: { plugins: [i18n] } })
  const button = view.get<HTMLButtonElement>('button')
  const states: string[] = []
  async function look(milliseconds: number) {
    await vi.advanceTimersByTimeAsync(milliseconds)
    states.push(`${button.text()}${button.element.disabled ? ' disabled' : ''}`)
  }

  await look(100_000)
  await view.setProps({ isLoading: false })
  await look(0)
  // The steps of 1, 58 and 1 seconds add up to the minute: 01:00 becomes 00:59, then 00:01, then
  // the button is free.
  await look(1000)
  await look(58_000)
  await look(1000)
  // The click alone begins the next minute: isLoading stays false here.
  await button.trigger('click')
  await look(0)
  expect(states).toEqual([
    'Повторить disabled',
    'Повторить (01:00) disabled',
    'Повторить (00:59) disabled',
    'Повторить (00:01) disabled',
    'Повторить',
    'Повторить (01:00) disabled',
  ])
  expect(view.emitted('click-action')).toHaveLength(1)
})
