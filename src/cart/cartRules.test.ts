/*
 * Checks the rules of the cart as plain functions, mostly by tables whose rows hold a name, the
 * input and the expected result. `line` builds the short cart lines that the tables for
 * `keepTicks` and `tickInPlace` share.
 */
import { openApp } from '@tests/openApp'
import { expect, test } from 'vitest'
import { checkLimits, infoLineText, keepTicks, tickInPlace } from './cartRules'

/**
 * The message for the number of pieces has no "%1", so the limit is put behind it: "Не больше"
 * becomes "Не больше 5".
 */
const messages = [
  { code: 'min_amount_error', message: 'Сумма должна быть больше %1' },
  { code: 'qty_limit_error', message: 'Не больше' },
  { code: 'max_amount_error', message: 'От %1 только картой' },
]
const limits = { min_amount: 3000, max_amount: 300_000, qty_limit: 5, cart_messages: messages }

// Both sums are tested at the limit itself: exactly 3000 is still too little, 3000.01 is enough,
// and the warning starts at exactly 300 000.
test.for([
  ['the least sum', limits, 3000, 1, ['Сумма должна быть больше 3\u00a0000 рублей']],
  ['a little more', limits, 3000.01, 1, []],
  ['too many pieces', limits, 9000, 6, ['Не больше 5']],
  ['too little of too many', limits, 100, 6, ['Сумма должна быть больше 3\u00a0000 рублей', 'Не больше 5']],
  ['nothing', limits, 0, 0, []],
  ['the greatest sum', limits, 300_000, 1, ['От 300\u00a0000 рублей только картой']],
  ['anything, where no message is sent', { ...limits, cart_messages: [] }, 100, 6, []],
  ['anything, where nothing is limited', { ...limits, min_amount: 0, max_amount: 0, qty_limit: 0 }, 100, 6, []],
] as const)('limits of an order: %s', async ([, cart, total, qty, expected]) => {
  await openApp()
  const { monocartErrors, monocartWarnings } = checkLimits(
    { ...cart, cart_messages: [...cart.cart_messages] },
    { total, qty },
  )
  expect([...monocartErrors, ...monocartWarnings].map(({ text }) => text)).toEqual(expected)
})

test('the line above the products says how many they are', () => {
  expect(infoLineText('%1 %2 для заказа', 3)).toBe('3 товара доступно для заказа')
  // Just the first "%1" is replaced; with no pieces, the message stays as it is.
  expect(infoLineText('%1 и ещё %1: %2', 1, true)).toBe('1 товар и ещё %1: недоступен')
  expect(infoLineText('%1', 0)).toBe('%1')
})

/**
 * Unless told otherwise, a line's id is also its size's; an `error` means that it can't be
 * ordered.
 */
const line = (item_id: number, product_id = item_id, qty = 1, error = '') => ({ item_id, product_id, qty, error })
test.for([
  ['all at first', [], [], [line(1), line(2)], [1, 2]],
  ['none at first, if they are too many', [], [], [line(1, 1, 4), line(2, 2, 2)], []],
  ['what was left out stays out; what is new is in', [line(1), line(2)], [2], [line(1), line(2), line(3)], [2, 3]],
  ['what sold out is no longer ticked', [line(1), line(2)], [1, 2], [line(1), line(2, 2, 1, 'Нет')], [1]],
  ['what sold out before is not new', [line(1, 1, 1, 'Нет')], [], [line(1)], []],
  ['a sign-in gives products other lines', [line(1, 10), line(2, 20)], [2], [line(7, 10), line(8, 20)], [8]],
  ['of one size in two lines, one stays out', [line(1, 5, 2), line(2, 5)], [1], [line(1, 5, 2), line(2, 5)], [1]],
  ['a size that falls into two lines is still in', [line(1, 5, 3)], [1], [line(1, 5, 2), line(2, 5)], [1, 2]],
  ['a sign-in ticks no line that was left out', [line(1, 5), line(2, 5)], [1], [line(7, 5, 2)], []],
  ['a tick counts also beyond the limit', [line(1)], [1], [line(1, 1, 9)], [1]],
  ['all at first, however many, if nothing limits them', [], [], [line(1, 1, 9)], [1], 0],
] as const)('%s', ([, before, ticked, after, expected, limit = 5]) => {
  expect(keepTicks([...before], [...ticked], [...after], limit)).toEqual(expected)
})

// Size 3 is the new one. In the second row its tick is dropped, as it wasn't in the cart before;
// in the last it was, so the tick stays.
test.for([
  ['is ordered', [line(1), line(2)], [], [line(2), line(3)], true, [3]],
  ['was left out', [line(1), line(2)], [2, 3], [line(2), line(3)], false, [2]],
  ['joins one that was left out', [line(1), line(3)], [], [line(3)], true, [3]],
  ['was left out, and joins one that is ordered', [line(1), line(3)], [3], [line(3)], false, [3]],
] as const)('a line that gets another size %s', ([, before, ticked, after, isWanted, expected]) => {
  expect(tickInPlace([...before], [...ticked], [...after], 3, isWanted)).toEqual(expected)
})
