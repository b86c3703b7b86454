/*
 * Checks the wording of delivery ranges, with bounds that are missing, zero, equal or in different
 * months.
 */
import { expect, test } from 'vitest'
import { formatDeliveryDateRange } from './formatDeliveryDateRange'

test.for<[today: string, min: number | undefined, max: number | undefined, text: string]>([
  ['2027-05-03', 2, 4, '05-07 мая'],
  ['2027-05-01', 29, 31, '30 мая - 01 июня'],
  ['2027-05-03', 0, 3, 'до 06 мая'],
  ['2027-05-03', 2, undefined, 'от 05 мая'],
  ['2027-05-03', 2, 2, '05 мая'],
  ['2027-05-03', 0, undefined, ''],
  ['2027-12-30', 1, 3, '31 декабря - 02 января'],
])('on %s, %s to %s days from now is "%s"', ([today, min, max, text]) => {
  const offer = { min_delivery_date: min, max_delivery_date: max }
  // 23:30 in Moscow is 20:30 UTC; further east the next day has begun, and counting there would
  // give "06-08 мая" in the first row.
  expect(formatDeliveryDateRange(offer, Date.parse(`${today}T23:30:00+03:00`))).toBe(text)
})
