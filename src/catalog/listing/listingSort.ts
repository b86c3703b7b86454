/*
 * Moves the sort between address, store and requests. `initSortFromRoute` stores what the address
 * says, and the two readers below turn it into text, with or without falling back to the
 * category's own sort.
 */
import type { RouteLocationNormalized } from 'vue-router'
import type { SortChoice } from '@/data/records/category'
import type { Store } from '@/data/store'

/**
 * Takes the first of repeated values, and '' for a missing one.
 */
const textOf = (value: unknown) => String([value].flat()[0] ?? '')

export async function initSortFromRoute({ store, route }: { store: Store; route: RouteLocationNormalized }) {
  const type = textOf(route.query.sort_type)
  // A direction without a type means nothing and is dropped.
  const direction = type && textOf(route.query.sort_dir)
  await store.dispatch('category/updCurrentSort', { type, direction })
}

/** A sort as requests for products carry it: "price_rule:asc". */
const toText = ({ type, direction }: SortChoice) =>
  type === 'default' ? type : [type, direction].filter(part => part).join(':')

/** The customer's sort, or the category's own, in which some products may come first. */
export function getSortRequestData({ store: { getters } }: { store: Store }) {
  const current = getters['category/getCurrentSort']
  // The customer's sort is kept strict: no products are put first.
  if (current.type) return { sort: toText(current), priorityProducts: [] }
  const own = getters['category/getDefaultSortData']
  return own?.type
    ? { sort: toText(own), priorityProducts: getters['category/getPriorityProducts'] }
    : { sort: '', priorityProducts: [] }
}

export function getCurrentSortString({ store }: { store: Store }) {
  // Here the category's own sort isn't consulted; without a choice the text is empty.
  const current = store.getters['category/getCurrentSort']
  return current.type ? toText(current) : ''
}
