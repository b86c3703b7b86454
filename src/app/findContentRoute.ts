import type { RouteLocation, RouteLocationNormalized } from 'vue-router'
import { type Application, isServer } from '@/core/application'
import { withoutSlash } from '@/core/withoutSlash'
import { isMissing, showFailure } from './pageFailure'
import { moveTo } from './preparePage'
import { cityPrefixPaths, contentRoute } from './routes'

/** Milliseconds. The customer sees nothing happen until then. */
const timeout = 5_000

/** They look like a city's address, and have turned out to be nobody's. */
const missing = new WeakSet<RouteLocation>()

/**
 * The editors publish pages at addresses of their own. One that no fixed route claims is asked for there; found, it
 * becomes a route like any other, and the navigation begins anew.
 */
export async function findContentRoute(application: Application, to: RouteLocationNormalized) {
  const { router, store } = application
  const { config } = store.state
  const address = withoutSlash(to.path)
  const prefix = cityPrefixPaths(config).find(start => address.startsWith(`${start}/`)) ?? ''
  const path = address.slice(prefix.length)
  const isUnmatched = to.name === 'page-not-found'
  // The address was found a moment ago, and its new route doesn't match: asking again would never end.
  if (isUnmatched && to.redirectedFrom && withoutSlash(to.redirectedFrom.path) === address) {
    return missing.has(to.redirectedFrom) ? undefined : showFailure(application, to, 503)
  }

  try {
    if (!(await isContentPage(path.slice(1)))) {
      // While no cities are known, it may be one's.
      if (isUnmatched || !config.bxCity.cityList.length) return
      missing.add(to)
      return asUnmatched()
    }
  } catch (error) {
    // A storefront that can't answer must not turn a page into a missing one: the address stays, with "try again".
    if (isServer) throw error
    return isUnmatched ? showFailure(application, to, 503) : asUnmatched()
  }
  store.commit('ui/addCmsRoute', { path })
  router.addRoute(contentRoute(config, { path }))
  return moveTo(to.path, to, router)

  /** The home page has taken it for a city's. */
  function asUnmatched() {
    const { path: _, ...place } = moveTo(to.path, to, router)
    return { ...place, name: 'page-not-found' as const, params: { pathMatch: [String(to.params.prefix_url)] } }
  }

  async function isContentPage(slug: string) {
    const value = decode(slug)
    if (!value) return false
    try {
      return !!(await store.dispatch('cmsPage/single', { value, setCurrent: false, timeout }))
    } catch (error) {
      if (isMissing(error)) return false
      throw error
    }
  }
}

/** Empty for an address that is no text. */
function decode(slug: string) {
  try {
    return decodeURIComponent(slug)
  } catch {
    return ''
  }
}
