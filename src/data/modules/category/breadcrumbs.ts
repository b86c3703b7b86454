/*
 * Builds the breadcrumb trails of search, category, brand and product pages. Each trail that isn't
 * empty begins with the home crumb, and crumbs passed in keep their order after the fixed ones.
 */
import { getManufacturerLabel } from '../../products/getManufacturerLabel'
import type { Breadcrumb } from '../../records/category'
import type { Product } from '../../records/product'

const homeBreadcrumb: Breadcrumb = { id: 'home', name: 'Интернет-магазин одежды', link: '/' }
const catalogBreadcrumb: Breadcrumb = { id: 'catalog', name: 'Каталог', link: '/catalog' }
const brandsBreadcrumb: Breadcrumb = { id: 'brands', name: 'Бренды', link: '/brands' }

/** None for a search without a text. */
export function buildSearchBreadcrumbs(searchText: string): Breadcrumb[] {
  if (!searchText) return []
  return [homeBreadcrumb, { id: 'active-search-breadcrumb', name: `Результаты поиска ${searchText}`, link: '' }]
}
export const buildCategoryBreadcrumbs = (breadcrumbs: Breadcrumb[]) => [
  homeBreadcrumb,
  catalogBreadcrumb,
  ...breadcrumbs,
]
export const buildBrandBreadcrumbs = (breadcrumbs: Breadcrumb[] = []) => [
  homeBreadcrumb,
  brandsBreadcrumb,
  ...breadcrumbs,
]
/** The way to a product's category, with the product itself at the end. */
export function buildProductBreadcrumbs({
  breadcrumbs = [],
  product,
}: {
  breadcrumbs?: Breadcrumb[]
  product: Product | null
}): Breadcrumb[] {
  const { name, product_idfmc = '' } = product ?? {}
  // The name decides for the whole label: without a product or its name, the manufacturer and code
  // are left out too, and the trail still ends in a crumb, with an empty name.
  const ownName = name ? `${name} ${getManufacturerLabel(product)} ${product_idfmc}` : ''
  return [...buildCategoryBreadcrumbs(breadcrumbs), { id: 'active-product-breadcrumb', name: ownName, link: '' }]
}
