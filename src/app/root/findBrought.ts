import type { RouteLocationNormalized } from 'vue-router'
import { tabStorage } from '@/core/tabStorage'

/**
 * What a link brings besides its page. The page's first script also keeps it in `tabStorage`: if the customer follows
 * another link before the app has started, the next page finds it there.
 */
export const findBrought = ({ query }: Pick<RouteLocationNormalized, 'query'>, name: 'coupon' | 'confirmed') =>
  String(query[name] ?? tabStorage.getItem(name) ?? '')
