/*
 * Turns the counts found for a listing into filters with labels. The counts come first, because
 * they tell which attributes' definitions are needed; `toFilters` then joins the two, and the
 * result goes into the store.
 */
import { failureText } from '@/core/failureText'
import type { Attribute, AvailableFilters, FilterAggregations, FilterOption } from '@/data/records/category'
import type { Store } from '@/data/store'
import { findOption } from './findOption'

interface FiltersQuery {
  store: Store
  /** Codes of the attributes to filter by. */
  filterValues: string[]
  categoryIds?: number[]
  searchText?: string
  virtualRuleQuery?: string
  isHideOutOfStock?: boolean
}

/** Loads what the listing can be filtered by. Gives true once that is known. */
export async function initAvailableFilters({ store, categoryIds = [], ...query }: FiltersQuery) {
  try {
    const found = await store.dispatch('category/fetchCategoryFiltersAggregations', { categoryIds, ...query })
    // Nothing is written here, so the store keeps the filters it has.
    if (!found) return false
    // Attributes without a single option found are dropped. The price is a range and not a list,
    // so it has no length to test.
    const codes = Object.keys(found).filter(code => code === 'price' || (found[code] as unknown[]).length)
    // This has to finish before the getter is read below: without definitions, options have no
    // labels and are left out.
    await store.dispatch('attribute/fetchAttributeList', { filterValues: codes })
    await store.dispatch('attribute/initAttributesPriorityByFilterNameMapping')
    const filters = toFilters(found, codes, store.getters['attribute/attributeListByCode'])
    await store.dispatch('category/updateAvailableFilters', filters)
    return true
  } catch (failure) {
    const message = `Ошибка при инициализации доступных фильтров. Ошибка: ${failureText(failure)}`
    throw new Error(message, { cause: failure })
  }
}

function toFilters(found: FilterAggregations, codes: string[], attributes: Record<string, Attribute>) {
  const filters: AvailableFilters = {}
  for (const code of codes) {
    const buckets = found[code]!
    // The price's minimum and maximum become a list of one range.
    if (!Array.isArray(buckets)) {
      filters[code] = [{ from: buckets.min, to: buckets.max }]
      continue
    }
    filters[code] = buckets
      .flatMap(({ key, doc_count }): FilterOption[] => {
        const { label, seo, swatch_image } = findOption(attributes[code], key, 'value') ?? {}
        // An option without a label can't be shown, so it is dropped with its count.
        return label ? [{ count: doc_count, value: key, label, seo, ...(swatch_image && { swatch_image }) }] : []
      })
      .sort((a, b) => (a.label < b.label ? -1 : a.label > b.label ? 1 : 0))
  }
  return filters
}
