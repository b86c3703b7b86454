import type { RouteLocationNormalized } from 'vue-router'
import { deviceStorage } from '@/core/deviceStorage'
import type { Store } from '../../store'

/**
 * Turns guests away from closed pages. While it isn't known yet who is there, the page opens, and `ClosedPage` decides
 * later.
 */
export function requiresAuthGuard({ state }: Store, to: RouteLocationNormalized, from: RouteLocationNormalized) {
  const { local_data_loaded, token, current } = state.user
  const isGuest = local_data_loaded && !token && !current
  if (!to.meta.requiresAuth || !isGuest || to.fullPath === from.fullPath) return true
  deviceStorage.setItem('redirect', from.path)
  import('../user/askToSignIn').then(asking => asking.explainClosedPage()).catch(() => {})
  return { path: '/', state: { wanted: to.path } }
}
