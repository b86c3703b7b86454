import type { RouteLocationNormalized } from 'vue-router'
import { perfMarkEnd, perfMarkStart, perfTrackExternal } from '@/analytics/trackers'
import { getApplication, getRouter, isServer, type RenderContext } from '@/core/application'
import { failureText } from '@/core/failureText'
import { awaitBriefly } from '@/core/optional'
import { logToElk } from '@/data/log/logToElk'
import type { Store } from '@/data/store'
import { loadListingBlocks, loadListingCode } from './view/listingBlocks'

const builders = {
  category: async () => (await import('./listing/CategoryPageBuilder')).CategoryPageBuilder,
  brand: async () => (await import('./listing/BrandPageBuilder')).BrandPageBuilder,
  search: async () => (await import('./listing/SearchPageBuilder')).SearchPageBuilder,
}
const messages = {
  category: 'Ошибка при переходе на страницу категории',
  brand: 'Ошибка при переходе на страницу бренда',
  search: 'Ошибка при переходе на страницу поиска',
}

interface ListingPage {
  store: Store
  route: RouteLocationNormalized
  /** On the server only. */
  context?: RenderContext
}

/**
 * The `asyncData` of a listing's page. It fills a draft of the store, which enters the store as the page opens: until
 * then the page before stays as it was.
 */
export async function prepareListing(kind: keyof typeof builders, { store, route, context }: ListingPage) {
  const startTime = Date.now()
  const key = `${kind}PageAsyncData`
  perfMarkStart({ key })
  try {
    const [Builder] = await Promise.all([builders[kind](), store.need('category'), isServer || loadListingCode()])
    const { draft, isWanted, finish } = draftPage(store, route)
    if (!isWanted()) return
    const builder = new Builder({ store: draft, route, isWanted })
    if (!builder.isPrepared) store.commit('category/UPD_IS_LOADED', false)
    // The draft has taken over this flag; the next preparation must not find it.
    store.commit('category/UPDATE_STATUS_SKIP_INIT_DYNAMIC_FILTERS_DATA', false)
    const redirect = await builder.initAsyncData({ redirectCallback: createRedirectCallback({ context }) })
    if (redirect) return redirect
    if (!isServer) await awaitBriefly(() => loadListingBlocks(draft))
    finish()
  } catch (error) {
    const body = { error: failureText(error), slug: route.params.slug }
    logToElk({ type: 'error', tags: [kind, 'asyncData'], message: messages[kind], body })
    throw error
  } finally {
    perfMarkEnd({ key })
    perfTrackExternal({ name: `${key}ByDate`, startTime })
  }
}

/**
 * The draft enters the store as the page opens. A slow page has opened before, saying that it couldn't load: there the
 * draft enters once it is finished.
 */
function draftPage(store: Store, route: RouteLocationNormalized) {
  const application = getApplication()
  const draft = store.draft('category', 'product')
  const isShown = () => application.router.currentRoute.value === route
  let isFinished = false
  let entered: string | undefined
  /**
   * Filters and menus may come later. They are wanted while the store holds this listing, whatever its filters, sort
   * and page.
   */
  const isWanted = () =>
    isShown() || application.wantedPage === route || store.state.category.currentCatalogPageKey === entered

  function enter() {
    if (!isFinished || !isShown()) return
    // Another page is on its way, and may read the store already: this one enters only if the customer stays here.
    if (application.wantedPage && application.wantedPage !== route) return application.whenArrived(enter)
    entered = draft.state.category.currentCatalogPageKey
    draft.enter(isWanted)
  }
  application.whenArrived(() => {
    enter()
    // Given up: the page before stays, or another one has opened.
    if (!isShown()) store.commit('category/UPD_IS_LOADED', true)
  })
  return {
    draft,
    isWanted,
    finish() {
      draft.commit('category/UPD_IS_LOADED', true)
      isFinished = true
      enter()
    },
  }
}

/** Leads to where a category has moved, on the server as in the app. */
const createRedirectCallback =
  ({ context }: Pick<ListingPage, 'context'>) =>
  (path: string) => {
    if (context) context.redirectWithMiddlewareFinish({ path, code: 302 })
    else void getRouter().push(path)
  }
