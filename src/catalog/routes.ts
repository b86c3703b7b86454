/*
 * Maps the addresses of the catalogue, brands and search to their pages. The page components are
 * import functions, so a page's code loads when its route is first opened.
 */
import { defineRoutes } from '@/core/defineRoutes'

const Catalog = () => import('./menu/Catalog.vue')
const Category = () => import('./Category.vue')
const Brands = () => import('./Brands.vue')
const Brand = () => import('./Brand.vue')
const Search = () => import('./Search.vue')

const catalog = { rootComponent: 'catalog' }

/**
 * `:slug(catalog)` matches that word alone, while `:slug(.+)` needs something after the slash and
 * may span several parts: `/kazan/catalog` opens the menu, `/kazan/catalog/a/b` a category with
 * the slug `a/b`.
 */
export const catalogRoutes = defineRoutes([
  {
    name: 'categoryCmsPage',
    path: '/catalogCms/:slug',
    component: Catalog,
    meta: catalog,
    props: { title: 'Catalog' },
    alias: ['/:slug(catalog)', '/:prefix_url?/:slug(catalog)'],
  },
  { name: 'category', path: '/:prefix_url?/catalog/:slug(.+)', component: Category, meta: catalog },
  { name: 'brandsList', path: '/:prefix_url?/brands', component: Brands, meta: catalog },
  { name: 'brands', path: '/:prefix_url?/brands/:slug(.+)', component: Brand, meta: catalog },
  { name: 'search', path: '/:prefix_url?/catalogsearch/result', component: Search, meta: catalog },
  {
    name: 'filtered-search',
    path: '/:prefix_url?/catalogsearch/result/:searchFilters(.+)',
    component: Search,
    meta: catalog,
  },
])
