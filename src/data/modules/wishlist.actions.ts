import { adjustTrackEvent, sendGtmEvent } from '@/analytics/trackers'
import { failureText } from '@/core/failureText'
import { newestOnly } from '@/core/newestOnly'
import { notify } from '@/data/notify'
import { normalizeWishlist } from '../answers/normalizeWishlist'
import { getTaskClient } from '../clients/client'
import { committing } from '../committing'
import { logFailure } from '../log/logFailure'
import { type SizeIds, wishlistProductId } from '../products/wishlistProductId'
import { createCollection } from '../storage/createCollection'
import type { Store } from '../store'
import type { SessionOwner } from './user/sessionOwner'
import type { WishlistItem, WishlistProduct } from './wishlist'

/** By store: the token of the customer whose list the server has, with all that a guest had liked. */
const takenLists = new WeakMap<object, string | undefined>()

interface LoadOptions {
  from?: number
  perPage?: number
  /** For the wishlist page, which shows one page of the list; by default, if the customer is there. */
  isPage?: boolean
  /** Meanwhile the page goes on showing the list that it has. */
  sync?: boolean
  isPaginationReq?: boolean
}

const isOnPage = ({ route }: Store['state']) => route.name === 'wishlist'

/** Sends the list that this device keeps; the answer holds what the screen needs of it. */
export async function load({ state, getters, commit }: Store, options: LoadOptions = {}) {
  const { from = 0, isPage = isOnPage(state), sync = false, isPaginationReq = false } = options
  const { perPage = isPage ? getters['wishlist/perPage'] : 10 } = options
  const { pageIndex } = state.wishlist
  // Other screens need the whole list.
  const selectedCategoryId = isPage ? state.wishlist.selectedCategoryId : 0
  const { token } = state.user
  const key = currentKey(state.user)
  const isAsked = newestOnly(state, 'wishlist')
  /** The customer who asked must still be there: the list is theirs. */
  const isNewest = () => isAsked() && token === state.user.token
  commit('wishlist/wishlist/SET_WISHLIST_LOADING', true)
  if (isPage && !sync) commit('wishlist/wishlist/SET_WISHLIST_LOADED', false)
  try {
    const items = await readLocalWishlist(state.user)
    if (!items.length && !token) {
      if (isNewest()) commit('wishlist/wishlist/SET_ITEMS_COUNT', 0)
      return
    }
    const question = {
      cityId: String(state.geo.currentCity.entity_id),
      page: pageIndex + 1,
      token,
      items,
      from,
      perPage,
      isPage,
      isPaginationReq,
      selectedCategoryId: selectedCategoryId || null,
    }
    const reply = normalizeWishlist(await getTaskClient().post('/es/wishlist/list', question, { isRepeatable: true }))
    takenLists.set(state, reply.isWishlistRequestDisabled ? undefined : token)
    if (!isNewest()) return reply.wishlistItems

    commit('wishlist/wishlist/LOAD', reply.wishlistItems)
    if (!isPaginationReq && !selectedCategoryId) {
      commit('wishlist/wishlist/SET_WISH_CATEGORY_LIST', reply.categoryList)
    }
    commit('wishlist/wishlist/SET_ITEMS_COUNT', reply.itemsCount)
    commit('wishlist/wishlist/SET_REQUEST_DISABLED', reply.isWishlistRequestDisabled)
    // Until the customer's record has come, their list has no key of its own: it would be kept as the guest's.
    if (!isPage && (!token || key !== guestKey)) {
      await createCollection('wishlist').setItem(key, reply.wishlistItems)
    }
    return reply.wishlistItems
  } catch (failure) {
    if (isNewest()) await notify('error', failureText(failure), 'Ошибка при загрузке избранного')
    throw logWishlistFailure(state, failure, 'Ошибка загрузки wishlist')
  } finally {
    if (isAsked()) {
      if (isPage) commit('wishlist/wishlist/SET_WISHLIST_LOADED', true)
      commit('wishlist/wishlist/SET_WISHLIST_LOADING', false)
    }
  }
}

interface ModelCodes {
  idmfc?: string
  product_idfmc?: string
}

/** Likes the chosen size of a product. */
export async function addItem(store: Store, product: SizeIds & ModelCodes) {
  const { state, commit } = store
  const product_id = wishlistProductId(product)
  await change(store, product, async () => {
    const { token } = state.user
    const cityId = String(state.geo.currentCity.entity_id)
    if (token && !state.wishlist.isWishlistRequestDisabled) {
      const params = { token, cityId }
      await getTaskClient().post('/api/ext/bx-user/wishlist', { product_ids: [product_id] }, { params, ...repeatable })
    }
    const item: WishlistItem = { product_id, store_id: cityId, product: product as WishlistProduct, qty: 1 }
    return items => {
      commit('wishlist/wishlist/ADD', { item })
      return items.some(kept => kept.product_id === product_id) ? items : [...items, item]
    }
  })
  sendGtmEvent({ event: 'addToWishlist', label: product.idmfc || product.product_idfmc })
  adjustTrackEvent('addToWishlist')
}

