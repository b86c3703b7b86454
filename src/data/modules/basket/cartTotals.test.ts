/*
 * Pins what the summary shows for a cart, for an order and for lines chosen by the customer. The
 * cases share one set of totals and spread small changes over it, so a difference in the rows
 * comes from the one input that changed. Rows are compared as "title value" strings in a fixed
 * order, which makes their order part of what is tested.
 */
import { expect, test } from 'vitest'
import type { CartItemData, CartTotals } from '../../records/cart'
import { cartTotals, selectionTotals } from './cartTotals'

const info = [{ title: 'Распродажа', amount: 100 }]
/**
 * The -50 differs from the -100 of the discount segment. No segment here is a coupon's own, so a
 * coupon row of -50 proves that the fallback to `discount_amount` was taken.
 */
const totals: CartTotals = {
  total_segments: [
    { code: 'original_subtotal', title: 'Subtotal', value: 1500 },
    { code: 'discount_info', title: 'Discount', value: -100, info },
    { code: 'shipping', title: 'Shipping', value: 0 },
    { code: 'grand_total', title: 'Total', value: 1400 },
  ],
  discount_amount: -50,
  extension_attributes: { used_bonuses: 0, global_messages: [] },
}
/**
 * The list now holds two shipping segments. The lookup takes the first match, so the 199 has to
 * stand before the spread ones.
 */
const delivered: CartTotals = {
  ...totals,
  total_segments: [{ code: 'shipping', title: 'Shipping', value: 199 }, ...totals.total_segments],
}

// The empty string is the coupon's row when there is no coupon: last in a cart, third in an order.
// A delivery of 0 is shown as words, and `isShippingCalculated` decides which. Without totals the
// titles remain, with no values.
test.for([
  ['a cart', { totals }, ['Стоимость товаров 1500', 'Итог 1400', 'Скидка -100', '']],
  [
    'a cart with a coupon',
    { totals: { ...totals, coupon_code: 'MAY' } },
    ['Стоимость товаров 1500', 'Итог 1400', 'Скидка -100', 'Скидка MAY -50'],
  ],
  [
    'an order',
    { totals, isCheckout: true },
    ['Стоимость товаров 1500', 'Скидка -100', '', 'Доставка Будет рассчитана', 'Итог 1400'],
  ],
  [
    'an order with its delivery',
    { totals, isCheckout: true, isShippingCalculated: true },
    ['Стоимость товаров 1500', 'Скидка -100', '', 'Доставка Бесплатно', 'Итог 1400'],
  ],
  [
    'an order whose delivery has a price',
    { totals: delivered, isCheckout: true },
    ['Стоимость товаров 1500', 'Скидка -100', '', 'Доставка 199', 'Итог 1400'],
  ],
  ['nothing', {}, ['Стоимость товаров', 'Итог', 'Скидка', '']],
] as const)('the summary of %s', ([, question, expected]) => {
  const rows = cartTotals(question)
  expect(rows.map(({ title = '', value = '' }) => `${title} ${value}`.trim())).toEqual(expected)
  // The row is found by 'discount', the code that replaces the segment's 'discount_info', so this
  // also checks that the reasons survive the renaming.
  expect(rows.find(({ code }) => code === 'discount')?.info).toEqual('totals' in question ? info : undefined)
})

test('chosen lines are added up, and discounts of one name', () => {
  // The cast is needed because a line gets only the three fields that `selectionTotals` reads.
  const line = (original: number, final: number, ...amounts: number[]) =>
    ({
      row_total_original: original,
      row_total_with_discount: final,
      discount_info: amounts.map(amount => ({ title: 'Распродажа', amount })),
    }) as CartItemData
  // 1000 + 500 gives 1500 and 900 + 500 gives 1400, so the discount is 1400 - 1500 = -100. Its
  // reasons, 60 and 40 under one title, become a single entry of 100; the second line adds none.
  const rows = selectionTotals([line(1000, 900, 60, 40), line(500, 500)])
  expect(rows.map(({ value }) => value)).toEqual([1500, 1400, -100])
  expect(rows[2].info).toEqual(info)
  expect(selectionTotals([])[2].value).toBe(0)
})
