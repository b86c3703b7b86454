import { isNavigationFailure, NavigationFailureType, type RouteLocationNormalized, type Router } from 'vue-router'
import { wasAsked } from '@/core/newestOnly'
import { listingQuestion } from '@/data/modules/category/listingQuestion'
import type { Store } from '@/data/store'

interface Navigation {
  /** Where a navigation is under way to. */
  target?: RouteLocationNormalized
}
const navigations = new WeakMap<Router, Navigation>()

/**
 * A choice that is taken back while it still loads leads to the address that is still open. The router then cancels the
 * other navigation and does no more; but that one has changed the store, so the page is prepared again.
 */
function follow(router: Router) {
  const navigation: Navigation = {}
  router.beforeEach(to => {
    navigation.target = to
  })
  router.afterEach((to, _, failure) => {
    const isTakenBack = navigation.target && isNavigationFailure(failure, NavigationFailureType.duplicated)
    if (to === navigation.target || isTakenBack) navigation.target = undefined
    if (isTakenBack && isListing(to)) prepareAgain(router, to)
  })
  return navigation
}
const prepareAgain = (router: Router, { path, query, hash }: RouteLocationNormalized) =>
  void router.replace({ path, query, hash, force: true })
const isListing = ({ meta }: RouteLocationNormalized) => meta.rootComponent === 'catalog'

/** The listing's address with the choices that are still loading: the next choice joins them. */
export function getListingAddress(router: Router) {
  const { target } = navigations.get(router) ?? {}
  const shown = router.currentRoute.value
  return target && isListing(target) ? target : shown
}

/** Every page of a listing calls this once it is alive. */
export function followListingNavigation(router: Router, { state }: Store) {
  if (!navigations.has(router)) navigations.set(router, follow(router))
  // The server waits only a moment for filters and menus. What it had to leave out comes now.
  const { lastShowedCatalogFullPath, preparedListing } = state.category
  const isRendered = !wasAsked(state, listingQuestion)
  if (isRendered && lastShowedCatalogFullPath && !preparedListing) prepareAgain(router, router.currentRoute.value)
}
