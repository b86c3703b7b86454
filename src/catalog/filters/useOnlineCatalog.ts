/*
 * Derives from the store the sorted filters, a lookup of the applied options, and the online
 * option, which is picked out of the source filter. All three are computed, so they follow the
 * store.
 */
import { computed } from 'vue'
import type { FilterOption } from '@/data/records/category'
import { useStore } from '@/data/store'
import { SOURCE_CODE_ATTRIBUTE, WAREHOUSE_SOURCE_VALUE } from '../listing/filterAttributes'
import { toOptionMapping } from './optionChoice'

/** The listing's filters, and the option "only what the shop sells online", if there is any such product. */
export function useOnlineCatalog() {
  const { state, getters } = useStore()

  const sortedFilterList = computed(() => getters['category/getSortedFiltersByChosenFilterOptionsList'])
  const mappingChosenFiltersWithOptions = computed(() => toOptionMapping(state.category.filters.chosen))
  const onlineCatalog = computed(() => {
    const sources = sortedFilterList.value.find(({ attributeCode }) => attributeCode === SOURCE_CODE_ATTRIBUTE)
    const options = (sources?.attributes ?? []) as FilterOption[]
    const option = options.find(({ value }) => value === WAREHOUSE_SOURCE_VALUE)
    // Undefined if the source filter or its warehouse option is absent. Otherwise `filter` carries
    // all sources, keyed by their one attribute.
    return option && { option, filter: { [SOURCE_CODE_ATTRIBUTE]: options } }
  })

  return { sortedFilterList, mappingChosenFiltersWithOptions, onlineCatalog }
}
