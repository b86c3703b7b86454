import type { DynamicFiltersData, FilterAggregations, PriceRange } from '../records/category'
import { listWith } from './listOf'
import { mapWith } from './mapWith'
import { numberIfAny, numberOf } from './numberOf'
import { type Sent, settler } from './settler'
import { textOf } from './textOf'

const settleRange = settler<PriceRange>({ min: numberOf, max: numberOf })
const settleBuckets = listWith(settler<{ key: string; doc_count: number }>({ key: textOf, doc_count: numberOf }))
const settleCounts = mapWith(numberOf)

/** By attribute code; where nothing has a price, there is no range of prices. */
function byCode<Found>(sent: object | null | undefined, settle: (found: never) => Found) {
  const { price, ...found } = (sent ?? {}) as Record<string, Sent<PriceRange>>
  return {
    ...mapWith(settle)(found),
    ...(numberIfAny(price?.max) !== undefined && { price: settleRange(price) }),
  }
}

/** What a listing can be filtered by. */
export const settleAggregations = (sent: object) => byCode(sent, settleBuckets) as FilterAggregations

/** How many products each option has with the chosen filters. */
export const settleDynamicFilters = settler<DynamicFiltersData>({
  filtersAggregationsMapping: sent => byCode(sent, settleCounts),
  total: numberOf,
})
