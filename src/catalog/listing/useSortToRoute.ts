/*
 * Carries a chosen sort from the event bus to the router. A `sort-changed-category` event runs the
 * caller's callback, then the sort replaces the one in the listing's address. The store is brought
 * up to date before the push, because the navigation prepares the next listing from it.
 */
import { useRouter } from 'vue-router'
import { $bus } from '@/core/application'
import type { SortChoice } from '@/data/records/category'
import { useStore } from '@/data/store'
import { whileShown } from '@/ui/whileShown'
import { getListingAddress } from './listingNavigation'

/** A chosen sort goes into the address. `onSortChanged` runs first. */
export function useSortToRoute({ onSortChanged }: { onSortChanged?: (sort: SortChoice) => void } = {}) {
  const { state, dispatch } = useStore()
  const router = useRouter()

  async function applyGeneratedSortPathToRoute({ type, direction }: SortChoice) {
    const { path, query, fullPath } = getListingAddress()
    const { sort_type, sort_dir, ...others } = query
    // The old sort is taken out first, so an empty choice removes it:
    // `?q=coat&sort_type=price&sort_dir=asc` becomes `?q=coat`.
    const target = {
      path,
      query: { ...others, ...(type && { sort_type: type }), ...(direction && { sort_dir: direction }) },
    }
    // Resolving gives both addresses the same form; choosing the present sort again changes
    // nothing.
    if (router.resolve(target).fullPath === fullPath) return
    // A new sort changes no counts: the listing keeps them if they have come.
    const { isLoaded, lastShowedCatalogFullPath } = state.category
    // Counts can be kept only if the loaded listing is the one at this address.
    if (isLoaded && lastShowedCatalogFullPath === fullPath) {
      await dispatch('category/updStatusSkipInitDynamicFiltersData', true)
    }
    await dispatch('category/updCurrentSort', { type, direction })
    await dispatch('category/updLastShowedCatalogFullPath', '')
    await router.push(target)
  }

  async function handleSortChange(sort: SortChoice) {
    onSortChanged?.(sort)
    await applyGeneratedSortPathToRoute(sort)
  }
  whileShown(() => {
    $bus.$on('sort-changed-category', handleSortChange)
    return () => $bus.$off('sort-changed-category', handleSortChange)
  })

  return { applyGeneratedSortPathToRoute }
}
