import { computed } from 'vue'
import type { FilterOption } from '@/data/records/category'
import { useStore } from '@/data/store'
import { hasOption, toggleOption, toOptionMapping } from './optionChoice'

/** What is ticked and not yet applied. Ticks are committed directly, so that a quick next one builds on them. */
export function useSelectedFilters() {
  const { state, commit } = useStore()
  const selected = computed(() => state.category.filters.selected)
  const ticked = computed(() => toOptionMapping(selected.value))

  return {
    selected,
    isTicked: (code: string, { value }: FilterOption) => hasOption(ticked.value, code, value),
    /** Says whether the option is ticked now. */
    toggle(code: string, option: FilterOption) {
      const { entry, isAdded } = toggleOption(selected.value, code, option)
      commit('category/CATEGORY_UPDATE_SELECTED_SINGLE_FILTERS', entry)
      return isAdded
    },
    setPrice: (range: { from: number; to: number }) =>
      commit('category/CATEGORY_UPDATE_SELECTED_SINGLE_FILTERS', { attribute_code: 'price', ...range }),
    remove: (code: string) => commit('category/CATEGORY_DELETE_SELECTED_FILTER', code),
    /** Back to what is applied. */
    restore: () => commit('category/CATEGORY_APPLY_ACTIVE_FILTERS_SELECTED', state.category.filters.chosen),
  }
}
