import type { RouteLocationNormalized } from 'vue-router'
import { tabStorage } from '@/core/tabStorage'

/**
 * What a link brings besides its page. The page's first script has kept it in the tab: who follows another link before the
 * app is there finds it on the next page.
 */
export const findBrought = ({ query }: Pick<RouteLocationNormalized, 'query'>, name: 'coupon' | 'confirmed') =>
  String(query[name] ?? tabStorage.getItem(name) ?? '')
