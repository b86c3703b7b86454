/*
 * Joins the sort orders on offer with the sort held in the store, and runs the popup that lists
 * them. Choosing an item changes no sort here: it closes the popup and emits an event, and the
 * current values follow once the store's sort changes.
 */
import { computed, ref, watch } from 'vue'
import { $bus } from '@/core/application'
import { useStore } from '@/data/store'
import {
  defaultSortItem,
  getSortItems,
  getSortKey,
  getSortLabel,
  isSameSort,
  type SortItem,
  searchSortCodes,
} from './sortItems'

/** The sort orders that a listing offers. The page puts the chosen one into its address. */
export function useSortList(isDefaultAvailableSort: () => boolean) {
  const { state, getters } = useStore()

  const isOpenSortPopup = ref(false)
  /** The list is drawn from its first opening on. */
  const wasOpened = ref(false)
  const availableSortList = computed(() =>
    isDefaultAvailableSort() ? searchSortCodes : getters['category/getAvailableSortListByCurrentCategory'],
  )
  const sortList = computed(() => getSortItems(availableSortList.value))
  const isActiveSort = (item: SortItem) => isSameSort(item, getters['category/getCurrentSort'])
  // A sort that isn't on offer falls back to the default item, yet `currentSortLabel` still names
  // it: price_rule:asc in a search reads "Цена по возрастанию".
  const currentSort = computed(() => sortList.value.find(isActiveSort) ?? defaultSortItem)
  const currentSortKey = computed(() => getSortKey(getters['category/getCurrentSort']))
  const currentSortLabel = computed(() => getSortLabel(getters['category/getCurrentSort']))

  function toggleSortPopup(isOpen: boolean) {
    isOpenSortPopup.value = isOpen
    // Turns true once and stays so, because closing passes false and `||=` keeps the earlier
    // value.
    wasOpened.value ||= isOpen
  }
  watch(
    () => state.route.path,
    () => toggleSortPopup(false),
  )
  function changeCurrentSort({ type, direction }: SortItem) {
    toggleSortPopup(false)
    $bus.$emit('sort-changed-category', { type, direction })
  }

  return {
    isOpenSortPopup,
    wasOpened,
    availableSortList,
    sortList,
    currentSort,
    currentSortKey,
    currentSortLabel,
    isActiveSort,
    toggleSortPopup,
    changeCurrentSort,
  }
}
