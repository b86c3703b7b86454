import type { RouteLocationNormalized } from 'vue-router'
import { getApplication } from '@/core/application'

/** Leads customers who are signed in away from the pages for signing in. */
export function passSignIn(to: RouteLocationNormalized, from: RouteLocationNormalized) {
  const { store, router } = getApplication()
  if (!store.getters['user/isLoggedIn']) return true
  return {
    path: from.query.back === 'cart' ? '/cart' : '/customer/account',
    // If "back" has led here, a new history entry would let it lead here again and again.
    replace: router.options.history.location === to.fullPath,
  }
}
