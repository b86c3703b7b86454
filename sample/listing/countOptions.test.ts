/*
 * Compares the counts beside filter options with real searches: what `countOptions` promises for
 * an option has to be what `findProducts` finds once it is chosen.
 */
import { expect, test } from 'vitest'
import { optionValue } from '../assortment/attributes'
import { findProducts, type ProductQuestion } from '../assortment/findProducts'
import { getProducts } from '../assortment/products'
import { countOptions } from './countOptions'

const filter = (attribute_code: string, ...value: string[]) => ({ attribute_code, label: [], value })

test('a count is the number of products that one then gets', () => {
  const filters = {
    color_swatches: filter('color_swatches', optionValue('color_swatches', 'Чёрный')),
    product_size: filter('product_size', optionValue('product_size', '46')),
    price: { attribute_code: 'price' as const, from: 3000, to: '9000' },
  }
  const question: ProductQuestion = { categoryIds: [101], isHideOutOfStock: true }
  const codes = ['color_swatches', 'product_size', 'price', 'source_code', 'pexo_category']
  const city = 3
  const { filtersAggregationsMapping, total } = countOptions({ ...question, filters }, codes, city, getProducts())
  // The price has a range instead of counts by value, so it is checked apart.
  const { price, ...counts } = filtersAggregationsMapping
  expect(total).toBe(findProducts({ ...question, filters }, city).length)

  const options = Object.entries(counts).flatMap(([code, values]) =>
    Object.entries(values!).map(([value, count]) => ({ code, value, count })),
  )
  // Without this, an empty answer would pass, since the loop would have nothing to check.
  expect(options.length).toBeGreaterThan(20)
  for (const { code, value, count } of options) {
    // Replaces the filter of the same code and keeps the others: colours are counted within size
    // 46 and the price range, but not within black.
    const chosen = { ...filters, [code]: filter(code, value) }
    expect(findProducts({ ...question, filters: chosen }, city), `${code} ${value}`).toHaveLength(count)
  }
  // The range isn't cut by the price filter itself, which ends at 9000.
  expect(price!.max).toBeGreaterThan(9000)
})