export async function removeItem(store: Store, product: SizeIds) {
  const { state, commit } = store
  const id = wishlistProductId(product)
  await change(store, product, async () => {
    if (state.user.token && !state.wishlist.isWishlistRequestDisabled) {
      await getTaskClient().delete(`/api/ext/bx-user/wishlist/${id}`, repeatable)
    }
    return items => {
      commit('wishlist/wishlist/DEL', { id })
      if (!state.wishlist.items.length) commit('wishlist/wishlist/SET_PAGE_INDEX', 0)
      return items.filter(({ product_id }) => product_id !== id)
    }
  })
}

/** Done twice is the same as once. */
const repeatable = { isRepeatable: true }
/** The last change, and whether the list on the screen has to be loaded anew. */
const changes = new WeakMap<object, { last: Promise<unknown>; isStale: boolean }>()

/**
 * Makes one change after another. `tell` tells the server, and gives a function that changes the device's list; the
 * last of several quick changes loads the list anew.
 */
async function change(store: Store, product: SizeIds, tell: () => Promise<(items: WishlistItem[]) => WishlistItem[]>) {
  const { state, commit } = store
  const isLast = newestOnly(state, 'wishlist change')
  const queue = changes.get(state) ?? { last: Promise.resolve(), isStale: false }
  changes.set(state, queue)
  commit('wishlist/wishlist/SET_WISHLIST_LOADING', true)

  const { token } = state.user
  const run = async () => {
    if (token !== state.user.token) return // signed out or in meanwhile: the heart was another list's
    try {
      const apply = await tell()
      if (token !== state.user.token) return
      newestOnly(state, 'wishlist') // lists asked for before know nothing of this change
      queue.isStale = true
      await saveLocalWishlist(state.user, apply(await readLocalWishlist(state.user)))
    } finally {
      if (isLast() && queue.isStale) {
        queue.isStale = false
        await reload(store)
      } else if (isLast()) commit('wishlist/wishlist/SET_WISHLIST_LOADING', false)
    }
  }
  const mine = queue.last.then(run)
  queue.last = mine.catch(() => {})
  try {
    await mine
  } catch (failure) {
    throw logWishlistFailure(state, failure, 'Ошибка добавления в wishlist', { product })
  }
}

async function reload({ state, commit, dispatch }: Store) {
  const isPage = isOnPage(state)
  const items = await dispatch('wishlist/load', { isPage, sync: true })
  if (!isPage || items?.length || !state.wishlist.selectedCategoryId) return
  // The last one of its category has gone.
  commit('wishlist/wishlist/SET_CATEGORY_ID_FILTER', 0)
  await dispatch('wishlist/load', { isPage })
}

/** At a sign-out. A list that the server has not taken stays on the device for the next time. */
export async function clear({ state, commit }: Store, leaver: SessionOwner) {
  commit('wishlist/wishlist/SET_ITEMS_COUNT', 0)
  commit('wishlist/wishlist/SET_WISHLIST_LOADING', false)
  commit('wishlist/wishlist/SET_WISHLIST_LOADED', true)
  commit('wishlist/wishlist/LOAD', [])
  commit('wishlist/wishlist/SET_WISH_CATEGORY_LIST', [])
  if (takenLists.get(state) === leaver.token) await saveLocalWishlist(leaver, [])
}

export const setPageLoaded = committing('wishlist/wishlist/SET_WISHLIST_LOADED')
export const setWishlistIsLoading = committing('wishlist/wishlist/SET_WISHLIST_LOADING')
export const setCategoryIdFilter = committing('wishlist/wishlist/SET_CATEGORY_ID_FILTER')
export const setPage = committing('wishlist/wishlist/SET_PAGE_INDEX')
export const setItemsCount = committing('wishlist/wishlist/SET_ITEMS_COUNT')

function logWishlistFailure({ user }: Store['state'], failure: unknown, prefix: string, data: object | null = null) {
  return logFailure(failure, `${prefix} :: `, ['wishlist', 'load'], {
    data,
    currentUserId: user.current?.id ?? 'default',
  })
}

const guestKey = 'default-wishlist'
const currentKey = ({ token, current }: SessionOwner) => (token && current?.id ? `${current.id}-wishlist` : guestKey)

const saveLocalWishlist = (user: SessionOwner, items: WishlistItem[]) =>
  createCollection('wishlist').setItem(currentKey(user), items)

/** What a guest had collected moves to the front of the customer's own list. */
async function readLocalWishlist(user: SessionOwner) {
  const collection = createCollection('wishlist')
  const read = async (key: string) => (await collection.getItem<WishlistItem[]>(key)) ?? []
  const own = await read(currentKey(user))
  const guests = currentKey(user) === guestKey ? [] : await read(guestKey)
  if (!guests.length) return own

  const isNew = ({ product_id }: WishlistItem) => !guests.some(item => item.product_id === product_id)
  const merged = [...guests, ...own.filter(isNew)]
  await saveLocalWishlist(user, merged)
  await collection.setItem(guestKey, [])
  return merged
}
