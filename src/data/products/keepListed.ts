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

/** The search index knows far more of a product than a list of them reads, and all of it would travel with the page. */
export const keepListed = (product: Product): Product => ({
  ...pick(product, ofProduct),
  configurable_children: product.configurable_children?.map(size =>
    // Sizes mostly cost what the product does.
    pick(
      size,
      ofSize.filter(name => name === 'id' || name === 'sku' || size[name] !== product[name as keyof Product]),
    ),
  ),
})
