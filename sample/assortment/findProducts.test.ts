/*
 * Checks findProducts against the sample assortment for city 1, then the pictures that its
 * products refer to. Each listing question comes with a predicate that tells which products fit;
 * those for stock go through productInCity, so the listing and the customer's record have to
 * agree.
 */
import { expect, test } from 'vitest'
import { drawProduct } from '../pictures/drawProduct'
import { optionValue } from './attributes'
import { actualPrice, findProducts, type ProductQuestion, productInCity } from './findProducts'
import { getProducts, type StockedProduct } from './products'

const value = (code: string, label: string) => [optionValue(code, label)]
const filter = (attribute_code: string, label: string) => ({
  attribute_code,
  label: [label],
  value: value(attribute_code, label),
})
/**
 * The last category is the product's own; those above it come before.
 */
const slug = ({ categories }: StockedProduct) => categories.at(-1)!.slug

test.for<[string, ProductQuestion, (product: StockedProduct) => unknown]>([
  [
    'a category with those below it',
    { categoryIds: ['110'] },
    product => slug(product).startsWith('zhenskaya-odezhda/platya'),
  ],
  ['a category by rule', { categoryIds: [171] }, ({ record }) => actualPrice(record) < record.regular_price!],
  [
    'colour and price',
    {
      filters: {
        color_swatches: filter('color_swatches', 'Чёрный'),
        price: { attribute_code: 'price', from: '5000', to: '9000' },
      },
    },
    ({ record }) =>
      record.option_text_color_swatches === 'Чёрный' && actualPrice(record) >= 5000 && actualPrice(record) <= 9000,
  ],
  [
    'a size that can be had',
    { filters: { product_size: filter('product_size', '46') } },
    product =>
      productInCity(product, 1).configurable_children?.find(size => size.product_size_simple === '46')?.stock
        ?.is_in_stock,
  ],
  ['what is in stock', { isHideOutOfStock: true }, product => productInCity(product, 1).stock?.is_in_stock],
  ['words with other endings', { searchText: 'чёрные пальто' }, ({ record }) => /пальто.*/i.test(record.name)],
])('a listing holds %s, and all of it', ([, question, fits]) => {
  const found = findProducts(question, 1)
  expect(found.length).toBeGreaterThan(0)
  expect(found.every(fits)).toBe(true)
  // Equal counts show that nothing fitting was left out. A text search also looks at brand,
  // colour, codes and category names, which the predicate for the name does not, so its count may
  // differ.
  if (!question.searchText) expect(found).toHaveLength(getProducts().filter(fits).length)
})

test('sorting follows what the customer sees', () => {
  const prices = findProducts({ sort: 'price_rule' }, 1).map(({ record }) => actualPrice(record))
  expect(prices).toEqual(prices.toSorted((a, b) => a - b))
  const ratings = findProducts({ sort: 'rating:desc' }, 1).map(({ record }) => record.rating_summary!)
  expect(ratings).toEqual(ratings.toSorted((a, b) => b - a))
  const last = getProducts().at(-1)!
  // toBe compares identity: the listing has to hand out the assortment's own objects, not copies.
  expect(findProducts({ priorityProducts: [last.record.product_idfmc] }, 1)[0]).toBe(last)
})

test('every product has its pictures', () => {
  const pictures = getProducts().flatMap(({ record }) => record.media_gallery!.map(({ image }) => image))
  // Comparing the failing paths with an empty list makes a failure show which pictures cannot be
  // drawn.
  expect(pictures.filter(path => !drawProduct(path, 300, 450))).toEqual([])
})
