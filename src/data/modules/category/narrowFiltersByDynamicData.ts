/*
 * Reduces the filters of a listing to what still matches, by putting the counts for the current
 * choice beside the options on offer. The result is a new object, except when the choice or the
 * counts are empty: then `available` itself comes back.
 */
import { ownValue } from '@/core/ownValue'
import type {
  AvailableFilters,
  DynamicFiltersData,
  FilterChoice,
  FilterOption,
  PriceRange,
} from '../../records/category'

/** The filters that are left with a choice: options without products go, unless they are ticked. */
export function narrowFiltersByDynamicData(
  available: AvailableFilters,
  choice: FilterChoice,
  { filtersAggregationsMapping: counts }: DynamicFiltersData,
): AvailableFilters {
  if (!Object.keys(choice).length || !Object.keys(counts).length) return available

  const narrowed: AvailableFilters = {}
  for (const [code, offered] of Object.entries(available)) {
    const entry = ownValue(choice, code)
    if (code === 'price') {
      // A range needs two different ends, so 200 to 200 drops the price filter. Without a range,
      // the offered one stays only while a price is chosen.
      const range = counts.price
      if (range ? range.min !== range.max : entry)
        narrowed.price = range ? [{ from: range.min, to: range.max }] : offered
      continue
    }
    const ticked = entry && 'value' in entry ? entry.value : []
    const countOf = (ownValue(counts, code) ?? {}) as Exclude<(typeof counts)[string], PriceRange | undefined>
    // An option that the counts do not mention gets 0. The spread makes copies, so `available`
    // keeps its own counts.
    const options = (offered as FilterOption[])
      .map(option => ({ ...option, count: ownValue(countOf, option.value) || 0 }))
      .filter(({ count, value }) => count || ticked.includes(value))
    if (options.length) narrowed[code] = options
  }
  return narrowed
}
