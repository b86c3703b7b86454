import type { RouteLocation, RouteLocationNormalized } from 'vue-router'
import { type Application, isServer } from '@/core/application'
import { withoutSlash } from '@/core/withoutSlash'
import { isMissing, showFailure } from './pageFailure'
import { moveTo } from './preparePage'
import { cityPrefixPaths, contentRoute } from './routes'

/** In milliseconds. Until then, the customer sees nothing happen. */
const timeout = 5_000

/** Addresses that look like a city's, but belong to no city and no page of the editors. */
const missing = new WeakSet<RouteLocation>()

/**
 * The editors publish pages at addresses that they choose. If no fixed route has the address, the storefront is asked
 * for a page there. If there is one, it gets a route, and the navigation starts again.
 */
export async function findContentRoute(application: Application, to: RouteLocationNormalized) {
  const { router, store } = application
  const { config } = store.state
  const address = withoutSlash(to.path)
  const prefix = cityPrefixPaths(config).find(start => address.startsWith(`${start}/`)) ?? ''
  const path = address.slice(prefix.length)
  const isUnmatched = to.name === 'page-not-found'
  // This address was found a moment ago, but its new route doesn't match it. Asking again would never end.
  if (isUnmatched && to.redirectedFrom && withoutSlash(to.redirectedFrom.path) === address) {
    return missing.has(to.redirectedFrom) ? undefined : showFailure(application, to, 503)
  }

  try {
    if (!(await isContentPage(path.slice(1)))) {
      // Until the cities are known, it may be a city's address.
      if (isUnmatched || !config.bxCity.cityList.length) return
      missing.add(to)
      return asUnmatched()
    }
  } catch (error) {
    // If the storefront can't answer, the page may still exist: the address stays, and the page offers to try again.
    if (isServer) throw error
    return isUnmatched ? showFailure(application, to, 503) : asUnmatched()
  }
  store.commit('ui/addCmsRoute', { path })
  router.addRoute(contentRoute(config, { path }))
  return moveTo(to.path, to, router)

  /** The home page's route has taken the address for a city's. */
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

/** Empty if the address can't be decoded. */
function decode(slug: string) {
  try {
    return decodeURIComponent(slug)
  } catch {
    return ''
  }
}
