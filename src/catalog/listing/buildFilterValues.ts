import type { CategoryData } from '@/data/records/category'
import type { Store } from '@/data/store'

interface FilterValuesQuery {
  store: Store
  category?: CategoryData | null
  extraFilters?: string[]
}

/** Codes of the attributes that a listing can be filtered by: everywhere, in this category, on this kind of page. */
export const buildFilterValues = ({ store, category, extraFilters = [] }: FilterValuesQuery) => [
  ...new Set([...store.state.config.products.defaultFilters, ...(category?.search_filters ?? []), ...extraFilters]),
]
