import type { RouteLocationNormalized } from 'vue-router'
import { isServer } from '@/core/application'
import type { Store } from '@/data/store'

/** The page that an address names, from 1 in "p"; what names none is the first. */
export async function initPaginationFromRoute({ store, route }: { store: Store; route: RouteLocationNormalized }) {
  const page = Number([route.query.p].flat()[0])
  await store.dispatch('category/setCurrentPageIndex', Number.isSafeInteger(page) && page > 0 ? page - 1 : 0)
}

/** Offset of the page's first product in the listing. */
export const getCatalogProductsFrom = ({ store: { state } }: { store: Store }) =>
  state.category.currentPageIndex * state.config.productsPerPage

/** Where a listing that grows goes on; nothing once all products are there. */
export function getNextProductsFrom({ store }: { store: Store }) {
  const { items, total } = store.state.product.list
  const from = getCatalogProductsFrom({ store }) + items.length
  return from < total ? from : undefined
}

/** How far a listing has grown stays with its place in the history: "back" finds it as long as it was. */
export const keepGrownLength = ({ state }: Store) =>
  history.replaceState({ ...history.state, grownLength: state.product.list.items.length }, '')

/** After "back" the history stands at the address already while its page is still to open. */
export const readGrownLength = ({ fullPath }: RouteLocationNormalized): number =>
  isServer || history.state?.current !== fullPath ? 0 : (history.state.grownLength ?? 0)
