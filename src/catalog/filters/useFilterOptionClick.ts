/*
 * Turns a click on an option into a tick in the store and an analytics event. `toggle` says
 * whether the option was added, and that picks the event's name.
 */
import { computed } from 'vue'
import { sendGtmEvent } from '@/analytics/trackers'
import type { AvailableFilters, FilterOption } from '@/data/records/category'
import { useSelectedFilters } from './useSelectedFilters'

/** Ticks options of the one attribute in `filter`, without applying them. */
export function useFilterOptionClick(filter: () => AvailableFilters) {
  const { isTicked, toggle } = useSelectedFilters()

  // Only the first key counts; an empty `filter` gives an empty code.
  const attributeCode = computed(() => Object.keys(filter())[0] ?? '')
  const isSelectedOption = (option: FilterOption) => isTicked(attributeCode.value, option)

  function onClickOption(option: FilterOption) {
    const isAdded = toggle(attributeCode.value, option)
    sendGtmEvent({ event: isAdded ? 'useFilters' : 'deleteSingleFilter', label: option.label })
  }

  return { attributeCode, isSelectedOption, onClickOption }
}
