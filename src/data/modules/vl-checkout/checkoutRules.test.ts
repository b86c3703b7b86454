/*
 * Checks the rules for phones and for a complete delivery on small states laid over
 * `newCheckout()`. Each row of the second table gives a state and the expected results of
 * `isShippingComplete` and `hasNeededSlots`; the result of `hasAllSlots` is derived from them.
 */
import { expect, test } from 'vitest'
import { hasAllSlots, hasNeededSlots, isPhone, isShippingComplete } from './checkoutRules'
import { type CheckoutState, newCheckout } from './vl-checkout.state'

// The pattern wants 10 to 14 digits: the third text has only 8, and the last has letters, which
// aren't among the allowed signs.
test.for([
  ['+7 (900) 000-00-01', true],
  ['89000000001', true],
  ['900 000 00', false],
  ['+7 900 000-00-01 доб. 5', false],
] as const)('phone %s: %s', ([text, isGood]) => expect(isPhone(text)).toBe(isGood))

const slot = { delivery_date: '2027-01-02', delivery_time_interval: '10:00–14:00' }
/**
 * Without `more` the offer has no delivery days, and then no slot is needed.
 */
const offer = (code: string, more = {}) => ({
  carrier_code: code,
  method_code: code,
  method_title: '',
  extension_attributes: { delivery_days: [], ...more },
})
/**
 * Without child estimates the only shipment is `cartId`, so the slot is looked up under 5.
 */
const courier = {
  method_code: 'vlcarrier',
  cartId: 5,
  shippingAddress: { customerAddressId: 7 },
  shippingMethods: [offer('vlcarrier', { delivery_days: [{ date: '2027-01-02', intervals: ['10:00–14:00'] }] })],
}
const pickup = { method_code: 'generalpickup', shippingMethods: [offer('generalpickup')] }

// With two shipments, 5 has its slot and 6 has none, so slots are still lacking. The courier with
// a `city_error` offers no days: he needs no slot, yet the delivery isn't complete.
test.for<[what: string, state: object, isComplete: boolean, hasSlots: boolean]>([
  ['nothing', {}, false, true],
  ['a courier without a slot', courier, true, false],
  ['a courier with his slot', { ...courier, singleOrderShippingTime: { 5: slot } }, true, true],
  [
    'one slot for two shipments',
    { ...courier, childEstimates: [{ quote_id: 5 }, { quote_id: 6 }], singleOrderShippingTime: { 5: slot } },
    true,
    false,
  ],
  [
    'a courier who doesn’t go there',
    { ...courier, shippingMethods: [offer('vlcarrier', { city_error: 'Нет' })] },
    false,
    true,
  ],
  ['pickup without a point', pickup, false, true],
  ['a point that is only highlighted', { ...pickup, pickupPoint: { preselect: true } }, false, true],
  ['a chosen point', { ...pickup, pickupPoint: { preselect: false } }, true, true],
])('%s is chosen', ([, state, isComplete, hasSlots]) => {
  const checkout = { ...newCheckout(), ...state } as CheckoutState
  expect([isShippingComplete(checkout), hasNeededSlots(checkout)]).toEqual([isComplete, hasSlots])
  // `hasAllSlots` is stricter than `hasNeededSlots`: it is false without slots even where none are
  // needed, as with a chosen pickup point.
  expect(hasAllSlots(checkout)).toBe('singleOrderShippingTime' in state && hasSlots)
})
