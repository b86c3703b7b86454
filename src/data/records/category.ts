import type { StretchMarkData } from './content'
import type { Product } from './product'

/** A category or a brand with what its page needs. */
export interface CategoryData {
  id: number
  name: string
  /** Path after "/catalog/". */
  slug: string
  url_key: string
  level: number
  /** Ancestors, from the top. */
  parents: CategoryParent[]
  children_data: CategoryTreeNode[]
  /** HTML with placeholders. */
  description?: string
  /** Where the page leads instead. */
  redirect_url?: string

  seo_title?: string
  type_name?: string
  page_title?: string
  meta_description?: string
  /** "1" when the two above win over the templates. */
  use_seo_meta_data?: string
  /** JSON text. */
  meta_template?: string
  meta_template_case?: string

  /** Cards in a row on a wide screen. */
  grid_cols?: number
  fancy_view_show_rules?: FancyViewShowRules
  fancy_show_rules?: FancyShowRules
  available_sort_by: string[]
  default_sort_by?: SortChoice
  /** Products that stand first. */
  priority_category_products: string[]
  category_listing_banners: ListingBannerPlacement[]
  /** Query of a category that is a search. */
  virtual_rule_query?: string
  /** "1" when products out of stock are listed too. */
  show_out_of_stock_products?: string
  /** Codes of the filters that only this category has. */
  search_filters: string[]
  recommendation_block_idmfcs: string[]
  recommendation_block_title?: string
  number_products_in_recommendation_block?: number

  is_show_on_breadcrumbs?: boolean
  category_belongs_menu?: string
  tags: { slug: string; name: string }[]
  stretch_mark?: StretchMarkData | null
  error?: unknown
}

interface CategoryParent {
  id: number
  name: string
  slug: string
  category_belongs_menu?: string
}

export interface SortChoice {
  type: string
  direction: string
}

/** Where a banner stands in a listing; pages count from 0. */
export interface ListingBannerPlacement {
  banner_id: number
  mobile_index: number
  desktop_index: number
  pages: number[]
  mobile_row: number
  desktop_row: number
}

export interface FancyViewShowRules {
  mobile_rules: { view_type: 'DEFAULT' | 'TWO_IMAGE' | 'FOUR_IMAGE' }[]
  desktop_rules: FancyViewShowRule[]
}

export interface FancyViewShowRule {
  products_in_row: 2 | 3 | 4
  view_type:
    | 'SMALL_MIDDLE_BIG_MIDDLE'
    | 'BIG_MIDDLE_SMALL_MIDDLE'
    | 'MIDDLE_BIG_MIDDLE_SMALL'
    | 'TWO_BIG_ONE_SMALL'
    | 'THREE_SMALL'
    | 'TWO_BIG'
}

export interface FancyShowRules {
  mobile_rules: FancyShowRule[]
  desktop_rules: FancyShowRule[]
}

export interface FancyShowRule {
  products_in_row: number
  is_full_width_slider?: boolean
  is_small_left?: boolean
  is_small_right?: boolean
  is_small_container?: boolean
}

/** A category as menus and navigation lists show it. */
export interface CategoryTreeNode {
  id: number
  name: string
  /** Absent for a group without a page of its own. */
  slug?: string
  url_key?: string
  level: number
  parent_id?: number
  parents?: Pick<CategoryParent, 'id'>[]
  children_data: CategoryTreeNode[]
  children_count?: number
  product_count?: number
  virtual_rule_query?: string
  redirect_url?: string
  include_in_menu?: number
  include_in_popup_menu?: string
  /** "0" is no group. */
  category_belongs_menu?: string
  /** "1" begins a new column. */
  menu_break?: string
  /** 1 is emphasised. */
  active_block?: number
  sort_order?: number
  position?: number
  neighbors_mobile_image?: string
  neighbors_desktop_image?: string
}

export interface Breadcrumb {
  id?: number | string
  name: string
  /** Path without the city's prefix; empty for one that is only shown as the current page. */
  link: string
}

