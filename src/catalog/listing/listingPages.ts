import type { RouteLocationNormalized } from 'vue-router'
import { isServer } from '@/core/application'
import type { Store } from '@/data/store'

/** Reads the page from the address: "p" counts from 1; without a valid one it is the first page. */
export async function initPaginationFromRoute({ store, route }: { store: Store; route: RouteLocationNormalized }) {
  const page = Number([route.query.p].flat()[0])
  await store.dispatch('category/setCurrentPageIndex', Number.isSafeInteger(page) && page > 0 ? page - 1 : 0)
}

/** Offset of the page's first product in the listing. */
export const getCatalogProductsFrom = ({ store: { state } }: { store: Store }) =>
  state.category.currentPageIndex * state.config.productsPerPage

/** Offset of the products to append next; undefined once all are there. */
export function getNextProductsFrom({ store }: { store: Store }) {
  const { items, total } = store.state.product.list
  const from = getCatalogProductsFrom({ store }) + items.length
  return from < total ? from : undefined
}

/** After "back", the history is already at the address of the page that is about to open. */
const isAt = ({ fullPath }: { fullPath: string }) => history.state?.current === fullPath

/** Notes in the browser's history how long the list has grown: after "back" it is as long again. */
export function keepGrownLength({ state: { route, product } }: Store) {
  if (isAt(route)) history.replaceState({ ...history.state, grownLength: product.list.items.length }, '')
}

export const readGrownLength = (route: RouteLocationNormalized): number =>
  isServer || !isAt(route) ? 0 : (history.state.grownLength ?? 0)
