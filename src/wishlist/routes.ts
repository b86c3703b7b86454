/*
 * Maps `/wishlist` to a page that is loaded by dynamic import.
 */
import { defineRoutes } from '@/core/defineRoutes'

const Wishlist = () => import('./Wishlist.vue')

export const wishlistRoutes = defineRoutes([
  { name: 'wishlist', path: '/wishlist', component: Wishlist, meta: { rootComponent: 'wishlist' } },
])
