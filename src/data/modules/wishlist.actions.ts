import { failureText } from '@/core/failureText'
import { newestOnly } from '@/core/newestOnly'
import { notify } from '@/data/notify'
import { getTaskClient } from '../clients/client'
import { createCollection } from '../createCollection'
import { logToElk } from '../logToElk'
import type { Store } from '../store'
import type { WishlistCategory, WishlistItem } from './wishlist'

interface WishlistListReply {
  wishlistItems: WishlistItem[]
  categoryList: WishlistCategory[]
  itemsCount: number
  isWishlistRequestDisabled: boolean
}

interface LoadOptions {
  from?: number
  perPage?: number
  /** For the wishlist page, which shows one page of the list. */
  isPage?: boolean
  /** The page goes on showing the list that it has. */
  sync?: boolean
  isPaginationReq?: boolean
}

/** Sends the list that this device keeps; the answer holds what the screen needs of it. */
export async function load({ state, commit }: Store, options: LoadOptions = {}) {
  const { from = 0, perPage = 10, isPage = false, sync = false, isPaginationReq = false } = options
  const { selectedCategoryId, pageIndex } = state.wishlist
  const { token } = state.user
  const isNewest = newestOnly(state, 'wishlist')
  commit('wishlist/wishlist/SET_WISHLIST_LOADING', true)
  if (isPage && !sync) commit('wishlist/wishlist/SET_WISHLIST_LOADED', false)
  try {
    const items = await readLocalWishlist(state)
    if (!items.length && !token) {
      commit('wishlist/wishlist/SET_ITEMS_COUNT', 0)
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
    const reply = await getTaskClient().post<WishlistListReply>('/es/wishlist/list', question, { isRepeatable: true })
    if (!isNewest()) return reply.wishlistItems

    commit('wishlist/wishlist/LOAD', reply.wishlistItems)
    if (!isPaginationReq && !selectedCategoryId) {
      commit('wishlist/wishlist/SET_WISH_CATEGORY_LIST', reply.categoryList)
    }
    commit('wishlist/wishlist/SET_ITEMS_COUNT', reply.itemsCount)
    if (!isPage) await saveLocalWishlist(state, reply.wishlistItems)
    commit('wishlist/wishlist/SET_REQUEST_DISABLED', reply.isWishlistRequestDisabled)
    return reply.wishlistItems
  } catch (failure) {
    const message = failureText(failure)
    await notify('error', message, 'Ошибка при загрузке избранного')
    logToElk({
      type: 'error',
      tags: ['wishlist', 'load'],
      message: `Ошибка загрузки wishlist :: ${message}`,
      body: { data: null, currentUserId: state.user.current?.id ?? 'default' },
    })
    throw new Error(message, { cause: failure })
  } finally {
    if (isPage) commit('wishlist/wishlist/SET_WISHLIST_LOADED', true)
    if (isNewest()) commit('wishlist/wishlist/SET_WISHLIST_LOADING', false)
  }
}

/** At a sign-out. A list that the server could not take stays on the device for the next time. */
export async function clear({ state, commit }: Store) {
  commit('wishlist/wishlist/SET_ITEMS_COUNT', 0)
  if (!state.wishlist.isWishlistRequestDisabled) await saveLocalWishlist(state, [])
  commit('wishlist/wishlist/LOAD', [])
}

const guestKey = 'default-wishlist'
const currentKey = ({ user }: Store['state']) =>
  user.token && user.current?.id ? `${user.current.id}-wishlist` : guestKey

const saveLocalWishlist = (state: Store['state'], items: WishlistItem[]) =>
  createCollection('wishlist').setItem(currentKey(state), items)

/** What a guest had collected moves to the front of the customer's own list. */
async function readLocalWishlist(state: Store['state']) {
  const collection = createCollection('wishlist')
  const read = async (key: string) => (await collection.getItem<WishlistItem[]>(key)) ?? []
  const own = await read(currentKey(state))
  const guests = currentKey(state) === guestKey ? [] : await read(guestKey)
  if (!guests.length) return own

  const isNew = ({ product_id }: WishlistItem) => !guests.some(item => item.product_id === product_id)
  const merged = [...guests, ...own.filter(isNew)]
  await saveLocalWishlist(state, merged)
  await collection.setItem(guestKey, [])
  return merged
}
