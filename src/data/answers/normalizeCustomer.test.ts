/*
 * Checks how customers and address lists are read: ids sent as texts become numbers, null or a
 * single object becomes a list, and an answer without a customer id throws.
 */
import { expect, test } from 'vitest'
import { normalizeAddressList, normalizeCustomer } from './normalizeCustomer'

// Each row is spread over a record with id '5', since normalizeCustomer would throw without an id
// before anything is compared.
test.for<[what: string, sent: object, normalized: object]>([
  ['ids and codes as texts', { gender: '2', default_shipping: '7' }, { gender: 2, default_shipping: 7 }],
  ['no address', { addresses: null, default_shipping: '' }, { addresses: [] }],
  [
    'an address',
    { addresses: { id: '7', custom_attributes: null } },
    { addresses: [{ id: 7, custom_attributes: [] }] },
  ],
  [
    'attributes as numbers',
    { custom_attributes: [{ attribute_code: 'phone', value: 79000000001 }] },
    { custom_attributes: [{ attribute_code: 'phone', value: '79000000001' }] },
  ],
  ['nobody’s programme', { loyalty_program: { status: null } }, { loyalty_program: { status: null } }],
  [
    'a member’s level',
    { loyalty_program: { status: '1', current_level: { percent_discount: '5' }, next_level: null } },
    { loyalty_program: { status: 1, current_level: { percent_discount: 5 }, next_level: null } },
  ],
])('a customer with %s', ([, sent, normalized]) =>
  expect(normalizeCustomer({ id: '5', ...sent })).toMatchObject(normalized),
)

test('an answer without a customer is a failure', () => {
  // A missing id is read as 0, so null, {} and an explicit 0 meet the same check.
  for (const sent of [null, {}, { id: 0 }]) expect(() => normalizeCustomer(sent)).toThrow('names no customer')
})

test('the last address may have gone', () => {
  // toEqual ignores undefined fields, so the empty default_billing has to become undefined here,
  // not 0.
  expect(normalizeAddressList({ items: null, default_billing: '' })).toEqual({ items: [] })
})
