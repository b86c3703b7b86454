/*
 * Checks that a text without a zone keeps its own hours and minutes, while a moment is moved to
 * Moscow time.
 */
import { expect, test } from 'vitest'
import { date, localDate } from './date'

// 23:30 at +07:00 is 16:30 UTC, hence 19:30 in Moscow.
test.for([
  ['2024-03-05', '05.03.2024 00:00'],
  ['2024-03-05 23:30:15', '05.03.2024 23:30'],
  ['2024-03-05T23:30', '05.03.2024 23:30'],
  // Moments show in Moscow time.
  ['2024-03-05T21:30:00.000Z', '06.03.2024 00:30'],
  ['2024-03-05T23:30:00+07:00', '05.03.2024 19:30'],
  [Date.UTC(2024, 2, 5, 21, 30), '06.03.2024 00:30'],
  ['вчера', 'вчера'],
  ['', ''],
  [null, ''],
] as const)('%s', ([value, text]) => expect(date(value, 'DD.MM.YYYY HH:mm')).toBe(text))

test('the Russian way', () => expect(localDate('2024-03-05 10:00:00')).toBe('05.03.2024'))
