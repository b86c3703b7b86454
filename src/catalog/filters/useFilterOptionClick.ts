import { computed } from 'vue'
import { sendGtmEvent } from '@/analytics/trackers'
import type { AvailableFilters, FilterOption } from '@/data/records/category'
import { useStore } from '@/data/store'
import { hasOption, toggleOption, toOptionMapping } from './optionChoice'

/** Ticks options of the one attribute that `filter` holds. They aren't applied by that. */
export function useFilterOptionClick(filter: () => AvailableFilters) {
  const { state, dispatch } = useStore()

  const attributeCode = computed(() => Object.keys(filter())[0] ?? '')
  const selected = computed(() => toOptionMapping(state.category.filters.selected))
  const isSelectedOption = (option: FilterOption) => hasOption(selected.value, attributeCode.value, option.value)

  async function onClickOption(option: FilterOption) {
    const { entry, isAdded } = toggleOption(state.category.filters.selected, attributeCode.value, option)
    sendGtmEvent({ event: isAdded ? 'useFilters' : 'deleteSingleFilter', label: option.label })
    await dispatch('category/updateSelectedFilter', entry)
  }

  return { attributeCode, isSelectedOption, onClickOption }
}
