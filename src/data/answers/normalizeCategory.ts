/*
 * Builds the record of a category from smaller normalizers for banner placements, grid rows,
 * parents and tags, and leaves the tree below it to `normalizeCategoryNodes`. Lists come out as
 * lists even if `null` was sent. The show rules and the stretch mark are optional instead: they
 * are tested before their normalizers run.
 */
import type {
  CategoryData,
  FancyShowRule,
  FancyShowRules,
  FancyViewShowRule,
  FancyViewShowRules,
  ListingBannerPlacement,
} from '../records/category'
import { flagIfAny } from './flagOf'
import { listOf, listWith } from './listOf'
import { normalizeCategoryNodes } from './normalizeCategoryNodes'
import { normalizer } from './normalizer'
import { normalizeStretchMark } from './normalizeStretchMark'
import { numberIfAny, numberOf } from './numberOf'
import { plainText, plainTextIfAny } from './plainText'
import { textIfAny } from './textOf'

const normalizePlacement = normalizer<ListingBannerPlacement>({
  banner_id: numberOf,
  pages: listWith(numberOf),
  mobile_index: numberOf,
  desktop_index: numberOf,
  mobile_row: numberOf,
  desktop_row: numberOf,
})

/**
 * Serves the mobile and the desktop rules alike, so a field added here counts for both.
 */
const normalizeRows = listWith(
  normalizer<FancyShowRule>({
    products_in_row: numberOf,
    is_full_width_slider: flagIfAny,
    is_small_left: flagIfAny,
    is_small_right: flagIfAny,
    is_small_container: flagIfAny,
  }),
)
const normalizeGrid = normalizer<FancyShowRules>({ mobile_rules: normalizeRows, desktop_rules: normalizeRows })
/**
 * Only the desktop rows have a normalizer for their entries; the mobile ones just become a list.
 */
const normalizeView = normalizer<FancyViewShowRules>({
  mobile_rules: listOf,
  desktop_rules: listWith(
    normalizer<FancyViewShowRule>({
      // The cast has no effect at run time. It fits a plain number to the field's narrower type.
      products_in_row: count => numberOf(count) as FancyViewShowRule['products_in_row'],
    }),
  ),
})

/** A category or a brand with what its page needs. */
export const normalizeCategory = normalizer<CategoryData>({
  id: numberOf,
  name: plainText,
  seo_title: plainTextIfAny,
  recommendation_block_title: plainTextIfAny,
  level: numberOf,
  parents: listWith(
    normalizer<CategoryData['parents'][number]>({ id: numberOf, name: plainText, category_belongs_menu: textIfAny }),
  ),
  children_data: normalizeCategoryNodes,
  is_show_on_breadcrumbs: flagIfAny,
  category_belongs_menu: textIfAny,
  grid_cols: numberIfAny,
  // Without this test, `null` would become an object with two empty lists, which can't be told
  // from rules that were really sent.
  fancy_view_show_rules: sent => (sent ? normalizeView(sent) : undefined),
  fancy_show_rules: sent => (sent ? normalizeGrid(sent) : undefined),
  available_sort_by: listOf,
  priority_category_products: listOf,
  category_listing_banners: listWith(normalizePlacement),
  show_out_of_stock_products: textIfAny,
  use_seo_meta_data: textIfAny,
  meta_template_case: textIfAny,
  search_filters: listOf,
  recommendation_block_idmfcs: listOf,
  number_products_in_recommendation_block: numberIfAny,
  tags: listWith(normalizer<CategoryData['tags'][number]>({ name: plainText })),
  // Unlike the rules above, a `null` is handed on as `null` and doesn't become undefined.
  stretch_mark: sent => sent && normalizeStretchMark(sent),
})
