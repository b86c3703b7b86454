import type { RouteLocationNormalized } from 'vue-router'
import type { Store } from '@/data/store'
import { generateFiltersFromRoute } from './generateFiltersFromRoute'

interface FilteredAddress {
  store: Store
  route: RouteLocationNormalized
  /** The path's segments behind the category. */
  pathCollection: string[]
  attributesByFilterName: Record<string, string>
}

/** The listing gets the filters that its address names. */
export async function applyChosenFiltersFromRoute({ store, route, ...names }: FilteredAddress) {
  const attributeListByCode = store.getters['attribute/attributeListByCode']
  const choice = generateFiltersFromRoute({ ...names, query: route.query, attributeListByCode })
  await store.dispatch('category/applyChosenFilters', choice)
}
