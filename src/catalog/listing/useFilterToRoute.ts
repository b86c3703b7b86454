/*
 * Carries a filter change from the event bus to the router. A `filter-changed-category` event runs
 * the caller's callback, then the path and query are built from the filters in the store and
 * compared with the listing's present address. Only a difference leads to a push. The caller can
 * also start that second step directly, through the returned function.
 */
import { type LocationQuery, useRouter } from 'vue-router'
import { $bus } from '@/core/application'
import type { FilterChange } from '@/core/bus'
import { isEqual } from '@/core/isEqual'
import { useStore } from '@/data/store'
import { whileShown } from '@/ui/whileShown'
import { getListingAddress, useWholeListing } from './listingNavigation'

interface FilterToRouteOptions {
  /** The listing's address without filters, with this path behind it. */
  generateFullPathWithSeoFilters: (filterPath: string) => string
  /** Runs first when filters are applied. */
  onFilterChanged?: () => void
}

const without = (query: LocationQuery, ...keys: string[]) =>
  Object.fromEntries(Object.entries(query).filter(([key]) => !keys.includes(key)))
/**
 * Unlike `without`, this also drops keys whose value is empty.
 */
const only = (query: LocationQuery, ...keys: string[]) =>
  Object.fromEntries(Object.entries(query).filter(([key, value]) => keys.includes(key) && value))

/** Applied filters go into the address, from which the page prepares its listing. */
export function useFilterToRoute({ generateFullPathWithSeoFilters, onFilterChanged }: FilterToRouteOptions) {
  const store = useStore()
  const router = useRouter()

  async function applyGeneratedFiltersPathToRoute({ isReplaced, areCountsKnown = false }: FilterChange = {}) {
    const { CategoryPathBuilder } = await import('./CategoryPathBuilder')
    const { filterPath, filterQuery } = new CategoryPathBuilder({ store }).generateSplitFilterPathAndQuery()
    const path = generateFullPathWithSeoFilters(filterPath)
    const address = getListingAddress(generateFullPathWithSeoFilters(''))
    // These keys are no filters and would spoil the comparison: `?p=3&sort_type=price` without
    // filters has to equal an empty `filterQuery`, so that nothing is pushed.
    const filters = without(address.query, 'p', 'sort_type', 'sort_dir', 'q')
    if (path === address.path && isEqual(filters, filterQuery)) return
    await store.dispatch('category/updLastShowedCatalogFullPath', '')
    // Has to be set before the push: the navigation starts `prepareListing`, whose draft takes
    // this flag over and which then resets it in the store.
    await store.dispatch('category/updStatusSkipInitDynamicFiltersData', areCountsKnown)
    // `p` is not carried over: from `?q=coat&p=3`, a filter `color=5` gives `?color=5&q=coat`.
    const query = { ...filterQuery, ...only(address.query, 'q', 'cat', 'sort_type', 'sort_dir') }
    await router.push({ path, query, replace: isReplaced })
  }

  async function handleFilterChange(change?: FilterChange) {
    onFilterChanged?.()
    await applyGeneratedFiltersPathToRoute(change)
  }
  useWholeListing()
  whileShown(() => {
    $bus.$on('filter-changed-category', handleFilterChange)
    return () => $bus.$off('filter-changed-category', handleFilterChange)
  })

  return { applyGeneratedFiltersPathToRoute }
}
