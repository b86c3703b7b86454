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
    /** Loads the page's data. The page before stays until that is there, or until there is something to see. */
    asyncData?: (given: {
      store: Store
      route: RouteLocationNormalized
      /** On the server only. */
      context?: RenderContext
      /** The first look can be drawn: the page opens, and the rest of its data comes while it shows. */
      openNow: () => void
    }) => Promise<unknown>
    /** Most of what the page shows (`mainPart` in `ui/sleepingBlocks.ts`). */
    mainPart?: (store: Store) => Component
    /** A layout's own data: menus and content blocks. */
    asyncDataLayout?: (given: { store: Store }) => Promise<unknown>
  }
}

/**
 * Before a page shows, its feature modules and its own data are there; what could not load, the page says. Menus may
 * come later. Gives the place to open instead, if any.
 */
export async function preparePage(
  application: Application,
  to: RouteLocationNormalized,
  from: RouteLocationNormalized,
) {
  const { store, router, context } = application
  if (isServer) await store.dispatch('url/setRootComponentTag', to.meta.rootComponent ?? '')
  else {
    // A start without a connection found no cities.
    if (from !== START_LOCATION && !store.state.geo.availableCities.length) {
      await (await import('./prepareCities')).prepareCities(store, () => to.path)
    }
    const path = pathInCurrentCity(to, store)
    if (path !== to.path) return moveTo(path, to, router)
    // On the first page the start of the session loads the cart.
    if (from !== START_LOCATION) {
      tellOfPage(application, to, from)
      await store.dispatch('url/setIsClientRouting', true)
      new UserSessionStarter(store).initShortCartOnChangeRouteIfNeed({ to }).catch(() => {})
    }
  }
  await registerLazyModulesForRoute(to.meta.rootComponent, store.state.config)
  // Of two quick taps the second may have its code first: the other one must not prepare its page afterwards.
  if (application.wantedPage !== to) return

  // The server never knows who is there: `ClosedPage` opens this address once more when the browser does.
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

/** A page belongs to the current city: another city's prefix in front of it is replaced. */
function pathInCurrentCity(to: RouteLocationNormalized, { state, getters }: Store): string {
  const current = getters['geo/getPrefixUrl']
  const isHome = to.meta.rootComponent === 'home'
  const prefix = String(to.params.prefix_url || (isHome && to.path !== '/' ? to.path.slice(1) : ''))
  // While no cities are known, nobody can say whose prefix it is.
  if (!prefix || prefix === current || !state.geo.availableCities.length) return to.path
  const path = to.path.replace(`/${prefix}`, current && `/${current}`)
  return path.startsWith('/') ? path : `/${path}`
}

/** A navigation goes on to another path. After "back" and "forward" the history stands at the old one already. */
export const moveTo = (path: string, { fullPath, query, hash }: RouteLocationNormalized, router: Router) => ({
  path,
  query,
  hash,
  replace: router.options.history.location === fullPath,
})

const layoutsLoading = new WeakMap<Store, Promise<void>>()

/** A layout's data is loaded once, until another layout with data of its own has been shown. */
export async function loadLayoutData({ currentLayout, store }: { currentLayout: string; store: Store }) {
  if (store.state.ui.lastRenderedLayout === currentLayout) return
  const layout = await loadLayout(currentLayout)
  if (!layout.asyncDataLayout) return
  // A storefront that hangs isn't asked again at each link.
  const loading =
    layoutsLoading.get(store) ??
    layout.asyncDataLayout({ store }).then(() => store.dispatch('ui/updateLastRenderedLayout', currentLayout))
  layoutsLoading.set(store, loading)
  await loading.finally(() => layoutsLoading.delete(store))
}

/** What is not there is a missing page; any other failure leaves the page to the browser, which tries again. */
function failOnServer(error: unknown, store: Store, context: RenderContext) {
  if (!isMissing(error)) throw error
  context.setStatus(404)
  store.commit('ui/setErrorStatus', 404)
}
