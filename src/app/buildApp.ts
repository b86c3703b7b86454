import { createApp, createSSRApp } from 'vue'
import {
  createMemoryHistory,
  createRouter,
  createWebHashHistory,
  createWebHistory,
  isNavigationFailure,
  NavigationFailureType,
  type RouteLocationNormalized,
  type Router,
  START_LOCATION,
} from 'vue-router'
import { type Application, isServer, type RenderContext, setApplication } from '@/core/application'
import { createBus } from '@/core/bus'
import type { BuildConfig } from '@/core/config'
import { i18n } from '@/core/i18n'
import { createHead } from '@/core/useHead'
import { initTaskClients } from '@/data/clients/initTaskClients'
import { loadLazyModule, registerAllLazyModules, registerLazyModulesForRoute } from '@/data/lazyModules'
import { registerCoreStoreModules } from '@/data/registerCoreStoreModules'
import { createStore, type State, type Store } from '@/data/store'
import { focusClean } from '@/ui/focusClean'
import { closeCovers } from './closeCovers'
import { loadLayout } from './layouts/layouts'
import RootComponent from './RootComponent.vue'
import { createRoutes, isClaimed } from './routes'

interface AppOptions {
  config: BuildConfig
  /** States of the store's modules that a server has put into the page. */
  initialState?: Partial<State>
  /** A server has drawn the first page and loaded its data, which are taken over as they are. */
  isRendered?: boolean
  /** On the server only. */
  context?: RenderContext
}

/** Makes an application, ready for its first navigation. In a browser, `app.use(router)` starts that. */
export async function buildApp(options: AppOptions): Promise<Application> {
  const { config, initialState, isRendered = false, context } = options
  const rootState = {
    config,
    version: import.meta.env.VITE_VERSION ?? '',
    storeView: { storeCode: config.defaultStoreCode, i18n: config.i18n },
    __DEMO_MODE__: config.demomode === true,
  }
  const store = createStore({ renderedAt: Date.now(), ...initialState, ...rootState }, loadLazyModule)
  const router = createAppRouter(config.isMobileApp, isRendered)
  const app = (isServer || isRendered ? createSSRApp : createApp)(RootComponent)
  const application = { app, store, router, head: createHead(), bus: createBus(), context } as Application
  setApplication(application)

  catchLostPages(router)
  keepRoute(store, router)
  Object.assign(application, await initTaskClients())
  await registerCoreStoreModules(store)
  if (config.isMobileApp) await registerAllLazyModules()
  else await registerLazyModulesForRoute(store.state.url.rootComponentTag, config)

  if (!isServer && !isRendered) {
    const { prepareCities } = await import('./prepareCities')
    await prepareCities(store, () => router.options.history.location)
  }
  for (const route of createRoutes(config, store.state.ui.cms_routes)) router.addRoute(route)
  guardPages(application, isRendered)
  closeCovers(router, store)

  app.directive('focus-clean', focusClean)
  app.use(store).use(i18n).use(application.head)
  application.bus.$emit('application-after-init', app)
  return application
}

function createAppRouter(isMobileApp: boolean, isRendered: boolean) {
  /**
   * Where the customer left each page, by its place in the history. vue-router notes that only when the next page is
   * ready: by then, a listing may be shorter, because the store has the next products already.
   */
  const left = new Map<number, { left: number; top: number }>()
  let shown = 0
  let isSamePlace = false

  const router = createRouter({
    history: isServer ? createMemoryHistory() : isMobileApp ? createWebHashHistory('/') : createWebHistory('/'),
    routes: [],
    scrollBehavior(to, from, saved) {
      // Don't scroll to the top when hydrating, or when a page only rewrites its own address.
      const isSamePage = from === START_LOCATION ? isRendered : from.path === to.path && isSamePlace
      if (isSamePage) return saved ?? false
      // The browser stops below the fixed header by itself.
      if (to.hash) return void document.getElementById(to.hash.slice(1))?.scrollIntoView()
      return saved ? (left.get(history.state.position) ?? saved) : { left: 0, top: 0 }
    },
  })
  if (isServer) return router
  router.beforeEach(() => void left.set(shown, { left: scrollX, top: scrollY }))
  router.afterEach((_to, _from, failure) => {
    const { history } = router.options
    const position = Number(history.state.position)
    if (!failure) {
      isSamePlace = position === shown
      shown = position
    } else if (position !== shown && isNavigationFailure(failure, NavigationFailureType.duplicated)) {
      // After "back", the customer has pressed a link to the page that still shows: its address has to return.
      history.go(shown - position, false)
    }
  })
  return router
}

/** A page from the server is complete. For all others, the code that prepares them loads when it is first needed. */
function guardPages(application: Application, isRendered: boolean) {
  const { router, store } = application
  const waiting: (() => void)[] = []
  application.whenArrived = tell => waiting.push(tell)
  const tellOfWait = () => store.commit('ui/setPageOnItsWay', !!application.wantedPage)
  function endWait() {
    application.wantedPage = undefined
    tellOfWait()
    for (const tell of waiting.splice(0)) tell()
  }
  router.beforeEach(async (to, from) => {
    application.wantedPage = to
    if (from !== START_LOCATION) tellOfWait()
    if (isClaimed(to, store.state.config)) return
    return (await import('./findContentRoute')).findContentRoute(application, to)
  })
  router.beforeResolve(async (to, from) => {
    await loadLayout(to.meta.layout)
    if (isRendered && from === START_LOCATION) return
    const { preparePage } = await import('./preparePage')
    return preparePage(application, to, from)
  })
  router.afterEach((_to, _from, failure) => {
    // A cancelled navigation has been replaced by another one, which ends the wait.
    if (!isNavigationFailure(failure, NavigationFailureType.cancelled)) endWait()
  })
  router.onError((_error, to) => {
    if (to === application.wantedPage) endWait()
  })
}

/** `openOnServer` deals with pages that don't open, so callers of `push` and `replace` needn't catch the failure. */
function catchLostPages(router: Router) {
  for (const way of ['push', 'replace'] as const) {
    const lead = router[way]
    router[way] = to => {
      const opened = lead(to)
      opened.catch(() => {})
      return opened
    }
  }
}

function keepRoute(store: Store, router: Router) {
  const keep = ({ name, path, fullPath, params, query, hash, meta }: RouteLocationNormalized) => ({
    name,
    path,
    fullPath,
    params,
    query,
    hash,
    meta,
  })
  store.state.route = keep(router.currentRoute.value)
  router.afterEach((to, from, failure) => {
    if (!failure) store.state.route = { ...keep(to), from: keep(from) }
  })
}
