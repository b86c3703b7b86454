/*
 * Checks the texts and price rows made from the terms of delivery, using the storefront's
 * conventions: prices are strings, "-1" means that this way isn't offered, and "0" means free.
 */
import { expect, test } from 'vitest'
import type { DeliveryPriceRow } from '@/data/records/delivery'
import { deliveryPrice, deliveryPrices, deliveryTime, paymentText, priceRangeHeader } from './deliveryTerms'

const row = (payment_type: DeliveryPriceRow['payment_type'], delivery_price: string, from = 0, to?: number) => ({
  payment_type,
  delivery_price,
  cart_total_amount_from: from,
  cart_total_amount_to: to,
})

// A longest time of 0 means that nothing is known. When both ends are equal, or the shortest is 0,
// only the upper one is named.
test.for([
  [0, 0, 'Нет точных данных'],
  [0, 1, 'до 1 дня'],
  [2, 2, 'до 2 дней'],
  [2, 5, 'от 2 до 5 дней'],
] as const)('%i to %i days: %s', ([min_delivery_date, max_delivery_date, text]) => {
  expect(deliveryTime({ min_delivery_date, max_delivery_date })).toBe(text)
})

test.for([
  [[], 'Нет данных'],
  [['-1', '0'], 'Оплата при получении'],
  [['199', '-1'], 'Предоплата'],
  [['199', '199'], 'Оплата при получении и предоплата'],
  [['-1', '-1'], ''],
] as const)('prices online and on receipt %j: "%s"', ([[online, onReceipt], text]) => {
  // The empty pair stands for a place without any rows, which differs from two rows that both
  // refuse.
  const rows = online ? [row('prepayment', online), row('payment_on_delivery', onReceipt)] : []
  expect(paymentText(rows)).toBe(text)
})

test('a sum has a row when it has both prices', () => {
  const rows = [
    row('payment_on_delivery', '-1', 0, 2999),
    row('payment_on_delivery', '0', 30_000),
    row('prepayment', '199', 0, 2999),
  ]
  // The sums from 30000 have a price on receipt but none online, so their row is left out. The
  // other two rows share the range from 0 to 2999 and become one.
  expect(
    deliveryPrices(rows).map(band => [
      priceRangeHeader(band.cart_total_amount_from, band.cart_total_amount_to),
      deliveryPrice(band.prepayment),
      deliveryPrice(band.delivery_price),
    ]),
  ).toEqual([['от 0 до 2999 руб.', '199 руб.', 'Нет доставки']])
  expect(priceRangeHeader(30_000, null)).toBe('от 30000 руб.')
})
