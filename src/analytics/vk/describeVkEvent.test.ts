/*
 * Checks how prices and sums are worked out for a category and for a product with sizes.
 */
import { expect, test } from 'vitest'
import { describeVkEvent } from './describeVkEvent'

const product = { id: 1, product_idfmc: '100', regular_price: 300, special_price: 200, category_id: 9 }

test('a category is told with its products and their sum', () => {
  // The prices are 200, 100 and, as null means no special price, the regular 300: together 600.
  const productList = [product, { ...product, special_price: 100 }, { ...product, special_price: null }]
  expect(describeVkEvent({ event: 'categoryView', content: { id: 9, productList } })).toMatchObject({
    event: 'view_category',
    content: { category_ids: 9, total_price: 600, products: [{ price: 200, old_price: 300 }, {}, {}] },
  })
})

test('a product is told with its sizes, at its own price', () => {
  const sizes = [{ id: 11 }, { id: 12 }]
  // The sizes have no prices of their own, so both take the product's 200. The total stays 200
  // instead of 400.
  const content = { product: { ...product, configurable_children: sizes } }
  expect(describeVkEvent({ event: 'productView', content })).toEqual({
    event: 'view_product',
    content: {
      currency_code: 'RUB',
      category_ids: 9,
      total_price: 200,
      products: sizes.map(({ id }) => ({ id, group_id: '100', price: 200, old_price: 300 })),
    },
  })
})
