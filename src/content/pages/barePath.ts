import { withoutSlash } from '@/core/withoutSlash'
import type { Store } from '@/data/store'

/** An address as it is in the default city, without a slash at its end. */
export function barePath({ getters }: Pick<Store, 'getters'>, path: string) {
  const first = path.split('/')[1]
  const isCity = !!first && getters['geo/getAvailableCities'].some(({ prefix_url }) => prefix_url === first)
  return withoutSlash(isCity ? path.slice(first.length + 1) : path) || '/'
}

/** By it the storefront knows a page that the editors have published at this address. */
export const slugOfPath = (store: Pick<Store, 'getters'>, path: string) =>
  decodeURIComponent(barePath(store, path)).replace(/^\//, '')
