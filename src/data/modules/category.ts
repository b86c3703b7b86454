/*
 * Describes the store module of category listings: a state built by a factory, one getter, two
 * mutations, and actions behind a dynamic import. `fetchSidebarMenu` reads the getter to see
 * whether the menu is there, and otherwise commits both mutations, each of which replaces one list
 * of `sidebarNavigation`. The declaration at the end makes the module known to the store's types.
 */
import { cardsInRow, defaultCategoryView } from '../endpoints/categoryViews'
import type {
  BrandListEntry,
  Breadcrumb,
  CategoryData,
  CategoryTreeNode,
  DynamicFiltersData,
  FilterEntry,
} from '../records/category'
import type { Banner } from '../records/content'

interface FilterOption {
  count: number
  value: string
  label: string
  seo?: string
  swatch_image?: string
}
type FilterChoice = Record<string, FilterEntry>

interface CategoryState {
  /** The category or brand shown. */
  current: CategoryData | null
  breadcrumbs: Breadcrumb[]
  categoryNavigation: CategoryTreeNode[]
  neighbors: CategoryTreeNode[]
  neighborsLastLevel: CategoryTreeNode[]
  childsNavigation: CategoryTreeNode[]
  /** By `banner_id`. */
  currentCategoryBanners: Record<string, Banner>
  /** From 0. */
  currentPageIndex: number
  currentSort: { type: string; direction: string }
  searchText: string
  searchCategoryId: number | null
  filters: {
    /**
     * Either a list of options or, for a range, one pair of bounds in an array of its own. Code
     * that reads an entry has to tell the two apart by their fields, since both are arrays.
     */
    available: Record<string, FilterOption[] | [{ from: number; to: number }]>
    /** Ticked, and not yet applied. */
    selected: FilterChoice
    /** Applied. */
    chosen: FilterChoice
    dynamicFiltersDataBySelected: DynamicFiltersData
    dynamicFiltersDataByChosen: DynamicFiltersData
    isSkipInitDynamicFiltersData: boolean
  }
  /** The menu of categories. */
  sidebarNavigation: { categories: CategoryTreeNode[]; additionalCategories: CategoryTreeNode[] }
  lastShowedCatalogFullPath: string
  view: { numbersOfCards: number[]; selectedNumberOfCards: number; isSmaller: boolean }
  isLoaded: boolean
  recommendationBeforeIndex: number
  catalog: {
    menuTabsList: object[]
    categoryList: CategoryTreeNode[]
    activeTabId: number | null
    activeMainCategory: object | null
  }
  brands: BrandListEntry[]
  currentCatalogPageKey: string
  currentCategoryView: string
}

export const category = {
  // A function, so that each call builds new objects and arrays; a shared one would carry changes
  // from one store into another.
  state: (): CategoryState => ({
    current: null,
    breadcrumbs: [],
    categoryNavigation: [],
    neighbors: [],
    neighborsLastLevel: [],
    childsNavigation: [],
    currentCategoryBanners: {},
    currentPageIndex: 0,
    currentSort: { type: '', direction: '' },
    searchText: '',
    searchCategoryId: null,
    filters: {
      available: {},
      selected: {},
      chosen: {},
      dynamicFiltersDataBySelected: { filtersAggregationsMapping: {}, total: 0 },
      dynamicFiltersDataByChosen: { filtersAggregationsMapping: {}, total: 0 },
      isSkipInitDynamicFiltersData: false,
    },
    sidebarNavigation: { categories: [], additionalCategories: [] },
    lastShowedCatalogFullPath: '',
    view: { numbersOfCards: [], selectedNumberOfCards: cardsInRow.desktop, isSmaller: false },
    isLoaded: false,
    recommendationBeforeIndex: 0,
    catalog: { menuTabsList: [], categoryList: [], activeTabId: null, activeMainCategory: null },
    brands: [],
    currentCatalogPageKey: '',
    currentCategoryView: defaultCategoryView,
  }),
  getters: {
    // Its length also serves as the sign that the menu has been loaded.
    getSidebarNavigationCategoryList: (state: CategoryState) => state.sidebarNavigation.categories,
  },
  mutations: {
    UPD_SIDEBAR_MENU(state: CategoryState, { categoryList }: { categoryList: CategoryTreeNode[] }) {
      state.sidebarNavigation.categories = categoryList
    },
    UPD_ADDITIONAL_SIDEBAR_MENU(state: CategoryState, { categoryList }: { categoryList: CategoryTreeNode[] }) {
      state.sidebarNavigation.additionalCategories = categoryList
    },
  },
  // The import starts only when this function is called, so the actions aren't loaded together
  // with the state.
  actions: () => import('./category.actions'),
}

/**
 * Merges into the `Modules` interface for the type checker only. `typeof category` keeps that
 * entry in step with the object above.
 */
declare module '@/data/store' {
  interface Modules {
    category: typeof category
  }
}
