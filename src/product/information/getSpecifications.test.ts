/*
 * Checks which rows a product's characteristics give, in what order, and what stands in when an
 * option has no label.
 */
import { expect, test } from 'vitest'
import type { Attribute } from '@/data/records/category'
import type { Product } from '@/data/records/product'
import { getSpecifications } from './getSpecifications'

const attribute = (default_frontend_label: string, ...options: [string, string][]) =>
  ({ default_frontend_label, options: options.map(([value, label]) => ({ value, label })) }) as Attribute
const attributes = {
  style: attribute('Стиль', ['7', 'Городской'], ['8', '']),
  season: attribute('Сезон', ['3', 'Лето']),
  lining: attribute(''),
  pexo_s131: attribute('Ткань', ['1', 'Лён']),
}

// The first case names the fabric last but expects it first: the list of codes sets the order. In
// the second, option 8 has an empty label, so the raw value shows. In the third, 0 and '' count as
// unknown, `lining` has no name and `pattern` no attribute.
test.for<[Partial<Product>, string[]]>([
  [{ style: 7, season: '3', pexo_s131: 1 }, ['Ткань: Лён', 'Стиль: Городской', 'Сезон: Лето']],
  [{ style: 8, season: 'круглый год' }, ['Стиль: 8', 'Сезон: круглый год']],
  [{ style: 0, season: '', lining: 5, pattern: 5 }, []],
])('%o: %o', ([product, rows]) => {
  const found = getSpecifications(product as Product, attributes)
  expect(found.map(({ attributeFrontendLabel, optionLabel }) => `${attributeFrontendLabel}: ${optionLabel}`)).toEqual(
    rows,
  )
})
