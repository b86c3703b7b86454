/*
 * Holds the state behind category, brand and search listings and behind the catalogue menus. The
 * state and some getters come from `categoryOnEveryPage`; this module adds further getters, the
 * mutations, lazily imported actions and a setup step for the phone app. Mutations write the
 * state, and getters read it or derive lists from it. Filters live in two parallel choices,
 * `selected` and `chosen`, each with its own dynamic counts, so a change to one leaves the other's
 * narrowed list as it was.
 */
import type { Application } from '@/core/application'
import type { CategoryTreeNode, FilterChoice, FilterEntry, SortChoice } from '../../records/category'
import type { Banner } from '../../records/content'
import { setterOf } from '../../setterOf'
import type { Store } from '../../store'
import { type CategoryState, categoryOnEveryPage } from './category.everyPage'
import { cardsInRow } from './categoryViews'
import { copyChoice } from './copyChoice'
import { getChosenOptions } from './getChosenOptions'
import { narrowFiltersByDynamicData } from './narrowFiltersByDynamicData'
import { sortFilters } from './sortFilters'

/**
 * A function, so that each reset gets an object of its own instead of sharing one.
 */
const noSort = (): SortChoice => ({ type: '', direction: '' })

/**
 * Pairs the selected choice with the counts stored for it. Mixing it with the counts of the chosen
 * one would hide or keep the wrong options.
 */
const bySelected = ({ filters }: CategoryState) =>
  narrowFiltersByDynamicData(filters.available, filters.selected, filters.dynamicFiltersDataBySelected)
const byChosen = ({ filters }: CategoryState) =>
  narrowFiltersByDynamicData(filters.available, filters.chosen, filters.dynamicFiltersDataByChosen)

const getters = {
  ...categoryOnEveryPage.getters,
  getCurrentCategory: (state: CategoryState) => state.current,
  getCategoryBreadcrumbs: (state: CategoryState) => state.breadcrumbs,
  getCategoryNavigation: (state: CategoryState) => state.categoryNavigation,
  getCategoryNeighbors: (state: CategoryState) => state.neighbors,
  getCategoryNeighborsLastLevel: (state: CategoryState) => state.neighborsLastLevel,
  getChildsNavigation: (state: CategoryState) => state.childsNavigation,
  // `current` is null after CATEGORY_STATE_CLEAR, so this getter and the next three fall back to
  // an empty list or, for the default sort, to null.
  categoryBanners: ({ current }: CategoryState) => current?.category_listing_banners ?? [],
  getAvailableSortListByCurrentCategory: ({ current }: CategoryState) => current?.available_sort_by ?? [],
  getDefaultSortData: ({ current }: CategoryState) => current?.default_sort_by ?? null,
  getPriorityProducts: ({ current }: CategoryState) => current?.priority_category_products ?? [],

  getIsCatalogLoaded: (state: CategoryState) => state.isLoaded,
  getCurrentSort: (state: CategoryState) => state.currentSort,
  getCurrentPageIndex: (state: CategoryState) => state.currentPageIndex,
  // Rounds up, so a part-filled last page counts: 41 products at 20 a page give 3 pages, and 0
  // products give 0.
  pagesCount: (_: CategoryState, { state, getters }: Store) =>
    Math.ceil(getters['product/getProductListTotal'] / state.config.productsPerPage),
  getSelectedNumberOfCards: (state: CategoryState) => state.view.selectedNumberOfCards,
  getRecommendationBeforeIndex: (state: CategoryState) => state.recommendationBeforeIndex,

  getAllCategoryFilters: (state: CategoryState) => state.filters,
  getAvailableFilters: (state: CategoryState) => state.filters.available,
  getSelectedFilters: (state: CategoryState) => state.filters.selected,
  getChosenFilters: (state: CategoryState) => state.filters.chosen,
  getDynamicFiltersDataBySelected: (state: CategoryState) => state.filters.dynamicFiltersDataBySelected,
  getDynamicFiltersDataByChosen: (state: CategoryState) => state.filters.dynamicFiltersDataByChosen,
  getAllChosenOptions: (state: CategoryState) => getChosenOptions(state.filters.chosen),
  getAvailableFiltersBySelectedFilterOptions: bySelected,
  getAvailableFiltersByChosenFilterOptions: byChosen,
  getSortedFiltersBySelectedFilterOptionsList: (state: CategoryState) => sortFilters(bySelected(state)),
  getSortedFiltersByChosenFilterOptionsList: (state: CategoryState) => sortFilters(byChosen(state)),

  getCatalogCategoryList: (state: CategoryState) => state.catalog.categoryList,
}

