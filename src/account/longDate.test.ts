/*
 * Checks the day that `longDate` writes after a change of time zone, and its answers to unusable
 * texts.
 */
import { afterEach, expect, test, vi } from 'vitest'

afterEach(vi.unstubAllEnvs)

test('a day stays the same when the device travels east', async () => {
  vi.stubEnv('TZ', 'Europe/Moscow')
  // Imported only now, because the module makes its formatter once, on loading. One that kept
  // Moscow's zone would show midnight in Vladivostok as the day before.
  const { longDate } = await import('./longDate')
  vi.stubEnv('TZ', 'Asia/Vladivostok')
  expect([longDate('2024-03-05 10:00:00'), longDate('soon'), longDate()]).toEqual([
    '5 марта 2024 г.',
    'Invalid Date',
    '',
  ])
})
