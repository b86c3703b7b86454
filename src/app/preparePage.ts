import type { Component } from 'vue'
import { type RouteLocationNormalized, type RouteRecordNormalized, type Router, START_LOCATION } from 'vue-router'
import { type Application, isServer, type RenderContext } from '@/core/application'
import { optional } from '@/core/optional'
import { registerLazyModulesForRoute } from '@/data/lazyModules'
import type { Store } from '@/data/store'
import { loadLayout } from './layouts/layouts'
import { isMissing, untilLoaded } from './pageFailure'
import { tellOfPage } from './tellOfPage'
import { UserSessionStarter } from './UserSessionStarter'

declare module 'vue' {
  interface ComponentCustomOptions {
    /** Loads the page's data. The page before stays until that is done, or until `openNow` is called. */
    asyncData?: (given: {
      store: Store
      route: RouteLocationNormalized
      /** On the server only. */
      context?: RenderContext
      /** Opens the page as soon as there is something to see. The rest of its data loads while it shows. */
      openNow: () => void
    }) => Promise<unknown>
    /** The component with most of the page (`mainPart` in `ui/sleepingBlocks.ts`). */
    mainPart?: (store: Store) => Component
    /** Loads a layout's own data: menus and content blocks. */
    asyncDataLayout?: (given: { store: Store }) => Promise<unknown>
  }
}

/**
 * Loads the store's modules and the data that a page needs before it shows. If something fails, the page says so. Menus
 * may come later. Gives another place if that has to open instead.
 */
export async function preparePage(
  application: Application,
  to: RouteLocationNormalized,
  from: RouteLocationNormalized,
) {
  const { store, router, context } = application
  if (isServer) await store.dispatch('url/setRootComponentTag', to.meta.rootComponent ?? '')
  else {
    // A start without a connection has found no cities.
    if (from !== START_LOCATION && !store.state.geo.availableCities.length) {
      await (await import('./prepareCities')).prepareCities(store, () => to.path)
    }
    const path = pathInCurrentCity(to, store)
    if (path !== to.path) return moveTo(path, to, router)
    // On the first page, the start of the session loads this number.
    if (from !== START_LOCATION) {
      tellOfPage(application, to, from)
      await store.dispatch('url/setIsClientRouting', true)
      new UserSessionStarter(store).initShortCartOnChangeRouteIfNeed({ to }).catch(() => {})
    }
  }
  await registerLazyModulesForRoute(to.meta.rootComponent, store.state.config)
  // After two quick taps, the second page may be ready first. The first one must not be prepared after it.
  if (application.wantedPage !== to) return

  // The server never knows the customer. In the browser, `ClosedPage` opens this address again.
  const isClosed = to.meta.requiresAuth && !store.getters['user/isLoggedIn']

  await Promise.all([
    optional(() => loadLayoutData({ currentLayout: to.meta.layout ?? 'default', store })),
    ...(isClosed ? [] : to.matched.map(loadPageData)),
  ])

  function loadPageData({ components }: RouteRecordNormalized) {
    const page = components?.default
    if (!page || !('asyncData' in page) || !page.asyncData) return
    const { asyncData } = page
    return new Promise<void>((openNow, fail) => {
      const data = asyncData({ store, route: to, context, openNow: context ? () => {} : openNow })
      const loaded = context
        ? data.catch(error => failOnServer(error, store, context))
        : untilLoaded(application, to, data)
      loaded.then(() => openNow(), fail)
    })
  }
}

/** Replaces another city's prefix by that of the current city. */
function pathInCurrentCity(to: RouteLocationNormalized, { state, getters }: Store): string {
  const current = getters['geo/getPrefixUrl']
  const isHome = to.meta.rootComponent === 'home'
  const prefix = String(to.params.prefix_url || (isHome && to.path !== '/' ? to.path.slice(1) : ''))
  // Without the cities, nobody knows whether it is a city's prefix.
  if (!prefix || prefix === current || !state.geo.availableCities.length) return to.path
  const path = to.path.replace(`/${prefix}`, current && `/${current}`)
  return path.startsWith('/') ? path : `/${path}`
}

/**
 * Continues a navigation at another path. After "back" and "forward", the history already has the old path, which is
 * then replaced.
 */
export const moveTo = (path: string, { fullPath, query, hash }: RouteLocationNormalized, router: Router) => ({
  path,
  query,
  hash,
  replace: router.options.history.location === fullPath,
})

const layoutsLoading = new WeakMap<Store, Promise<void>>()

/** Loads a layout's data, but not again before another layout has been shown. */
export async function loadLayoutData({ currentLayout, store }: { currentLayout: string; store: Store }) {
  if (store.state.ui.lastRenderedLayout === currentLayout) return
  const layout = await loadLayout(currentLayout)
  if (!layout.asyncDataLayout) return
  // If the storefront hangs, the next navigation waits for the same request.
  const loading =
    layoutsLoading.get(store) ??
    layout.asyncDataLayout({ store }).then(() => store.dispatch('ui/updateLastRenderedLayout', currentLayout))
  layoutsLoading.set(store, loading)
  await loading.finally(() => layoutsLoading.delete(store))
}

/** If the storefront has no such page, it is a missing page. After any other failure, the browser tries again. */
function failOnServer(error: unknown, store: Store, context: RenderContext) {
  if (!isMissing(error)) throw error
  context.setStatus(404)
  store.commit('ui/setErrorStatus', 404)
}
