import { withoutSlash } from '@/core/withoutSlash'
import type { Store } from '@/data/store'

/** A path without the city's prefix and without a slash at its end. */
export function barePath({ getters }: Pick<Store, 'getters'>, path: string) {
  const first = path.split('/')[1]
  const isCity = !!first && getters['geo/getAvailableCities'].some(({ prefix_url }) => prefix_url === first)
  return withoutSlash(isCity ? path.slice(first.length + 1) : path) || '/'
}

/** The name by which the storefront knows the editors' page at this path. */
export const slugOfPath = (store: Pick<Store, 'getters'>, path: string) =>
  decodeURIComponent(barePath(store, path)).replace(/^\//, '')
