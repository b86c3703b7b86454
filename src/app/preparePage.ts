import { type RouteLocationNormalized, type RouteRecordNormalized, type Router, START_LOCATION } from 'vue-router'
import { type Application, isServer, type RenderContext } from '@/core/application'
import { failureText } from '@/core/failureText'
import { registerLazyModulesForRoute } from '@/data/lazyModules'
import { logToElk } from '@/data/logToElk'
import { notify } from '@/data/notify'
import type { Store } from '@/data/store'
import { layoutLoaders } from './layoutLoaders'
import { UserSessionStarter } from './UserSessionStarter'

declare module 'vue' {
  interface ComponentCustomOptions {
    /** Loads the page's data before the navigation is confirmed. */
    asyncData?: (given: { store: Store; route: RouteLocationNormalized; context?: RenderContext }) => Promise<unknown>
    /** The page shows at once, while its data loads. */
    isSkipWaitAsyncData?: boolean
    /** A layout's own data: menus and content blocks. */
    asyncDataLayout?: (given: { store: Store }) => Promise<unknown>
  }
}

/**
 * Before a page shows, its feature modules, its layout's data and its own are there. Gives the place to open instead,
 * if any.
 */
export async function preparePage(
  { store, router, context }: Application,
  to: RouteLocationNormalized,
  from: RouteLocationNormalized,
) {
  if (isServer) await store.dispatch('url/setRootComponentTag', to.meta.rootComponent ?? '')
  else {
    const path = pathInCurrentCity(to, store.getters['geo/getPrefixUrl'])
    if (path !== to.path) return moveTo(path, to, router)
    // On the first page the start of the session loads the cart.
    if (from !== START_LOCATION) {
      await store.dispatch('url/setIsClientRouting', true)
      new UserSessionStarter(store).initShortCartOnChangeRouteIfNeed({ to }).catch(() => {})
    }
  }
  await registerLazyModulesForRoute(to.meta.rootComponent, store.state.config)

  // The server never knows who is there: `ClosedPage` opens this address once more when the browser does.
  const isClosed = to.meta.requiresAuth && !store.getters['user/isLoggedIn']

  await Promise.all([
    loadLayoutData({ currentLayout: to.meta.layout ?? 'default', store }).catch(logLayoutFailure),
    ...(isClosed ? [] : to.matched.map(loadPageData)),
  ])

  async function loadPageData({ components }: RouteRecordNormalized) {
    const page = components?.default
    if (!page || !('asyncData' in page) || !page.asyncData) return
    const data = page.asyncData({ store, route: to, context }).catch(error => {
      if (context) failOnServer(error, store, context)
      else handlePageFailure(error, to)
    })
    if (isServer || !page.isSkipWaitAsyncData) await data
  }
}

/** A page belongs to the current city: another city's prefix in front of it is replaced. */
function pathInCurrentCity(to: RouteLocationNormalized, current: string): string {
  const isHome = to.meta.rootComponent === 'home'
  const prefix = String(to.params.prefix_url || (isHome && to.path !== '/' ? to.path.slice(1) : ''))
  if (!prefix || prefix === current) return to.path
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

/** A layout's data is loaded once, until another layout with data of its own has been shown. */
export async function loadLayoutData({ currentLayout, store }: { currentLayout: string; store: Store }) {
  if (store.state.ui.lastRenderedLayout === currentLayout) return
  const layout = await layoutLoaders[currentLayout as keyof typeof layoutLoaders]?.()
  if (!layout?.asyncDataLayout) return
  await layout.asyncDataLayout({ store })
  await store.dispatch('ui/updateLastRenderedLayout', currentLayout)
}

const logLayoutFailure = (error: unknown) =>
  logToElk({ tags: ['layout', 'client-entry'], message: `Ошибка при загрузке данных макета: ${failureText(error)}` })

/** Data loaders put the kind of query in front: "PRODUCT query returned empty result". */
const isNothingFound = (error: unknown) => failureText(error).indexOf('query returned empty result') > 0

/** Nothing that a page's data does keeps the customer from the page. */
function handlePageFailure(error: unknown, to: RouteLocationNormalized) {
  if (!isNothingFound(error)) return
  void notify(
    'error',
    'Запрошенная страница в данный момент недоступна. Попробуйте позже.',
    'client-entry :: _commonErrorHandler :: В случае, если человек поймал ошибку query returned empty result в процессе рендера страницы',
  )
  logToElk({
    type: 'error',
    tags: ['catalog', 'client-entry'],
    message: `Ошибка при переходе на страницу! Ошибка: ${failureText(error)}`,
    body: { path: to.path, fullPath: location.origin + location.pathname },
  })
}

/** What is not there is a missing page; any other failure leaves the page to the browser, which tries again. */
function failOnServer(error: unknown, store: Store, context: RenderContext) {
  if (!isNothingFound(error)) throw error
  context.setStatus(404)
  store.commit('ui/setErrorStatus', 404)
}
