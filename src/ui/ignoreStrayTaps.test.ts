/*
 * Sends pairs of pointerdown and click to two controls under a clock that the test sets, and looks
 * at which clicks still reach the body's own handler. Each tap builds on the one before, so their
 * order matters.
 */
import { expect, test, vi } from 'vitest'
import { ignoreStrayTaps } from './ignoreStrayTaps'

test('of two quick taps the second presses nothing that the first has brought there', () => {
  let now = 0
  vi.spyOn(performance, 'now').mockImplementation(() => now)
  document.body.innerHTML = '<button>Меню</button><a>Войти</a>'
  const heard: string[] = []
  document.body.onclick = ({ target }) => heard.push((target as Element).textContent)
  ignoreStrayTaps()

  const tap = (name: string, after: number, clientX = 0) => {
    now += after
    const target = document.querySelector(name)!
    target.dispatchEvent(new PointerEvent('pointerdown', { bubbles: true, clientX }))
    target.dispatchEvent(new MouseEvent('click', { bubbles: true, cancelable: true, detail: 1 }))
    return heard.splice(0).join()
  }
  expect(tap('button', 1000)).toBe('Меню')
  expect(tap('button', 100)).toBe('Меню')
  // Only 100 ms after the button, at the same point but on another control: swallowed. Repeated on
  // the link it counts, and so it does 50 pixels away.
  expect(tap('a', 100)).toBe('')
  expect(tap('a', 100)).toBe('Войти')
  expect(tap('button', 1000)).toBe('Меню')
  expect(tap('a', 100, 50)).toBe('Войти')
  expect(tap('button', 1000)).toBe('Меню')
})
