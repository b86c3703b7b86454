import type { RouteLocationNormalized } from 'vue-router'
import { getApplication } from '@/core/application'

/** Who is signed in has nothing to do where others sign in. */
export function passSignIn(to: RouteLocationNormalized, from: RouteLocationNormalized) {
  const { store, router } = getApplication()
  if (!store.getters['user/isLoggedIn']) return true
  return {
    path: from.query.back === 'cart' ? '/cart' : '/customer/account',
    // Who goes back over such a page would else be led forward again and again.
    replace: router.options.history.location === to.fullPath,
  }
}
