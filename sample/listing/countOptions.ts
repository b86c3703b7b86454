import type { DynamicFiltersData } from '@/data/records/category'
import { actualPrice, findProducts, fitsFilter, type ProductQuestion, valuesOf } from '../assortment/findProducts'
import type { StockedProduct } from '../assortment/products'

/**
 * How many products a listing has, and how many it would have with one more option. An option's number ignores the
 * other options of its own filter: otherwise nobody could choose a second colour.
 */
export function countOptions(
  { filters = {}, ...question }: ProductQuestion,
  codes: string[],
  cityId: number,
  products: StockedProduct[],
): DynamicFiltersData {
  const counts: Record<string, Record<string, number>> = Object.fromEntries(codes.map(code => [code, {}]))
  const prices: number[] = []
  let total = 0
  for (const product of findProducts(question, cityId, products)) {
    const failed = Object.values(filters).filter(filter => !fitsFilter(product, filter, cityId))
    if (!failed.length) total++
    if (failed.length > 1) continue
    for (const code of failed.length ? [failed[0].attribute_code] : codes) {
      if (code === 'price') prices.push(actualPrice(product.record))
      else if (codes.includes(code)) {
        for (const value of valuesOf(product, code, cityId)) counts[code][value] = (counts[code][value] ?? 0) + 1
      }
    }
  }
  const price = { min: Math.min(...prices), max: Math.max(...prices) }
  return {
    filtersAggregationsMapping: { ...counts, ...(codes.includes('price') && prices.length && { price }) },
    total,
  }
}