export interface CategoryPageReply {
  category?: Partial<CategoryData>
  /** The row above the listing: the page's category of level 3 and those beside it. */
  neighbors?: CategoryTreeNode[]
  /** On a page of level 4, its category and those beside it. */
  neighborsLastLevel?: CategoryTreeNode[]
  /** The tree beside the listing: what "Женщины" has, for one. */
  categoriesNavigation?: CategoryTreeNode[]
  childsNavigation?: CategoryTreeNode[]
  breadcrumbs?: Breadcrumb[]
}

export interface BrandPageReply {
  /** Calls for a brand's products name its id among `categoryIds`. */
  category?: Partial<CategoryData>
  categoriesNavigation?: CategoryTreeNode[]
  breadcrumbs?: Breadcrumb[]
}

export interface SidebarMenuReply {
  mainNavigation: CategoryTreeNode[]
  additionalNavigation: CategoryTreeNode[]
}

/** What the search shows while the customer types. */
export interface SearchLightInfo {
  productList: Product[]
  categoryList: Pick<CategoryData, 'id' | 'level' | 'seo_title' | 'name'>[]
  suggestionsList: string[]
}

export interface BrandListEntry {
  name: string
  image: string
  url_key: string
  meta_keywords?: string
}

/** An entry of the catalogue's own page, with tiles for its categories. */
export interface CatalogEntry {
  id: number
  title: string
  name: string
  /** Absent for a group without a page of its own. */
  slug?: string
  /** A file under "/catalog/category/" for an entry with a slug, else a whole path. */
  image?: string
  mobile_image?: string
  categories: { id: number; name: string; slug: string; image?: string }[]
}

export interface CatalogTab {
  id: number
  title: string
}

export interface CatalogTabsQuery {
  /** The chosen audience; only on the first load. */
  label?: string
  level: number
  /** A tab's; none on the first load. */
  id?: number | ''
  type: 'mobile' | 'desktop'
}

export interface CatalogTabsReply {
  menuTabsList?: CatalogTab[]
  categoryList?: CatalogEntry[]
  activeTabId?: number
  activeVariant?: string
}

/** A property of products that listings filter by. */
export interface Attribute {
  attribute_code: string
  attribute_id: number
  default_frontend_label?: string
  /** The filter's word in paths. */
  filter_name?: string
  /** Its place among the filters of a path, lower first. */
  filter_priority?: number
  options: AttributeOption[]
}

export interface AttributeOption {
  value: string
  label: string
  /** Its word in paths; without one it goes into the query. */
  seo?: string
  /** A colour, as in a stylesheet. */
  swatch_image?: string
}

/** The choice within one filter: values with their labels in the same order, or a range of prices. */
export type FilterEntry = OptionsEntry | PriceEntry
export interface OptionsEntry {
  attribute_code: string
  label: string[]
  value: string[]
}
export interface PriceEntry {
  attribute_code: 'price'
  from?: number | string
  to?: number | string
}
/** By attribute code. */
export type FilterChoice = Record<string, FilterEntry>

/** An option that a listing's filter offers. */
export interface FilterOption {
  /** Products that have it. */
  count: number
  value: string
  label: string
  seo?: string
  swatch_image?: string
}
/** What a listing's filters offer, by attribute code; "price" has one range. */
export type AvailableFilters = Record<string, FilterOption[] | [PriceBounds]>
export interface PriceBounds {
  from: number
  to: number
}

/** One filter of a list in the order in which filters are shown. */
export interface SortedFilterGroup {
  attributeCode: string
  attributes: FilterOption[] | [PriceBounds]
}

/** An applied option, or the applied range of prices, as a chip shows it. */
export interface ChosenOption {
  attribute_code: string
  label: string
  value?: string
  from?: number | string
  to?: number | string
}

export interface PriceRange {
  min: number
  max: number
}

/** How many products each value has, by attribute code. */
export type FilterAggregations = { price?: PriceRange } & {
  [code: string]: { key: number | string; doc_count: number }[] | PriceRange | undefined
}

export interface DynamicFiltersData {
  filtersAggregationsMapping: { price?: PriceRange } & {
    [code: string]: Record<string, number> | PriceRange | undefined
  }
  total: number
}
