import type { ConfigurableChild, Product } from '../records/product'

/*
 * The storefront tells far more of a product than its tiles show, and all of it would travel with the page. So each list
 * keeps only the fields that it names here, and its products have a type of their own: a tile that reads another field
 * doesn't compile until its list names that, too.
 */

/** A product with only these fields; of "category.name" the first part counts. */
type Kept<Field extends keyof Product | `${keyof Product}.${string}`> = Pick<
  Product,
  Field extends `${infer First extends keyof Product}.${string}` ? First : Extract<Field, keyof Product>
>

/** Listings: what tiles show, what a click on one reports, and what it hands to the product's page. */
export const listedFields = [
  'id',
  'sku',
  'name',
  'url_key',
  'product_idfmc',
  'product_articule',
  'gtin',
  'category',
  'manufacturer',
  'option_text_manufacturer',
  'color_swatches',
  'option_text_color_swatches',
  'labels',
  'rating_summary',
  'rating_count',
  'image',
  'media_gallery',
  'video',
  'videofile_actions',
  'is_video_cover',
  'price',
  'regular_price',
  'special_price',
  'price_rule',
  'credit_price',
  'special_to_date',
  'stock',
  'isAvailableOnlinePurchase',
  'isOnlyOfflineStorePurchase',
  'validSizeList',
] as const
export const listedSizeFields = ['id', 'sku', 'price', 'special_price', 'product_size', 'product_size_simple'] as const
export interface ListedProduct extends Kept<(typeof listedFields)[number]> {
  /** Only the one that a click reports: tiles show `validSizeList`. */
  configurable_children: Pick<ConfigurableChild, (typeof listedSizeFields)[number]>[]
}

/** The home page's rows: what their small tiles show, what they hand to the product's page, and what a click reports. */
export const segmentFields = [
  'id',
  'sku',
  'name',
  'url_key',
  'product_idfmc',
  'gtin',
  'category',
  'image',
  'regular_price',
  'special_price',
  'sale_price',
  'price_rule',
  'stock',
  'option_text_manufacturer',
  'option_text_color_swatches',
] as const
export interface SegmentProduct extends Kept<(typeof segmentFields)[number]> {}

/** The home page's outfits: there sizes are chosen, too. */
export const outfitFields = [...segmentFields, 'configurable_options'] as const
export const outfitSizeFields = [
  'id',
  'sku',
  'product_size',
  'product_size_simple',
  'childAvailableForOnlineBuy',
  'stock',
] as const
export interface OutfitProduct extends Kept<(typeof outfitFields)[number]> {
  configurable_children: Pick<ConfigurableChild, (typeof outfitSizeFields)[number]>[]
}

/** Products like the page's own. This is also the least that any product in a `ProductTile` has. */
export const similarFields = [
  'id',
  'name',
  'image',
  'labels',
  'regular_price',
  'sale_price',
  'special_price',
  'price_rule', // the price that counts, where there is one
  'special_to_date',
  'credit_price',
  'product_idfmc',
  'stock.is_in_stock',
  'url_key',
  'sku',
  'rating_summary',
  'rating_count',
] as const
export interface SimilarProduct extends Kept<(typeof similarFields)[number]> {}

/** Products that go with the page's own, with their sizes to choose from. */
export const relatedFields = [
  ...similarFields,
  'size_stock',
  'isAvailableOnlinePurchase',
  'option_text_manufacturer',
  'category.name',
  'configurable_options',
  'configurable_children.childAvailableForOnlineBuy',
  'configurable_children.id',
  'configurable_children.measurement',
  'configurable_children.name',
  'configurable_children.price',
  'configurable_children.product_size',
  'configurable_children.product_size_simple',
  'configurable_children.sku',
  'configurable_children.special_price',
  'configurable_children.status',
  'configurable_children.stock.is_in_stock',
  'configurable_children.visibility',
] as const
export interface RelatedProduct extends Kept<(typeof relatedFields)[number]> {}

/** `prepareProduct` makes of these what search engines read: `preparedMetaDescription`. Tiles themselves have neither. */
export const describingFields = ['description', 'short_description'] as const

/** Fields that only some lists keep: code that tiles of several lists share must do without them. */
interface WhereKept
  extends Partial<
    Pick<
      Product,
      | 'category'
      | 'credit_price'
      | 'description'
      | 'gtin'
      | 'isAvailableOnlinePurchase'
      | 'is_video_cover'
      | 'labels'
      | 'manufacturer'
      | 'media_gallery'
      | 'option_text_color_swatches'
      | 'option_text_manufacturer'
      | 'price'
      | 'product_articule'
      | 'short_description'
      | 'special_to_date'
      | 'validSizeList'
      | 'video'
      | 'videofile_actions'
    >
  > {
  configurable_children?: Pick<ConfigurableChild, 'product_size'>[]
}
/** For code that listings share with rows on other pages. Related products have all that similar ones have. */
export type TileProduct = (ListedProduct | SimilarProduct) & WhereKept
/** For code that the home page's small tiles share with them, too. */
export type AnyTileProduct = TileProduct | (SegmentProduct & WhereKept)
