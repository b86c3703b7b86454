/*
 * Pins how orders, shop purchases and tracking are read when fields are null, missing, sent as
 * texts, or a single object stands in place of a list.
 */
import { expect, test } from 'vitest'
import { normalizeOfflineOrders, normalizeOrder, normalizeOrders, normalizeTracking } from './normalizeOrders'

// In the second row total_due is null, so base_total_due '900.00' supplies 900; in the third,
// grand_total is missing and total_due supplies it.
test.for<[what: string, sent: object, normalized: object]>([
  ['ids as texts', { entity_id: '501', channel_id: '1' }, { entity_id: 501, channel_id: 1 }],
  ['the goods’ price under its second name', { total_due: null, base_total_due: '900.00' }, { total_due: 900 }],
  ['no sum but that of the goods', { total_due: '900.00' }, { grand_total: 900 }],
  ['no way so far', { status_history: null, items: null }, { status_history: [], items: [] }],
  [
    'a thing without its shop',
    { items: { product_id: '7', product_idfmc: 2140056, qty: '2.0000', available_stocks: null } },
    { items: [{ product_id: 7, product_idfmc: '2140056', qty: 2, available_stocks: [] }] },
  ],
])('an order: %s', ([, sent, normalized]) => expect(normalizeOrder(sent)).toMatchObject(normalized))

test('lists of orders and purchases, also empty ones', () => {
  // total_info isn't sent at all, yet its sums must be 0, so that callers can read them without a
  // check.
  expect(normalizeOrders({ items: null, total_count: '0' })).toMatchObject({
    items: [],
    total_count: 0,
    total_info: { special_price_total: 0, items_count: 0 },
  })
  expect(normalizeOfflineOrders(null)).toEqual([])
  expect(normalizeOfflineOrders([{ items: [{ amount: '900.00', product_id: '7' }] }])).toMatchObject([
    { items: [{ amount: 900, product_id: 7 }] },
  ])
  expect(normalizeTracking({ progressdetail: null })).toEqual({ progressdetail: [] })
})
