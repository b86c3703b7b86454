/*
 * Maps /cart to the cart's page, whose code loads on demand.
 */
import { defineRoutes } from '@/core/defineRoutes'

const Cart = () => import('./Cart.vue')

export const cartRoutes = defineRoutes([
  { name: 'cart', path: '/cart', component: Cart, meta: { rootComponent: 'cart' } },
])
