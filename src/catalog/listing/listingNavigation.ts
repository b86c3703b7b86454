import { isNavigationFailure, NavigationFailureType, type RouteLocationNormalized, useRouter } from 'vue-router'
import { getApplication } from '@/core/application'
import { useStore } from '@/data/store'
import { whileShown } from '@/ui/whileShown'

const isListing = ({ meta }: RouteLocationNormalized) => meta.rootComponent === 'catalog'

/**
 * The listing's address, with choices that are still loading, so that the next choice is added to them. With `start`,
 * only an address that begins so counts as the listing's.
 */
export function getListingAddress(start = '') {
  const { router, wantedPage } = getApplication()
  return wantedPage && isListing(wantedPage) && wantedPage.path.startsWith(start)
    ? wantedPage
    : router.currentRoute.value
}

/** Every listing's page calls this: if the store lacks a part of the listing, the page is prepared again. */
export function useWholeListing() {
  const { state } = useStore()
  const router = useRouter()
  const prepareAgain = ({ path, query, hash }: RouteLocationNormalized) =>
    void router.replace({ path, query, hash, force: true })

  whileShown(() => {
    // The server waits only a moment for filters and menus. What it had to leave out comes now.
    const { lastShowedCatalogFullPath, currentCatalogPageKey } = state.category
    if (lastShowedCatalogFullPath && !currentCatalogPageKey) prepareAgain(router.currentRoute.value)
    // Taking back a choice that still loads leads to the address that is already open, where the router does nothing.
    return router.afterEach((to, _, failure) => {
      const isTakenBack = isNavigationFailure(failure, NavigationFailureType.duplicated)
      if (isTakenBack && isListing(to) && !state.category.lastShowedCatalogFullPath) prepareAgain(to)
    })
  })
}
