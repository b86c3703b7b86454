import type { RouteLocationNormalized } from 'vue-router'
import { perfMarkEnd, perfMarkStart, perfTrackExternal } from '@/analytics/trackers'
import { getRouter, isServer, type RenderContext } from '@/core/application'
import { failureText } from '@/core/failureText'
import { newestOnly } from '@/core/newestOnly'
import { awaitBriefly } from '@/core/optional'
import { logToElk } from '@/data/log/logToElk'
import { listingQuestion } from '@/data/modules/category/listingQuestion'
import type { Store } from '@/data/store'
import { loadListing, loadListingBlocks } from './view/listingBlocks'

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

/** The `asyncData` of a listing's page. */
export async function prepareListing(kind: keyof typeof builders, { store, route, context }: ListingPage) {
  const startTime = Date.now()
  // Count the question before loading the code, or an older call could win.
  const isNewest = newestOnly(store.state, listingQuestion)
  const key = `${kind}PageAsyncData`
  perfMarkStart({ key })
  try {
    const [Builder] = await Promise.all([builders[kind](), isServer || loadListing()])
    const redirectCallback = createRedirectCallback({ context })
    const result = await new Builder({ store, route, isNewest }).initAsyncData({ redirectCallback })
    if (!isServer) await awaitBriefly(() => loadListingBlocks(store))
    // Not earlier: until now the page before has shown this category.
    if (kind === 'search' && isNewest()) await store.dispatch('category/updateCurrentCategory', null)
    return result
  } catch (error) {
    const body = { error: failureText(error), slug: route.params.slug }
    logToElk({ type: 'error', tags: [kind, 'asyncData'], message: messages[kind], body })
    throw error
  } finally {
    perfMarkEnd({ key })
    perfTrackExternal({ name: `${key}ByDate`, startTime })
  }
}

/** Leads to where a category has moved, on the server as in the app. */
const createRedirectCallback =
  ({ context }: Pick<ListingPage, 'context'>) =>
  (path: string) => {
    if (context) context.redirectWithMiddlewareFinish({ path, code: 302 })
    else void getRouter().push(path)
  }
