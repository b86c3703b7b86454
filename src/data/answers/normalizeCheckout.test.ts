/*
 * Follows the answers of a checkout from the chosen lines through estimates, pickup points and
 * ways to pay to the created orders. Many checks compare whole objects, because it often matters
 * that a field is absent and not only what the sent ones become.
 */
import { expect, test } from 'vitest'
import { normalizeChosenCart, normalizeSetProducts } from './normalizeChosenCart'
import { normalizeCreatedOrders } from './normalizeCreatedOrders'
import { normalizeEstimates } from './normalizeEstimates'
import { normalizePickupPoints } from './normalizePickupPoints'
import { normalizeShippingReply } from './normalizeShippingReply'

test('of a chosen cart only what is said counts', () => {
  // `toStrictEqual` fails even for a key that holds undefined, so `items` or `child_quotes`, which
  // aren't sent here, may not appear at all. Spread over a known cart, such a key would erase its
  // value.
  const said = { quote_id: '12', last_shipping_method: null, pickup_point_id: 77, customer_last_address_id: '5' }
  expect(normalizeSetProducts(said)).toStrictEqual({
    quote_id: 12,
    last_shipping_method: '',
    pickup_point_id: '77',
    customer_last_address_id: 5,
  })
  const parcel = { quote_id: '13', items: { item_id: '1' }, grand_total: '900.00' }
  const cart = normalizeChosenCart({ quote_id: '12', items: null, child_quotes: [parcel] })
  expect(cart).toMatchObject({ quote_id: 12, items: [], child_quotes: [{ quote_id: 13, items: [{ item_id: 1 }] }] })
  // `items: null` became an empty list above, but `checkout_messages` passes through `ifSent` and
  // is left out when nothing was sent.
  expect(cart, 'the texts of before stay').not.toHaveProperty('checkout_messages')
})

const offer = { method_code: 'generalpickup', method_title: 'Самовывоз' }
/**
 * The offer is sent without `extension_attributes`, so the normalizer has to supply these three
 * empty lists.
 */
const normalizedOffer = {
  ...offer,
  extension_attributes: { delivery_days: [], available_options: [], availability: [] },
}
// A bare list counts as `parent_estimate`, and then no `child_estimates` may be added. A `null`
// that is sent for them becomes an empty list, while an answer of `null` gives an empty object
// without any lists.
test.for<[what: string, sent: object | null, normalized: object]>([
  ['the bare list', [offer], { parent_estimate: [normalizedOffer] }],
  [
    'one way of delivery',
    { parent_estimate: offer, child_estimates: null },
    { parent_estimate: [normalizedOffer], child_estimates: [] },
  ],
  [
    'shipments',
    { parent_estimate: [], child_estimates: [{ quote_id: '5', estimates: [offer] }] },
    { parent_estimate: [], child_estimates: [{ quote_id: 5, estimates: [normalizedOffer] }] },
  ],
  ['a reason', { error_message: 'Нет' }, { error_message: 'Нет' }],
  ['nothing', null, {}],
])('an estimate says %s', ([, sent, normalized]) => expect(normalizeEstimates(sent)).toEqual(normalized))

test('what a shop can hand over is known by the numbers of lines', () => {
  // `items` is a lone record here and must become a list of one, with '7' and '2' as numbers.
  const availability = [{ code: 'pvz', items: { item_id: '7', qty_available: '2' } }]
  const [method] = normalizeEstimates([{ ...offer, extension_attributes: { availability } }]).parent_estimate!
  expect(method!.extension_attributes.availability[0]!.items).toEqual([{ item_id: 7, qty_available: 2 }])
})

test('points, ways to pay and orders', () => {
  const address = 'ТЦ &quot;Атриум&quot;'
  const name = 'ТЦ "Атриум"'
  const available_options = [{ text: 'A&B' }]
  const point = { source_code: 5, name: address, address, latitude: '55.75', available_options: { text: 'A&amp;B' } }
  // Name and address are decoded, but `sentAddress` keeps the text exactly as it came, with its
  // `&quot;`.
  expect(normalizePickupPoints({ stocks: [point] })).toMatchObject({
    stocks: [{ source_code: '5', name, address: name, sentAddress: address, latitude: 55.75, available_options }],
    error_message: '',
  })
  // 'Картой' is sent as `name` and has to arrive as `title`.
  expect(normalizeShippingReply({ payment_methods: [{ code: 'rbs', name: 'Картой' }] })).toMatchObject({
    payment_methods: [{ code: 'rbs', title: 'Картой' }],
    payment_error: '',
  })
  // The ids go in opposite directions: `entity_id` '501' becomes a number, and `increment_id`
  // 100501 a text. A lone order gives a list of one.
  const order = { entity_id: '501', increment_id: 100501, quote_id: '13', grand_total: '900.00', items: null }
  const normalized = { entity_id: 501, increment_id: '100501', quote_id: 13, grand_total: 900, items: [] }
  expect(normalizeCreatedOrders(order)).toEqual([normalized])
  expect(normalizeCreatedOrders([order, order])).toEqual([normalized, normalized])
})
