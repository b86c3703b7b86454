/*
 * Checks how amounts are grouped, rounded and signed, and that a value which is no price is handed
 * back unchanged.
 */
import { expect, test, vi } from 'vitest'
import { buildConfig } from './config'
import { formatPrice } from './formatPrice'

// "_" stands for the no-break blank between groups of digits.
test.for([
  [1299, {}, '1_299 ₽'],
  ['1299', {}, '1_299 ₽'],
  [0, {}, '0 ₽'],
  [-500, {}, '-500 ₽'],
  [1234567.5, {}, '1_234_567,5 ₽'],
  [0.1 + 0.2, {}, '0,3 ₽'],
  [2500, { perMonth: true }, '2_500 ₽/мес.'],
  [1299, { addCurrency: false }, '1_299'],
] as const)('%s %o', ([value, options, text]) =>
  expect(formatPrice(value, options)).toBe(text.replaceAll('_', '\u00a0')),
)

// `parseFloat` would read 12 from "12 px", but `Number` gives NaN; for the empty text it is the
// other way round. So both checks are needed.
test.for(['12 px', '', null, undefined])('%o is no price', value => expect(formatPrice(value)).toBe(value))

test('the sign may stand in front', () => {
  vi.spyOn(buildConfig, 'i18n', 'get').mockReturnValue({ currencySign: 'RUB', currencySignPlacement: 'prepend' })
  // The amount is written without its minus, which then goes before the sign.
  expect(formatPrice(-99)).toBe('-₽ 99')
})
