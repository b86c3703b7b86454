import type { City } from '@/core/City'
import type { ServerConfig } from './config'

/** Where a page that has moved for good is now, behind the same city's prefix and with the same query. */
export function findHardRedirect(url: string, redirects: ServerConfig['listHardRedirects'], cities: City[]) {
  const [path = '', query] = url.split(/(?=\?)/)
  const [, first, ...rest] = path.replace(/\/$/, '').split('/')
  const isPrefixed = cities.some(({ prefix_url }) => prefix_url && prefix_url === first)
  const moved = isPrefixed ? rest.join('/') : [first, ...rest].join('/')
  const redirect = redirects.find(({ from }) => from === moved)
  return redirect && (isPrefixed ? `/${first}` : '') + redirect.to + (query ?? '')
}

/** The target of a redirect, which may come from the request's address. A foreign site becomes the home page. */
export function safeLocation(target: string, ownSites: string[]): string {
  const own = 'http://own.site'
  const url = URL.canParse(target, own) ? new URL(target, own) : new URL(own)
  if (ownSites.includes(url.origin)) return url.href
  // A path may still begin with two slashes here, and would then name a host.
  return url.origin === own ? url.href.slice(own.length).replace(/^\/+/, '/') : '/'
}
