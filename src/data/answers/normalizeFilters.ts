import type { DynamicFiltersData, FilterAggregations, PriceRange } from '../records/category'
import { listWith } from './listOf'
import { mapWith } from './mapWith'
import { normalizer, type Sent } from './normalizer'
import { numberIfAny, numberOf } from './numberOf'
import { textOf } from './textOf'

const normalizeRange = normalizer<PriceRange>({ min: numberOf, max: numberOf })
const normalizeBuckets = listWith(normalizer<{ key: string; doc_count: number }>({ key: textOf, doc_count: numberOf }))
const normalizeCounts = mapWith(numberOf)

/** By attribute code; where nothing has a price, there is no range of prices. */
function byCode<Found>(sent: object | null | undefined, normalize: (found: never) => Found) {
  const { price, ...found } = (sent ?? {}) as Record<string, Sent<PriceRange>>
  return {
    ...mapWith(normalize)(found),
    ...(numberIfAny(price?.max) !== undefined && { price: normalizeRange(price) }),
  }
}

/** What a listing can be filtered by. */
export const normalizeAggregations = (sent: object) => byCode(sent, normalizeBuckets) as FilterAggregations

/** How many products each option has with the chosen filters. */
export const normalizeDynamicFilters = normalizer<DynamicFiltersData>({
  filtersAggregationsMapping: sent => byCode(sent, normalizeCounts),
  total: numberOf,
})
