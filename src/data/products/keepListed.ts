import type { ConfigurableChild, Product } from '../records/product'

/** What tiles show, what a click on one reports, and what it hands to the product's page. */
const ofProduct: (keyof Product)[] = [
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
  'description',
  'short_description',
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
]
const ofSize: (keyof ConfigurableChild)[] = [
  'id',
  'sku',
  'price',
  'special_price',
  'product_size',
  'product_size_simple',
]

const pick = <Whole extends object>(whole: Whole, names: (keyof Whole)[]) =>
  Object.fromEntries(names.filter(name => name in whole).map(name => [name, whole[name]])) as Whole

/** Of the sizes, tiles show `validSizeList`. A click reports the first of these, or else the product's first. */
function findReported({ configurable_children: sizes, validSizeList }: Product) {
  const first = validSizeList.find(({ size }) => size)?.size
  return sizes.find(({ product_size }) => product_size === first) ?? sizes[0]
}

/** The search index knows far more of a product than a list of them reads, and all of it would travel with the page. */
export function keepListed(product: Product): Product {
  const size = findReported(product)
  return { ...pick(product, ofProduct), configurable_children: size ? [pick(size, ofSize)] : [] }
}
