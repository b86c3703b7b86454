/*
 * Checks which orders are described for Retail Rocket, and how. Two tests use small orders made by
 * hand; the last goes through the checkout, so that the description is also tried on an order that
 * the app itself has created.
 */
import { chooseCourier, choosePayment, openCheckout } from '@tests/openCheckout'
import { expect, test } from 'vitest'
import { describeRrocketPurchase, type ReportedOrder } from './describeRrocketEvent'

/**
 * Placed and paid on receipt, so it is reported. The other rows below each alter one field of it.
 */
const order = { entity_id: 1, increment_id: '10', payment: { method: 'cashondelivery' } }

// `test.for` passes each row as one array, so the test takes it apart; the first entry only fills
// the title.
test.for([
  ['on receipt', order, true],
  ['by card', { ...order, payment: { method: 'rbs' } }, false],
  ['on a page of its own', { ...order, payment_link: 'https://bank.example' }, false],
  ['and was never placed', { ...order, entity_id: undefined }, false],
] as const)('an order that is paid %s', ([, paid, isReported]) => {
  expect(Boolean(describeRrocketPurchase(paid, 1))).toBe(isReported)
})

test('an item is named by its size, else by its product', () => {
  const item = { id: 1, product_id: 2, price: 900, qty_ordered: 1 }
  const sized = {
    ...item,
    row_total: 1600,
    quantity: 2,
    product_options: { attributes_info: [{ child_product_id: 3 }] },
  }
  // The second item has no child product, so its id is `product_id` 2. Lacking `row_total` and
  // `quantity`, it is told with `price` 900 and `qty_ordered` 1.
  const items = [sized, { ...item, product_options: { attributes_info: [{}] } }]
  expect(describeRrocketPurchase({ ...order, items }, 5)).toMatchObject({
    transaction: '10',
    city: 5,
    items: [
      { id: 3, price: 1600, qnt: 2 },
      { id: 2, price: 900, qnt: 1 },
    ],
  })
})

test('a placed order is told with the customer’s e-mail and what each thing costs', async () => {
  const app = await openCheckout('zhenskaya-odezhda/platya')
  const { store, checkout } = app
  await chooseCourier(app)
  await choosePayment(app, 'cashondelivery')
  // Taken before the order is placed, so that the expected price doesn't depend on what becomes of
  // the cart.
  const [line] = checkout.chosenCart!.items!
  await store.dispatch('vl-checkout/placeOrder')
  expect(describeRrocketPurchase(checkout.createdOrder as ReportedOrder, 1)).toMatchObject({
    email: store.state.user.current!.email,
    items: [{ id: expect.any(Number), price: line!.row_total_with_discount, qnt: 1 }],
  })
})
