/*
 * Checks the rules that choose a strip and its text, then the countdown in the mounted component.
 * The tests of time set a fake clock around one fixed moment, and real timers return after each
 * test.
 */
import { openApp } from '@tests/openApp'
import { afterEach, expect, test, vi } from 'vitest'
import { getApplication } from '@/core/application'
import type { StretchMarkData } from '@/data/records/content'
import DefaultStretchMark from './DefaultStretchMark.vue'
import { findAvailableStretchMark, getStretchMarkText } from './stretchMarkRules'

/**
 * Midnight in Moscow, three hours ahead of UTC. The strip below ends exactly one day later.
 */
const now = Date.parse('2029-12-30T21:00:00Z')
const strip = { id: 1, text: 'Скидки', date_end: '2030-01-01 00:00:00' }
const setClock = (time: number) => vi.useFakeTimers({ now: time, toFake: ['Date', 'setTimeout', 'clearTimeout'] })
afterEach(() => vi.useRealTimers())

test.for<[string, Partial<StretchMarkData>, string]>([
  ['its timer', { text: 'Ещё {timer}', use_timer: true }, 'Ещё {timer}'],
  ['a timer behind it', { use_timer: true }, 'Скидки До конца акции осталось: {timer}'],
  ['no timer, as there is a short text', { use_timer: true, short_text: '−20%' }, 'Скидки'],
])('a strip has %s', ([, data, text]) => expect(getStretchMarkText({ ...strip, ...data })).toBe(text))

test('the strip to show has not ended by the clock of Moscow, and is for this customer', () => {
  setClock(now)
  const day = 86_400_000
  const strips = [
    { ...strip, id: 1, date_end: '2029-12-30 23:59:59' },
    { ...strip, id: 2, date_end: 'скоро' },
    { ...strip, id: 3, count_days_mobile_download: 3 },
    { ...strip, id: 4 },
  ]
  // Strip 1 ended a second ago and 2 has no readable date. Without an install date the age rule is
  // skipped, so 3 is found; after two days its three are not reached, so 4 is; after four days it
  // is 3 again.
  const find = (appInstallationDate: number) =>
    findAvailableStretchMark({ stretchMarkList: strips, appInstallationDate })?.id
  expect([find(0), find(now - 2 * day), find(now - 4 * day)]).toEqual([3, 4, 3])
  // Now is exactly the end, which already counts as over.
  vi.setSystemTime(now + day)
  expect(find(0)).toBeUndefined()
})

test('the countdown runs to the end and tells of it', async () => {
  const { mount } = await openApp()
  // A late answer to the test before would set the shop's clock back to today.
  Object.defineProperty(getApplication(), 'clockLead', { get: () => 0, set() {} })
  // 3661 seconds before `now`, so one day and 1:01:01 are left.
  setClock(now - 3_661_000)
  const stretchMark = { ...strip, text: 'Ещё {timer}', use_timer: true }
  const drawn = mount(DefaultStretchMark, { props: { stretchMark } })
  await vi.advanceTimersByTimeAsync(0)
  expect(drawn.text().replace(/\s+/g, ' ')).toBe('Ещё 1 день 1:01:01')
  // Moving the clock fires no timers; the two seconds after it do.
  vi.setSystemTime(now + 86_400_000)
  await vi.advanceTimersByTimeAsync(2000)
  expect(drawn.emitted('timeover')).toHaveLength(1)
})
