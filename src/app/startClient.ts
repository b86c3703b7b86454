import { startTrackers } from '@/analytics/startTrackers'
import type { Application } from '@/core/application'
import { buildConfig, mergeConfig } from '@/core/config'
import { registerFoundModules } from '@/data/lazyModules'
import type { State } from '@/data/store'
import { addPress, pressAgain } from '@/ui/holdPresses'
import { ignoreStrayTaps } from '@/ui/ignoreStrayTaps'
import { loadBlock } from '@/ui/whenShown'
import { buildApp } from './buildApp'
import { loadShop } from './loadShop'
import { openOnServer } from './openOnServer'
import { startSession } from './startSession'

declare global {
  interface Window {
    /** The state that a server puts into the page. Without `isRendered`, the browser still has to prepare the page. */
    __INITIAL_STATE__?: Partial<State> & { isRendered?: boolean }
    /** What was pressed before the app had started. Null stands for a press on nothing that can be pressed. */
    earlyPresses?: (HTMLElement | null)[]
    /** "Back" was pressed before the app had started, so the browser is loading the page before. */
    isLeaving?: boolean
  }
}

/**
 * A pause between two steps of the start: each keeps a phone busy for a while, and the browser can react in between.
 */
const pause = () => new Promise(resolve => setTimeout(resolve))

/** The cover of the window. It stays from the first attempt until one succeeds. */
let splash: Promise<undefined | (() => void)> | undefined
const loadSplash = () =>
  import('./showSplash').then(
    ({ showSplash }) => showSplash(),
    () => (splash = undefined),
  )

export async function startClient(): Promise<Application> {
  // Only the browser knows the customer, so the server's `user` is never taken over.
  const { isRendered = false, config, user: _, ...initialState } = window.__INITIAL_STATE__ ?? {}
  if (!isRendered) splash ??= loadSplash()
  mergeConfig(buildConfig, config)
  const application = await buildApp({ config: buildConfig, initialState, isRendered })
  const { app, store, router } = application
  await pause()

  if (!isRendered) await (await import('./startUnrendered')).startUnrendered(application)

  app.use(router)
  await router.isReady().catch(error => {
    router.options.history.destroy() // the next attempt makes its own
    throw error
  })
  await pause()
  if (import.meta.env.VITE_TARGET === 'browser') router.onError((_, to) => openOnServer(to.fullPath))
  if (isRendered) {
    await loadMainPart(application)
    await pause()
  }
  if (window.isLeaving) return new Promise(() => {}) // another page is loading: this one would only flicker
  ignoreStrayTaps()
  app.mount('#app')
  // From now on, the app itself reacts to presses, and the router to "back".
  window.onclick = window.onpopstate = null
  await pause()
  repeatEarlyPresses()
  startTrackers()
  if (import.meta.env.VITE_TARGET === 'browser') loadShop()
  void splash?.then(hideSplash => hideSplash?.())
  // The server has taken the city from the address, and this device may remember another one.
  const { currentCity } = store.state.geo
  if (isRendered && currentCity.prefix_url) store.commit('geo/UPDATE_CURRENT_CITY', currentCity)
  // The server may have failed to load the menus.
  if (!store.state.ui.lastRenderedLayout) loadMenus(application).catch(() => {})
  // Its steps log their own failures.
  startSession(store).catch(() => {})
  if (import.meta.env.VITE_TARGET === 'browser') setTimeout(settle, 5000, application, isRendered)
  setTimeout(
    () => import('./prompts/startPrompts').then(prompts => prompts.startPrompts(application)).catch(() => {}),
    5000,
  )
  window.addEventListener('online', () => store.dispatch('basket/fetchShortCartInfo'))
  return application
}

/** All parts that were drawn wake together, since a press in one may matter in another. */
async function loadMainPart({ store, router }: Application) {
  const page = router.currentRoute.value.matched[0]?.components?.default
  if (page && 'mainPart' in page && page.mainPart) await loadBlock(page.mainPart(store))
  // Last, because one of the modules sends a request at once: the page has to wake before the answer.
  await registerFoundModules(store)
}

function repeatEarlyPresses() {
  const { earlyPresses = [] } = window
  // A moment later: only then do sleeping parts listen.
  setTimeout(pressAgain, 0, earlyPresses.reduce(addPress, []))
}

async function loadMenus({ store, router }: Application) {
  const { loadLayoutData } = await import('./preparePage')
  await loadLayoutData({ currentLayout: router.currentRoute.value.meta.layout ?? 'default', store })
}

/** Starts what can wait until the page has come to rest. If the customer is offline by then, the next visit does it. */
function settle(application: Application, isRendered: boolean) {
  const ignore = () => {}
  import('./followOtherTabs').then(tabs => tabs.followOtherTabs()).catch(ignore)
  import('./watchSiteVersion').then(versions => versions.watchSiteVersion(application.store)).catch(ignore)
  if (isRendered) import('./probeMedia').then(probes => probes.probeMediaForNextPage(application)).catch(ignore)
  if (import.meta.env.PROD)
    import('./registerServiceWorkers').then(workers => workers.registerServiceWorkers(application.store)).catch(ignore)
}
