import { AsyncLocalStorage } from 'node:async_hooks'
import { toRaw } from 'vue'
import { renderToString, type SSRContext } from 'vue/server-renderer'
import { keepApplicationIn, type RenderContext, runWith } from '@/core/application'
import type { City } from '@/core/City'
import { type BuildConfig, clientConfig } from '@/core/config'
import { isEqual } from '@/core/isEqual'
import { onePageAtATime } from '@/core/onePageAtATime'
import { senderOf } from '@/core/senderOf'
import { geo } from '@/data/modules/geo'
import { ui } from '@/data/modules/ui'
import { browserOf } from '@/data/modules/user/buildDeviceId'
import { coreModules } from '@/data/registerCoreStoreModules'
import type { State, Store } from '@/data/store'
import { buildApp } from './buildApp'
import { deviceOf } from './deviceOf'
import { isInstallBannerDue } from './isInstallBannerDue'
import { resolveInitialCity } from './resolveInitialCity'

export interface PageRequest {
  /** Path and query. */
  url: string
  cookies: Record<string, string>
  userAgent: string
  accept: string
  userIp: string
  /** The version of the files that browsers get. */
  version: string
  config: BuildConfig
  cities: City[]
  /** The shop's setting that allows videos among the pictures. */
  isVideoAllowed: boolean
  /** Whether pictures come from the static domain. */
  isStaticDomainActive: boolean
  /** Aborted when nobody waits for the page any more. */
  deadline: AbortSignal
}

export interface RenderedPage {
  status: number
  redirect?: string
  /** The content of "#app". */
  html: string
  /** The text for `__INITIAL_STATE__`, safe inside a script element. */
  state: string
  /** Title, meta tags and links. */
  head: string
  /** Source files of the components that were drawn. */
  modules: string[]
  /** Source files of blocks that wake later (`sleepingBlocks.ts`). */
  lateModules: string[]
}

/** The server renders many pages at the same time, each with its own application. */
keepApplicationIn(new AsyncLocalStorage())

export const renderPage = (request: PageRequest): Promise<RenderedPage> => runWith(undefined, () => render(request))

async function render(request: PageRequest): Promise<RenderedPage> {
  // Without the cities, addresses can't be read. The browser may still get them, so it prepares the page.
  if (!request.cities.length) throw new Error('The cities are not known')
  const page: RenderedPage = { status: 200, html: '', state: '', head: '', modules: [], lateModules: [] }
  const context: RenderContext = {
    cookies: request.cookies,
    deadline: request.deadline,
    setStatus(code) {
      page.status = code
    },
    redirectWithMiddlewareFinish({ path, code }) {
      page.status = code
      page.redirect = path
    },
  }
  await onePageAtATime(senderOf(request.userIp), () => !request.deadline.aborted)
  request.deadline.throwIfAborted()
  const { app, store, router, head } = await buildApp({ config: withCities(request), context })
  await fillStore(store, request)

  // Without a handler, the router would print failures. The server logs them anyway.
  router.onError(() => {})
  app.use(router)
  await router.push(request.url)
  const { name, fullPath, redirectedFrom } = router.currentRoute.value
  if (redirectedFrom && redirectedFrom.fullPath !== fullPath) {
    context.redirectWithMiddlewareFinish({ path: fullPath, code: 302 })
  }
  if (page.redirect) return page
  if (context.isStorefrontDown) throw new Error('The storefront could not be reached')
  if (name === 'page-not-found') {
    page.status = 404
    store.commit('ui/setErrorStatus', 404)
  }

  await onePageAtATime()
  request.deadline.throwIfAborted()
  const drawn: SSRContext & { modules: Set<string>; lateModules?: Set<string> } = { modules: new Set() }
  page.html = await renderToString(app, drawn)
  page.modules = [...drawn.modules]
  page.lateModules = [...(drawn.lateModules ?? [])]
  page.head = head.render()
  const { route: _, version: __, storeView: ___, __DEMO_MODE__: ____, user: _____, ...state } = store.state
  const { attribute, ...others } = { ...state, ...findChanges(state) }
  page.state = serialize({
    // `attribute` comes first, which compresses best: the filters of a listing repeat parts of its lists.
    attribute,
    ...others,
    config: clientConfig(state.config),
    isRendered: true,
  })
  return page
}

/** Of the modules that every page has, only the values that have changed: a browser begins with the same ones. */
function findChanges(state: Partial<State>) {
  const changes = Object.entries(coreModules).map(([key, module]) => {
    const first = module.state() as Record<string, unknown>
    const now = Object.entries(toRaw(state[key as keyof State] ?? {}))
    return [key, Object.fromEntries(now.filter(([name, value]) => !isEqual(value, first[name])))]
  })
  return Object.fromEntries(changes)
}

/** The state for a page that could not be rendered: the browser prepares the page from it. */
export const unrenderedState = (request: Omit<PageRequest, 'deadline'>): string =>
  serialize({
    config: clientConfig(withCities(request)),
    geo: { ...geo.state(), availableCities: request.cities },
    ui: ui.state(),
  })

const withCities = ({ config, cities }: Pick<PageRequest, 'config' | 'cities'>): BuildConfig => ({
  ...config,
  bxCity: { ...config.bxCity, cityList: cities },
})

/** A script element ends at "</script", so the text mustn't contain "<". `toRaw` makes this four times as fast. */
const serialize = (state: object) => JSON.stringify(state, (_, value) => toRaw(value)).replaceAll('<', '\\u003c')

async function fillStore(store: Store, request: PageRequest) {
  const { url, cities, userAgent, cookies, userIp, accept, isVideoAllowed, isStaticDomainActive, version } = request
  store.commit('user/SET_SERVER_USER_IP', userIp)
  await store.dispatch('versions/initVersionOnServer', version)
  store.commit('geo/UPDATE_AVAILABLE_CITES', cities)
  resolveInitialCity(store, url)
  store.commit('ui/setShowInstallBanner', isInstallBannerDue(userAgent, cookies))
  await store.dispatch('client-device/setCurrentDevice', deviceOf(userAgent))
  await store.dispatch('client-device/setCurrentBrowser', browserOf(userAgent))
  await store.dispatch('client-device/updSupportWebPStatus', accept.includes('image/webp'))
  await store.dispatch('client-device/updRenderVideoOnSiteStatus', isVideoAllowed)
  store.commit('configs/SET_IS_STATIC_DOMAIN_ACTIVE', isStaticDomainActive)
}
