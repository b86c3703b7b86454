import type {
  AvailableFilters,
  BrandListEntry,
  Breadcrumb,
  CatalogEntry,
  CatalogTab,
  CategoryData,
  CategoryTreeNode,
  DynamicFiltersData,
  FilterChoice,
  SortChoice,
} from '../../records/category'
import type { Banner } from '../../records/content'
import { cardsInRow, defaultCategoryView } from './categoryViews'

export interface CategoryState {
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
  currentSort: SortChoice
  searchText: string
  /** As the address has it. */
  searchCategoryId: string | null
  filters: {
    available: AvailableFilters
    /** Ticked, and not yet applied. */
    selected: FilterChoice
    /** Applied. */
    chosen: FilterChoice
    dynamicFiltersDataBySelected: DynamicFiltersData
    dynamicFiltersDataByChosen: DynamicFiltersData
    /** The next preparation of the listing keeps the counts. */
    isSkipInitDynamicFiltersData: boolean
  }
  /** The menu of categories. A rendered page brings its top row: the whole comes when a menu is first opened. */
  sidebarNavigation: { categories: CategoryTreeNode[]; additionalCategories: CategoryTreeNode[]; isWhole: boolean }
  /** The address whose products the store holds; empty once filters or sort have changed, until theirs are there. */
  lastShowedCatalogFullPath: string
  view: { numbersOfCards: number[]; selectedNumberOfCards: number; isSmaller: boolean }
  /** No listing is being prepared. */
  isLoaded: boolean
  recommendationBeforeIndex: number
  /** What a category's or brand's page says of the products shown: its heading, and the head for search engines. */
  pageTexts: { categoryPageTitle: string; metaTitle: string; metaDescription: string }
  /** The catalogue's own page. */
  catalog: {
    menuTabsList: CatalogTab[]
    categoryList: CatalogEntry[]
    activeTabId: number | null
    activeMainCategory: { activeCategoryTitle: string; childCategoryList: CatalogEntry['categories'] } | null
  }
  brands: BrandListEntry[]
  /**
   * The listing that the store holds, whatever its filters, sort and page: city, kind, and a category's path, a brand's
   * key or a search. Empty where the server had to leave out menus or filters.
   */
  currentCatalogPageKey: string
  currentCategoryView: string
}

/** What every page needs of the listings: their state, and the menu of categories. */
export const categoryOnEveryPage = {
  isPart: true,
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
    sidebarNavigation: { categories: [], additionalCategories: [], isWhole: false },
    lastShowedCatalogFullPath: '',
    view: { numbersOfCards: [], selectedNumberOfCards: cardsInRow.desktop, isSmaller: false },
    isLoaded: false,
    recommendationBeforeIndex: 0,
    pageTexts: { categoryPageTitle: '', metaTitle: '', metaDescription: '' },
    catalog: { menuTabsList: [], categoryList: [], activeTabId: null, activeMainCategory: null },
    brands: [],
    currentCatalogPageKey: '',
    currentCategoryView: defaultCategoryView,
  }),
  getters: {
    getSidebarNavigationCategoryList: (state: CategoryState) => state.sidebarNavigation.categories,
  },
}
