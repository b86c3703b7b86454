import type { HomepageSegment } from '../records/content'
import type { Product } from '../records/product'

/** What the home page's small tiles show of a product, what they hand to its page, and what trackers hear of a click. */
const ofTile = [
  'id',
  'sku',
  'name',
  'url_key',
  'product_idfmc',
  'gtin',
  'image',
  'regular_price',
  'special_price',
  'sale_price',
  'price_rule',
  'stock',
  'option_text_manufacturer',
  'option_text_color_swatches',
] as const
/** In an outfit sizes are chosen, too. */
const ofLook = [...ofTile, 'configurable_options'] as const
const ofSize = ['id', 'sku', 'product_size', 'product_size_simple', 'childAvailableForOnlineBuy'] as const

const pick = <Whole extends object>(whole: Whole, names: readonly (keyof Whole)[]) =>
  Object.fromEntries(names.flatMap(name => (whole[name] == null ? [] : [[name, whole[name]]]))) as unknown as Whole

const keepProduct = (product: Product, names: readonly (keyof Product)[] = ofTile): Product => ({
  ...pick(product, names),
  category: product.category.slice(-1),
})
const keepWorn = (product: Product): Product => ({
  ...keepProduct(product, ofLook),
  configurable_children: product.configurable_children.map(size => pick(size, ofSize)),
})

/**
 * The storefront sends whole products, four times as much as is read: all of it would travel with the page. Search engines
 * find the descriptions in the listings and on the products' own pages.
 */
export const keepSegment = ({ products, looks, ...segment }: HomepageSegment): HomepageSegment => ({
  ...segment,
  products: products.map(product => keepProduct(product)),
  looks: looks.map(look => look.map(keepWorn)),
})
