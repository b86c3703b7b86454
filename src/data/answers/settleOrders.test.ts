/*
 * Checks the order settlers on replies with ids as texts, nulls and a single record in place of a
 * list. Each row of the table passes one sent order through `settleOrder`; the second test covers
 * pages of orders, shop purchases and tracking.
 */
import { expect, test } from 'vitest'
import { settleOfflineOrders, settleOrder, settleOrders, settleTracking } from './settleOrders'

// `toMatchObject` compares only the fields that a row names, so the defaults that `settleOrder`
// adds to such a sparse order needn't be repeated.
test.for<[what: string, sent: object, settled: object]>([
  ['ids as texts', { entity_id: '501', channel_id: '1' }, { entity_id: 501, channel_id: 1 }],
  ['the goods’ price under its second name', { total_due: null, base_total_due: '900.00' }, { total_due: 900 }],
  ['no sum but that of the goods', { total_due: '900.00' }, { grand_total: 900 }],
  ['no way so far', { status_history: null, items: null }, { status_history: [], items: [] }],
  [
    'a thing without its shop',
    { items: { product_id: '7', product_idfmc: 2140056, qty: '2.0000', available_stocks: null } },
    { items: [{ product_id: 7, product_idfmc: '2140056', qty: 2, available_stocks: [] }] },
  ],
])('an order: %s', ([, sent, settled]) => expect(settleOrder(sent)).toMatchObject(settled))

test('lists of orders and purchases, also empty ones', () => {
  // No `total_info` is sent, yet zeros are expected in it: the nested settler also runs for a
  // missing record.
  expect(settleOrders({ items: null, total_count: '0' })).toMatchObject({
    items: [],
    total_count: 0,
    total_info: { special_price_total: 0, items_count: 0 },
  })
  expect(settleOfflineOrders(null)).toEqual([])
  expect(settleOfflineOrders([{ items: [{ amount: '900.00', product_id: '7' }] }])).toMatchObject([
    { items: [{ amount: 900, product_id: 7 }] },
  ])
  expect(settleTracking({ progressdetail: null })).toEqual({ progressdetail: [] })
})
