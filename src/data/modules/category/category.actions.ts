/*
 * Gathers the actions of the category module: those re-exported from the files on filters and
 * pages, short ones that `committing` makes from a mutation's name, and a few written out because
 * they compare or store something besides. The ones written here change the state through commits
 * only. The two setters for numbers of cards also keep a copy in key-value storage.
 */
import { isEqual } from '@/core/isEqual'
import { committing } from '../../committing'
import type { FilterChoice } from '../../records/category'
import { keyValueStorage } from '../../storage/keyValueStorage'
import type { Store } from '../../store'

export * from './category.filters'
export * from './category.pages'

export const updateIsLoaded = committing('category/UPD_IS_LOADED')
export const updateCurrentCatalogPage = committing('category/UPDATE_CURRENT_CATALOG_PAGE_KEY')
export const updLastShowedCatalogFullPath = committing('category/UPDATE_LAST_SHOWED_CATALOG_FULL_PATH')
export const categoryStateClear = committing('category/CATEGORY_STATE_CLEAR')
export const updateCurrentCategoryView = committing('category/UPDATE_CURRENT_CATEGORY_VIEW')
export const updateCurrentCategory = committing('category/UPD_CURRENT_CATEGORY')
export const updatePageTexts = committing('category/UPD_PAGE_TEXTS')
export const updateNavigationList = committing('category/UPD_NAVIGATION_CATEGORY_LIST')

export const searchStateClear = committing('category/SEARCH_STATE_CLEAR')
export const updSearchText = committing('category/UPD_SEARCH_TEXT')
export const updSearchCategoryId = committing('category/UPD_SEARCH_CATEGORY_ID')

export const setCurrentPageIndex = committing('category/SET_CURRENT_PAGE_INDEX')
export const updCurrentSort = committing('category/UPD_CURRENT_SORT')
/**
 * Commits only if a type or a direction is set, so clearing a sort that is already empty causes no
 * write.
 */
export const clearCurrentSort = ({ state, commit }: Store) => {
  const { type, direction } = state.category.currentSort
  if (type || direction) commit('category/UPD_CURRENT_SORT', { type: '', direction: '' })
}

/**
 * Ticked and applied filters have separate actions from here on; `applyChosenFilters` is the one
 * that sends a single choice to both.
 */
export const updateAvailableFilters = committing('category/CATEGORY_ADD_AVAILABLE_FILTERS')
export const resetAvailableFilters = committing('category/CATEGORY_RESET_AVAILABLE_FILTERS')
export const updateSelectedFilter = committing('category/CATEGORY_UPDATE_SELECTED_SINGLE_FILTERS')
export const updateChosenFilter = committing('category/CATEGORY_UPDATE_CHOSEN_SINGLE_FILTERS')
export const deleteSelectedFilter = committing('category/CATEGORY_DELETE_SELECTED_FILTER')
export const deleteChosenFilter = committing('category/CATEGORY_DELETE_CHOSEN_FILTER')
export const resetSelectedFilters = committing('category/CATEGORY_RESET_SELECTED_FILTERS')
export const resetChosenFilters = committing('category/CATEGORY_RESET_CHOSEN_FILTERS')
export const updateSelectedFilters = committing('category/CATEGORY_APPLY_ACTIVE_FILTERS_SELECTED')
export const updateChosenFilters = committing('category/CATEGORY_APPLY_ACTIVE_FILTERS_CHOSEN')
/** Applies the ticked filters to the listing. Equal ones are not written, so that nothing is redrawn for them. */
export function applyChosenFilters({ state, commit }: Store, choice: FilterChoice) {
  // Each record is compared by itself: if `chosen` already equals the choice and `selected`
  // doesn't, only the second commit goes out.
  const { chosen, selected } = state.category.filters
  if (!isEqual(chosen, choice)) commit('category/CATEGORY_APPLY_ACTIVE_FILTERS_CHOSEN', choice)
  if (!isEqual(selected, choice)) commit('category/CATEGORY_APPLY_ACTIVE_FILTERS_SELECTED', choice)
}

export const updateCatalogActiveTabId = committing('category/UPDATE_CATALOG_ACTIVE_TAB_ID')
export const updateCatalogMainCategory = committing('category/UPDATE_CATALOG_ACTIVE_MAIN_CATEGORY')

interface Remembered {
  /** The device's next visit doesn't begin with this choice. */
  skipUpdateCookie?: boolean
}
/**
 * Values are stored as JSON text, so a reader has to parse them: the list [3, 4] is kept as the
 * string "[3,4]".
 */
const remember = (key: string, value: unknown) => keyValueStorage.setItem(key, JSON.stringify(value), { expires: 116 })

/**
 * The state changes in either case; the flag holds back only the stored copy. A call without
 * `number` commits and stores 0, but the options object itself must be given, as it has no
 * default.
 */
export function setSelectedNumberOfCards(
  { commit }: Store,
  { number = 0, skipUpdateCookie }: Remembered & { number?: number },
) {
  commit('category/CATEGORY_SET_SELECTED_NUMBER_OF_CARDS', number)
  if (!skipUpdateCookie) remember('currentNumberOfCards', number)
}
/**
 * Does for the list of offered numbers what `setSelectedNumberOfCards` does for the one in use.
 * Without `numbers`, an empty list is committed and stored.
 */
export function setNumbersOfCards(
  { commit }: Store,
  { numbers = [], skipUpdateCookie }: Remembered & { numbers?: number[] },
) {
  commit('category/CATEGORY_SET_NUMBERS_OF_CARDS', numbers)
  if (!skipUpdateCookie) remember('numbersOfCards', numbers)
}
