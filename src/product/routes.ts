/*
 * Declares the product page's address, with an optional prefix, and loads the page's code only on
 * demand.
 */
import { defineRoutes } from '@/core/defineRoutes'

const ProductPage = () => import('./ProductPage.vue')

export const productRoutes = defineRoutes([
  {
    name: 'product',
    path: '/:prefix_url?/product/:url_key(.+)',
    component: ProductPage,
    meta: { rootComponent: 'product' },
  },
])
