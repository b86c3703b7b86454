import { toRaw } from 'vue'
import { isEqual } from '@/core/isEqual'
import { newestOnly } from '@/core/newestOnly'
import { copyChoice } from '@/data/modules/category/copyChoice'
import type { DynamicFiltersData, FilterChoice } from '@/data/records/category'
import { useStore } from '@/data/store'
import { getListingRequest } from '../listing/getListingRequest'

const question = 'counts of the ticked filters'
/** The choice that each set of counts belongs to. */
const countedChoices = new WeakMap<DynamicFiltersData['filtersAggregationsMapping'], FilterChoice>()

/** Counts the products of each option anew, a moment after the last tick. */
export function useFilterDataRefresh(filterValues: () => string[]) {
  const store = useStore()
  const { state, dispatch } = store

  async function refreshFiltersData() {
    const isNewest = newestOnly(state, question)
    await new Promise(resolve => setTimeout(resolve, 250))
    if (!isNewest()) return
    const filters = copyChoice(state.category.filters.selected)
    const { isHideOutOfStock } = getListingRequest(store)
    const request = { filterValues: filterValues(), filters, isHideOutOfStock }
    const counts = await dispatch('category/fetchDynamicFiltersDataByFilters', request)
    if (!isNewest()) return
    const hasCome = Object.keys(counts.filtersAggregationsMapping).length > 0
    if (hasCome) countedChoices.set(counts.filtersAggregationsMapping, filters)
    await dispatch('category/updDynamicFiltersDataBySelectedFilters', counts)
  }

  /** From now on, answers that are still under way are ignored. */
  const stopRefresh = () => void newestOnly(state, question)

  /** Whether the store's numbers belong to exactly what is ticked. */
  function areCountsCurrent() {
    const { selected, dynamicFiltersDataBySelected } = state.category.filters
    const counted = countedChoices.get(toRaw(dynamicFiltersDataBySelected.filtersAggregationsMapping))
    return !!counted && isEqual(counted, selected)
  }

  return { refreshFiltersData, stopRefresh, areCountsCurrent }
}
