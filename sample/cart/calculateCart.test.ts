/*
 * Checks the cart's arithmetic on products of the real assortment: discounts, stock and the limits
 * of an order. Each test goes through `calculate`, which builds a cart from short tuples and
 * brings its own `findSize`, so no shop and no sales are needed. The products are picked by their
 * prices when the module loads, so the assortment has to contain one of each kind.
 */
import { expect, test } from 'vitest'
import { actualPrice } from '../assortment/findProducts'
import { getProducts, type StockedProduct } from '../assortment/products'
import { calculateCart } from './calculateCart'

const products = getProducts().filter(({ sizes }) => sizes[0].inWarehouse > 3)
const reducedTwice = products.find(({ record }) => record.special_price && record.price_rule! < record.special_price)!
const plain = products.find(({ record }) => record.price_rule === record.regular_price)!

/** A cart with the first size of each product. `left` pieces of it are in stock. */
const calculate = (...lines: [product: StockedProduct, qty: number, left?: number][]) =>
  calculateCart(
    { id: 1, token: '1', lines: lines.map(([, qty], index) => ({ id: index + 10, productId: index, qty })) },
    {
      // `productId` is the index of the tuple, which leads back to its product and stock. With
      // `??` a `left` of 0 still means sold out; only a missing one becomes 99.
      findSize(index) {
        const [product, , left] = lines[index]
        return { product, size: { ...product.sizes[0], inWarehouse: left ?? 99 } }
      },
      now: Date.now(),
    },
  )

test('discounts lead from the old price to that of the product’s page', () => {
  const { record } = reducedTwice
  const { items, totals } = calculate([reducedTwice, 2], [plain, 1])
  const [line] = items
  expect(line.row_total_with_discount).toBe(2 * actualPrice(record))
  expect(line.discount_info).toHaveLength(2)
  const saved = line.discount_info.reduce((sum, { amount }) => sum + amount, 0)
  expect(line.row_total_original - saved).toBe(line.row_total_with_discount)
  expect(totals?.total_segments.map(({ value }) => value)).toEqual([
    2 * record.regular_price! + plain.record.regular_price!,
    -saved,
    2 * actualPrice(record) + plain.record.regular_price!,
  ])
})

test('what sold out stays in the cart and out of the sum', () => {
  const { items, items_qty, totals } = calculate([plain, 3, 2], [reducedTwice, 1, 0])
  expect(items).toMatchObject([
    { qty: 2, error: '', warning: expect.stringContaining('2') },
    { qty: 1, error: expect.any(String), available_stocks: [] },
  ])
  // The first line is cut from 3 pieces to the 2 in stock. The sold-out one still counts with its
  // 1 piece, which makes 3, but adds no money.
  expect(items_qty).toBe(3)
  expect(totals?.total_segments.at(-1)?.value).toBe(2 * plain.record.regular_price!)
})

test.for([
  ['enough', 1, 99, 3001, true],
  ['exactly the least sum', 1, 99, 3000, false],
  ['too many pieces', 21, 99, 3001, false],
  ['nothing in stock', 1, 0, 3001, false],
] as const)('%s: may it be ordered?', ([, qty, left, regular_price, isAllowed]) => {
  // Both prices change together, because equal prices are what marks `plain` as not reduced.
  const product = { ...plain, record: { ...plain.record, regular_price, price_rule: regular_price } }
  expect(calculate([product, qty, left]).can_process_to_checkout).toBe(isAllowed)
})
