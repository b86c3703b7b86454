/*
 * Plays touches with made-up events and compares the whole list of what useTouchGesture reports,
 * in order. The composable runs inside an empty mounted component, so that unmounting can be
 * tested too. Ways are given in percent of the screen, and fake timers decide how long a finger
 * stays down.
 */
import { createTestStore } from '@tests/createTestStore'
import { mount } from '@vue/test-utils'
import { expect, onTestFinished, test, vi } from 'vitest'
import { defineComponent } from 'vue'
import { useTouchGesture } from './useTouchGesture'

/**
 * A lifted finger is missing from touches but present in changedTouches, so a touchend with one
 * finger has an empty list. At x = 50 the finger is at half the screen's width.
 */
function touch(kind: string, x: number, y: number, target: EventTarget, fingers = 1) {
  const finger = { pageX: (x * screen.width) / 100, pageY: (y * screen.height) / 100 }
  // Only a cancelable event can show defaultPrevented afterwards.
  const event = new Event(kind, { bubbles: true, cancelable: true })
  const touches = Array(kind === 'touchend' ? fingers - 1 : fingers).fill(finger)
  target.dispatchEvent(Object.assign(event, { touches, changedTouches: [finger] }))
  return event
}

function watchWindow() {
  const events: unknown[] = []
  const store = createTestStore()
  // The store gets the same size that touch() reckons with, so that percents mean the same on both
  // sides.
  store.dispatch('client-device/resize', { windowWidth: screen.width, windowHeight: screen.height })
  const page = mount(
    defineComponent({
      setup() {
        // Event and payload become one string, such as "swipe left".
        useTouchGesture((event, ...payload) => events.push([event, ...payload].join(' ')))
        return () => null
      },
    }),
    { global: { plugins: [store] } },
  )
  return { events, page }
}

/** A way in percent of the screen and the time that it takes; "contentStories" is touched where `stories` is set. */
test.for([
  ['a finger held still', { ms: 150 }, ['long-screen-touch']],
  ['a flick', { ms: 60, x: -6 }, ['quick-screen-touch', 'swipe left']],
  ['hardly a way', { ms: 60, x: 4.9 }, ['quick-screen-touch']],
  ['a slow short drag', { ms: 150, y: 10 }, ['long-screen-touch']],
  ['a slow long drag', { ms: 150, y: 16 }, ['long-screen-touch', 'swipe down']],
  ['a way to the corner', { ms: 60, x: 30, y: -6 }, ['quick-screen-touch', 'swipe up']],
  ['a tap', { ms: 60 }, ['quick-screen-touch']],
  ['a tap in the middle of the stories', { ms: 60, stories: true }, ['quick-screen-touch', 'left-screen-touch']],
  ['a tap right of it', { ms: 60, from: 51, stories: true }, ['quick-screen-touch', 'right-screen-touch']],
  ['a finger held on the stories', { ms: 150, stories: true }, ['long-screen-touch']],
] as const)('%s', ([, way, expected]) => {
  const { ms, from = 50, x = 0, y = 0, stories } = { from: 50, x: 0, y: 0, stories: false, ...way }
  vi.useFakeTimers()
  // Gives the real timers back even if an expectation fails.
  onTestFinished(() => void vi.useRealTimers())
  const { events } = watchWindow()
  const place = document.body.appendChild(document.createElement('div'))
  if (stories) place.id = 'contentStories'

  touch('touchstart', from, 50, place)
  // The time passes before the finger moves: 150 ms counts as a long touch in the table, 60 ms as
  // a quick one.
  vi.advanceTimersByTime(ms)
  touch('touchmove', from + x, 50 + y, place)
  const end = touch('touchend', from + x, 50 + y, place)
  expect(events).toEqual(['touchstart', ...expected])
  // Only touches on the stories have their default action prevented.
  expect(end.defaultPrevented).toBe(stories)
})

test('a second finger starts nothing; a touch without an end is forgotten with the next', () => {
  const { events, page } = watchWindow()
  touch('touchstart', 50, 50, window)
  touch('touchstart', 50, 50, window, 2)
  expect(events).toEqual(['touchstart'])
  // The first touch never ended, yet this one is reported like a fresh start.
  touch('touchstart', 50, 50, window)
  expect(events).toEqual(['touchstart', 'touchstart'])
  // The touch is still open here. The way of 40 percent that follows would be long enough for a
  // swipe, but must add nothing once the component is gone.
  page.unmount()
  touch('touchmove', 90, 50, window)
  touch('touchend', 90, 50, window)
  expect(events.length).toBe(2)
})
