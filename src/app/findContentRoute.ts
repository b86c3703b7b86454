import type { RouteLocationNormalized } from 'vue-router'
import { type Application, isServer } from '@/core/application'
import { failureText } from '@/core/failureText'
import { moveTo } from './preparePage'
import { cityPrefixPaths, contentRoute } from './routes'

/**
 * The editors publish pages at addresses of their own. One that no fixed route claims is asked for there; found, it
 * becomes a route like any other, and the navigation begins anew.
 */
export async function findContentRoute({ router, store }: Application, to: RouteLocationNormalized) {
  const { config } = store.state
  const address = to.path.replace(/\/+$/, '')
  const prefix = cityPrefixPaths(config).find(start => address.startsWith(`${start}/`)) ?? ''
  const path = address.slice(prefix.length)
  if (!(await isContentPage(path.slice(1)))) return

  store.commit('ui/addCmsRoute', { path })
  router.addRoute(contentRoute(config, { path }))
  return moveTo(to.path, to, router)

  async function isContentPage(slug: string) {
    try {
      const value = decodeURIComponent(slug)
      return !!value && !!(await store.dispatch('cmsPage/single', { value, setCurrent: false }))
    } catch (error) {
      // A storefront that can't answer must not turn a page into a missing one: the browser will ask again.
      if (isServer && failureText(error) !== 'CMS page not found') throw error
      return false
    }
  }
}
