import type { RouteLocationNormalized } from 'vue-router'
import { getStore } from '@/core/application'
import { isFromSisterShop } from '../../sisterShopVisit'

const fragments = [
  '/cart',
  '/checkout',
  '/customer',
  '/payment',
  '/sale-condition',
  '/return',
  '/about/contacts',
  '/shops',
  '/job/view',
  '/services/cards',
  '/services/atelier',
  '/services/credit',
  '/rassrochka-cards',
]

/** Who came from the sister shop, to a cart, account or service page of ours, gets its home page in place of ours. */
export function urlRouteGuard(to: RouteLocationNormalized, from: RouteLocationNormalized) {
  const { state, getters } = getStore()
  const { crossDomainHost, isMobileApp } = state.config
  if (!crossDomainHost || isMobileApp) return true
  if (!String(to.name).includes('home') || !fragments.some(fragment => from.path.includes(fragment))) return true
  if (!isFromSisterShop()) return true

  const token = getters['user/getUserToken'] || 'no-token'
  location.assign(`${crossDomainHost}/?user-token=${encodeURIComponent(token)}`)
  return false
}
