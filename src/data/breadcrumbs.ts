/*
 * Puts the fixed first links before the trail of a page: home and catalogue for a category, home
 * and brands for a brand.
 */
import type { Breadcrumb } from './records/category'

export const homeBreadcrumb: Breadcrumb = { id: 'home', name: 'Интернет-магазин одежды', link: '/' }
export const catalogBreadcrumb: Breadcrumb = { id: 'catalog', name: 'Каталог', link: '/catalog' }
const brandsBreadcrumb: Breadcrumb = { id: 'brands', name: 'Бренды', link: '/brands' }

export const buildCategoryBreadcrumbs = (breadcrumbs: Breadcrumb[]) => [
  homeBreadcrumb,
  catalogBreadcrumb,
  ...breadcrumbs,
]
/**
 * Called without a trail, it ends at the list of brands.
 */
export const buildBrandBreadcrumbs = (breadcrumbs: Breadcrumb[] = []) => [
  homeBreadcrumb,
  brandsBreadcrumb,
  ...breadcrumbs,
]