const set = setterOf<CategoryState>()
/**
 * Builds a mutation that replaces one field inside `filters`. The object itself stays, so its
 * other fields and references to it remain valid.
 */
const setFilters =
  <Field extends keyof CategoryState['filters']>(field: Field) =>
  ({ filters }: CategoryState, value: CategoryState['filters'][Field]) => {
    filters[field] = value
  }
const setCatalog =
  <Field extends keyof CategoryState['catalog']>(field: Field) =>
  ({ catalog }: CategoryState, value: CategoryState['catalog'][Field]) => {
    catalog[field] = value
  }

const mutations = {
  UPD_CURRENT_CATEGORY: set('current'),
  UPD_CATEGORY_BREADCRUMBS: set('breadcrumbs'),
  UPD_NAVIGATION_CATEGORY_LIST: set('categoryNavigation'),
  UPD_NEIGHBORS: set('neighbors'),
  UPD_NEIGHBORS_LAST_LEVEL: set('neighborsLastLevel'),
  UPD_CHILDS_NAVIGATION: set('childsNavigation'),
  UPD_BANNERS_LIST(state: CategoryState, { banners }: { banners: Record<string, Banner> }) {
    state.currentCategoryBanners = banners
  },
  UPDATE_CURRENT_CATEGORY_VIEW: set('currentCategoryView'),
  UPD_RECOMMENDATION_BEFORE_INDEX: set('recommendationBeforeIndex'),
  UPD_PAGE_TEXTS: set('pageTexts'),
  // Resets the fields in place. Filters, the view, the sidebar, the catalogue and the search text
  // are not among them, so a caller that wants those cleared has to commit their own mutations.
  CATEGORY_STATE_CLEAR(state: CategoryState) {
    const { breadcrumbs, categoryNavigation, neighbors, neighborsLastLevel, childsNavigation } =
      categoryOnEveryPage.state()
    Object.assign(state, { breadcrumbs, categoryNavigation, neighbors, neighborsLastLevel, childsNavigation })
    Object.assign(state, {
      currentCatalogPageKey: '',
      lastShowedCatalogFullPath: '',
      current: null,
      currentCategoryBanners: {},
      currentPageIndex: 0,
      currentSort: noSort(),
    })
  },

  UPD_IS_LOADED: set('isLoaded'),
  UPDATE_CURRENT_CATALOG_PAGE_KEY: set('currentCatalogPageKey'),
  UPDATE_LAST_SHOWED_CATALOG_FULL_PATH: set('lastShowedCatalogFullPath'),
  SET_CURRENT_PAGE_INDEX: set('currentPageIndex'),
  // Copies only the two sort fields, so the state neither shares the caller's object nor picks up
  // extra properties.
  UPD_CURRENT_SORT(state: CategoryState, { type, direction }: SortChoice) {
    state.currentSort = { type, direction }
  },
  CATEGORY_SET_SELECTED_NUMBER_OF_CARDS({ view }: CategoryState, number: number) {
    view.selectedNumberOfCards = number
  },
  CATEGORY_SET_NUMBERS_OF_CARDS({ view }: CategoryState, numbers: number[]) {
    view.numbersOfCards = numbers
  },

  UPD_SEARCH_TEXT: set('searchText'),
  UPD_SEARCH_CATEGORY_ID: set('searchCategoryId'),
  SEARCH_STATE_CLEAR(state: CategoryState) {
    Object.assign(state, { currentPageIndex: 0, currentSort: noSort(), searchText: '', searchCategoryId: null })
  },

  CATEGORY_ADD_AVAILABLE_FILTERS: setFilters('available'),
  CATEGORY_RESET_AVAILABLE_FILTERS({ filters }: CategoryState) {
    filters.available = {}
  },
  // The copy keeps the two choices apart. If one were applied to the other without it, a later
  // update or delete of a single filter would change both.
  CATEGORY_APPLY_ACTIVE_FILTERS_SELECTED({ filters }: CategoryState, choice: FilterChoice) {
    filters.selected = copyChoice(choice)
  },
  CATEGORY_APPLY_ACTIVE_FILTERS_CHOSEN({ filters }: CategoryState, choice: FilterChoice) {
    filters.chosen = copyChoice(choice)
  },
  // Replaces the whole entry of that attribute; options are not merged, so the caller passes the
  // complete new set. Unlike the bulk mutation, it keeps the entry object itself.
  CATEGORY_UPDATE_SELECTED_SINGLE_FILTERS({ filters }: CategoryState, entry: FilterEntry) {
    filters.selected[entry.attribute_code] = entry
  },
  CATEGORY_UPDATE_CHOSEN_SINGLE_FILTERS({ filters }: CategoryState, entry: FilterEntry) {
    filters.chosen[entry.attribute_code] = entry
  },
  // Removing a code that is not there does nothing. The key has to go entirely, because narrowing
  // treats a choice with any key as a filter in force.
  CATEGORY_DELETE_SELECTED_FILTER({ filters }: CategoryState, code: string) {
    delete filters.selected[code]
  },
  CATEGORY_DELETE_CHOSEN_FILTER({ filters }: CategoryState, code: string) {
    delete filters.chosen[code]
  },
  CATEGORY_RESET_SELECTED_FILTERS({ filters }: CategoryState) {
    filters.selected = {}
  },
  CATEGORY_RESET_CHOSEN_FILTERS({ filters }: CategoryState) {
    filters.chosen = {}
  },
  UPDATE_DYNAMIC_FILTERS_DATA_BY_SELECTED_FILTERS: setFilters('dynamicFiltersDataBySelected'),
  UPDATE_DYNAMIC_FILTERS_DATA_BY_CHOSEN_FILTERS: setFilters('dynamicFiltersDataByChosen'),
  UPDATE_STATUS_SKIP_INIT_DYNAMIC_FILTERS_DATA: setFilters('isSkipInitDynamicFiltersData'),

  // Without `isWhole` the flag falls back to false, so a partial list that replaces a whole one
  // also withdraws the mark.
  UPD_SIDEBAR_MENU(
    { sidebarNavigation }: CategoryState,
    { categoryList, isWhole = false }: { categoryList: CategoryTreeNode[]; isWhole?: boolean },
  ) {
    Object.assign(sidebarNavigation, { categories: categoryList, isWhole })
  },
  UPD_ADDITIONAL_SIDEBAR_MENU(
    { sidebarNavigation }: CategoryState,
    { categoryList }: { categoryList: CategoryTreeNode[] },
  ) {
    sidebarNavigation.additionalCategories = categoryList
  },
  UPDATE_CATALOG_MENU_TABS_LIST: setCatalog('menuTabsList'),
  UPDATE_CATALOG_CATEGORY_LIST: setCatalog('categoryList'),
  UPDATE_CATALOG_ACTIVE_TAB_ID: setCatalog('activeTabId'),
  UPDATE_CATALOG_ACTIVE_MAIN_CATEGORY: setCatalog('activeMainCategory'),
  UPDATE_BRANDS_LIST: set('brands'),
}

/** The listings of categories, brands and searches, and the catalogue's menus. */
export const category = {
  state: categoryOnEveryPage.state,
  getters,
  mutations,
  // Imported on call, so the actions are not loaded together with the module.
  actions: () => import('./category.actions'),
  // The phone app offers 1 or 2 cards in a row and starts with 2. Elsewhere the defaults of the
  // state stand.
  setup({ store }: Application) {
    if (!store.state.config.isMobileApp) return
    store.commit('category/CATEGORY_SET_NUMBERS_OF_CARDS', [1, 2])
    store.commit('category/CATEGORY_SET_SELECTED_NUMBER_OF_CARDS', cardsInRow.phone)
  },
}

declare module '../../store' {
  interface Modules {
    category: typeof category
  }
}
