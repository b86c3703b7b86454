/*
 * Feeds raw answers to the normalizers of a cart's line, a whole cart, a short cart, a coupon's
 * reply and the totals. The tables compare with `toMatchObject`, so a row names only the fields it
 * is about. The checks with `toEqual` also fail when a field with an unexpected value turns up.
 */
import { expect, test } from 'vitest'
import { normalizeCart, normalizeCartLine } from './normalizeCart'
import { normalizeCoupon } from './normalizeCoupon'
import { normalizeShortCart } from './normalizeShortCart'
import { normalizeTotals } from './normalizeTotals'

const warning = { type: 'cart', code: 'default', message: 'Два заказа' }

// Each row sends only a few fields, which shows the order of the fallbacks: the label '46' wins
// over the size's value 174, and the number 2140056 comes out as a text. Without
// `row_correct_total`, the '900.00' of `row_total_with_discount` is taken and becomes 900.
test.for<[what: string, sent: object, normalized: object]>([
  [
    'ids and sums as texts',
    { item_id: '7', qty: '2', row_total_original: '1999.00' },
    { item_id: 7, qty: 2, row_total_original: 1999 },
  ],
  ['the article under its second name', { product_idfmc: 2140056 }, { idmfc: '2140056' }],
  ['the article under its third name', { idfmc: '2140056' }, { idmfc: '2140056' }],
  ['the size’s value beside its label', { size: 174, product_size_text: '46' }, { size: '46' }],
  ['a colour of the merchandise system', { pexo_color: 'синий' }, { color: 'синий' }],
  ['no sum after corrections', { row_total_with_discount: '900.00' }, { row_correct_total: 900 }],
  [
    'lists that are null',
    { discount_info: null, available_stocks: null },
    { discount_info: [], available_stocks: [], errors: [] },
  ],
  [
    'a warehouse',
    { available_stocks: { source_code: 'vl01', frontend_title: 'ТЦ &quot;Атриум&quot;' } },
    { available_stocks: [{ source_code: 'vl01', frontend_title: 'ТЦ "Атриум"' }] },
  ],
  [
    'a discount that is told in HTML',
    { discount_info: { description: '<b>−10 %</b>', amount: '100.00' } },
    { discount_info: [{ title: '<b>−10 %</b>', amount: 100 }] },
  ],
])('a cart’s line: %s', ([, sent, normalized]) => expect(normalizeCartLine(sent)).toMatchObject(normalized))

// The two rows with warnings are mirror images: whichever of the two fields is `null`, the other
// one's entry has to arrive under `global_messages`. An answer of `null` must still give a cart
// with empty lists and zeros.
test.for<[what: string, sent: object | null, normalized: object]>([
  ['nothing', null, { quote_id: 0, items: [], errors: [], cart_messages: [], global_messages: [], qty_limit: 0 }],
  [
    'warnings for the whole site',
    { global_messages: [warning], cart_global_messages: null },
    { global_messages: [warning] },
  ],
  ['warnings of its own', { global_messages: null, cart_global_messages: [warning] }, { global_messages: [warning] }],
  [
    'one line in place of a list',
    { items: { item_id: '7' }, quote_id: '12' },
    { items: [{ item_id: 7 }], quote_id: 12 },
  ],
])('a cart: %s', ([, sent, normalized]) => expect(normalizeCart(sent)).toMatchObject(normalized))

test('the cart in short, and what a coupon makes of its lines', () => {
  expect(normalizeShortCart({ items: [{ product_id: '5' }], qty: '3', failed_items: null })).toEqual({
    items: [{ product_id: 5 }],
    qty: 3,
    failed_items: [],
  })
  expect(normalizeShortCart({ items: null, qty: 0 }).items).toEqual([])
  const items = [{ product_id: '5', discount_info: null, row_total_with_discount: '900.00' }]
  expect(normalizeCoupon({ total_segments: null, items })).toEqual({
    total_segments: [],
    items: [{ product_id: 5, discount_info: [], row_total_with_discount: 900 }],
  })
})

const info = [{ title: 'Распродажа', amount: 100 }]
/**
 * Wraps the attributes in totals that have nothing else and returns only them, so the checks below
 * differ in a single value.
 */
const bonuses = (extension_attributes: unknown) => normalizeTotals({ extension_attributes }).extension_attributes
// Sums are rounded to two decimals, so 9313.3333 becomes 9313.33. The tiny negative sum must
// become a plain 0, because the comparison tells 0 from -0. A text without a number passes
// unchanged.
test.for<[what: string, segment: object, normalized: object]>([
  ['a sum as a text', { value: '0.00' }, { value: 0 }],
  ['a sum that is a hair off', { value: -3.6e-12 }, { value: 0 }],
  ['a third of a price', { value: 9313.3333 }, { value: 9313.33 }],
  ['a price in words', { value: 'Бесплатно' }, { value: 'Бесплатно' }],
  ['goods under their second name', { code: 'subtotal' }, { code: 'original_subtotal' }],
  ['discounts in the row', { value: -100, info }, { value: -100, info }],
  [
    'discounts among its attributes',
    { value: -100, info: null, extension_attributes: { info } },
    { value: -100, info },
  ],
])('a row of totals: %s', ([, segment, normalized]) =>
  expect(normalizeTotals({ total_segments: [segment] }).total_segments[0]).toMatchObject(normalized),
)
// A `null` means that there are no bonuses, so it becomes 0. A field that isn't sent must stay
// away: in the last check, `toEqual` would reject a `max_used_bonuses` of 0. That check also sends
// an empty list in place of an empty record.
test('bonuses that can pay are known, even if there are none, or have to be asked for', () => {
  const known = { used_bonuses: 0, global_messages: [] }
  expect(bonuses({ max_used_bonuses: '150' })).toEqual({ ...known, max_used_bonuses: 150 })
  expect(bonuses({ max_used_bonuses: null })).toEqual({ ...known, max_used_bonuses: 0 })
  expect(bonuses([])).toEqual(known)
})
