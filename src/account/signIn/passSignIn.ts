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

/**
 * For pages that open before it is known who the customer is. This device may still know somebody whose session has
 * ended: a letter's link has to work for them, too.
 */
export async function isSignedIn() {
  const { dispatch, getters } = getApplication().store
  await dispatch('user/startSession')
  if (getters['user/isLoggedIn']) await dispatch('user/me').catch(() => {})
  return getters['user/isLoggedIn']
}
