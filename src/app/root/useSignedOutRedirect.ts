import { onScopeDispose, watch } from 'vue'
import { useRoute, useRouter } from 'vue-router'
import { getApplication } from '@/core/application'
import { useStore } from '@/data/store'

/**
 * Leads home once nobody is signed in any more: after a sign-out from every page, after the end of a session only from
 * those that show what belongs to the customer. Who signs in there comes to the page that was left, or was closed to
 * them as a guest.
 */
export function useSignedOutRedirect() {
  const { getters } = useStore()
  const application = getApplication()
  const route = useRoute()
  const router = useRouter()
  let hasSignedOut = false
  /** The page that opens after the sign-in, while the customer is at home. */
  let left: { path: string; hash: string } | undefined

  const isHome = () => route.meta.rootComponent === 'home'
  const isPersonal = () => !!route.meta.requiresAuth || /^\/(cart|wishlist|checkout)\b/.test(route.path)

  function leadHome() {
    const { path, query, hash } = route
    left = hasSignedOut ? undefined : { path, hash }
    // The query stays, since a letter's link may also bring a coupon.
    return isPersonal() ? router.replace({ path: '/', query }) : router.push('/')
  }

  async function explain() {
    // The end of the session may have said so already.
    if (getters['notification/notifications'].some(({ hasNoTimeout, action2 }) => hasNoTimeout && action2)) return
    const { askToSignIn } = await import('@/data/modules/user/askToSignIn')
    askToSignIn('Войдите, чтобы открыть эту страницу', 'Закрытая страница')
  }
  /** For a first page that has turned out to be closed to whoever is there. */
  function turnAway() {
    if (!hasSignedOut) explain()
    return leadHome()
  }

  const stop = router.afterEach(({ redirectedFrom: wanted }, _, failure) => {
    if (failure) return
    if (!isHome()) left = undefined
    else if (wanted?.meta.requiresAuth) {
      left = { path: wanted.path, hash: wanted.hash }
      explain()
    }
  })
  onScopeDispose(stop)

  watch(
    () => getters['user/getUserToken'],
    token => {
      if (token) return
      hasSignedOut = !application.interrupted
      if (!isHome() && (hasSignedOut || isPersonal())) leadHome()
    },
  )
  watch(
    () => getters['user/isLoggedIn'],
    isLoggedIn => {
      if (!isLoggedIn) return
      hasSignedOut = false
      if (left) router.replace({ ...left, query: route.query })
    },
  )
  return { turnAway }
}
