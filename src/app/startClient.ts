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
    /** What a server rendering leaves in the page. Without `isRendered`, the page is still to be prepared here. */
    __INITIAL_STATE__?: Partial<State> & { isRendered?: boolean }
    /** What was pressed before the app was there: buttons, or nothing that acts. */
    earlyPresses?: (HTMLElement | null)[]
    /** "Back" was pressed before the app was there: the page before is on its way. */
    isLeaving?: boolean
  }
}

/** Lets the browser answer the customer between two steps of the start, each of which takes a phone a while. */
const pause = () => new Promise(resolve => setTimeout(resolve))

/** Covers the window from the first attempt on, until one succeeds. */
let splash: Promise<undefined | (() => void)> | undefined
const loadSplash = () =>
  import('./showSplash').then(
    ({ showSplash }) => showSplash(),
    () => (splash = undefined),
  )

export async function startClient(): Promise<Application> {
  // The customer is known in the browser alone, so what the server holds of one is never taken over.
  const { isRendered = false, config, user: _, ...initialState } = window.__INITIAL_STATE__ ?? {}
  if (!isRendered) splash ??= loadSplash()
  mergeConfig(buildConfig, config)
  const application = await buildApp({ config: buildConfig, initialState, isRendered })
  const { app, store, router } = application
  await pause()

  if (!isRendered) await (await import('./startUnrendered')).startUnrendered(application)

  app.use(router)
  await router.isReady().catch(error => {
    router.options.history.destroy() // the next attempt has its own
    throw error
  })
  await pause()
  if (import.meta.env.VITE_TARGET === 'browser') router.onError((_, to) => openOnServer(to.fullPath))
  if (isRendered) {
    await loadMainPart(application)
    await pause()
  }
  if (window.isLeaving) return new Promise(() => {}) // another page is about to load: this one would only flicker
  ignoreStrayTaps()
  app.mount('#app')
  // From now on the app itself hears what is pressed, and the router looks after "back".
  window.onclick = window.onpopstate = null
  await pause()
  repeatEarlyPresses()
  startTrackers()
  if (import.meta.env.VITE_TARGET === 'browser') loadShop()
  void splash?.then(hideSplash => hideSplash?.())
  // The address may have named another city to the server than this device remembers.
  const { currentCity } = store.state.geo
  if (isRendered && currentCity.prefix_url) store.commit('geo/UPDATE_CURRENT_CITY', currentCity)
  // The storefront may have failed just when the server asked for the menus.
  if (!store.state.ui.lastRenderedLayout) loadMenus(application).catch(() => {})
  // Each of its steps logs its own failure.
  startSession(store).catch(() => {})
  if (import.meta.env.VITE_TARGET === 'browser') setTimeout(settle, 5000, application, isRendered)
  setTimeout(
    () => import('./prompts/startPrompts').then(prompts => prompts.startPrompts(application)).catch(() => {}),
    5000,
  )
  window.addEventListener('online', () => store.dispatch('basket/fetchShortCartInfo'))
  return application
}

/** All that was drawn comes alive at once: what is pressed in one part may count in another. */
async function loadMainPart({ store, router }: Application) {
  const page = router.currentRoute.value.matched[0]?.components?.default
  if (page && 'mainPart' in page && page.mainPart) await loadBlock(page.mainPart(store))
  // Last, since one of them asks the storefront at once: the page is to come alive before the answer.
  await registerFoundModules(store)
}

function repeatEarlyPresses() {
  const { earlyPresses = [] } = window
  // In a task of its own: sleeping parts listen only then.
  setTimeout(pressAgain, 0, earlyPresses.reduce(addPress, []))
}

async function loadMenus({ store, router }: Application) {
  const { loadLayoutData } = await import('./preparePage')
  await loadLayoutData({ currentLayout: router.currentRoute.value.meta.layout ?? 'default', store })
}

/** What can wait until the page has settled. Who is offline by then gets it at the next visit. */
function settle(application: Application, isRendered: boolean) {
  const ignore = () => {}
  import('./followOtherTabs').then(tabs => tabs.followOtherTabs()).catch(ignore)
  import('./watchSiteVersion').then(versions => versions.watchSiteVersion(application.store)).catch(ignore)
  if (isRendered) import('./probeMedia').then(probes => probes.probeMediaForNextPage(application)).catch(ignore)
  if (import.meta.env.PROD)
    import('./registerServiceWorkers').then(workers => workers.registerServiceWorkers(application.store)).catch(ignore)
}
