/*
 * Keeps the list of viewed products in this device's storage and exchanges it with the server.
 * Visits are written under a key made from the session's owner, and the list is sorted and cut
 * only when it is read for showing or merging. Two state fields steer the exchange:
 * `sendedHistoryProducts` holds the list last agreed with the server, so that an unchanged one is
 * not sent again, and `isProductsHistoryReqEnabled` tells whether the last exchange worked. Logout
 * relies on that flag, so the sending has to finish before the local list may be emptied.
 */
import { isEqual } from '@/core/isEqual'
import { flagOf } from '../../answers/flagOf'
import { listOf } from '../../answers/listOf'
import { normalizeProducts } from '../../answers/normalizeProduct'
import { refuseError } from '../../answers/refuseError'
import { getEsTaskClient, getTaskClient } from '../../clients/client'
import { bxProduct } from '../../endpoints/productEndpoints'
import { getCurrentCityId } from '../../getCurrentCityId'
import { logFailure } from '../../log/logFailure'
import { createCollection } from '../../storage/createCollection'
import type { Store } from '../../store'
import { inNameOf, type SessionOwner } from '../user/sessionOwner'
import type { ProductHistoryEntry } from './product'

/** Each customer of this device has a list of their own; guests share one. */
const historyKey = ({ token, current }: SessionOwner) => `${(token && current?.id) || 'default'}-history`

const saveHistory = (user: SessionOwner, list: ProductHistoryEntry[]) =>
  createCollection('product').setItem(historyKey(user), list)

async function readHistory(user: SessionOwner) {
  const list = await createCollection('product').getItem<ProductHistoryEntry[]>(historyKey(user))
  // A missing entry, or one that is no array, counts as an empty history, so callers can spread
  // and filter the result unchecked.
  return Array.isArray(list) ? list : []
}

export const getLocalStorageProductsHistory = ({ state }: Store) => readHistory(state.user)
export const setProductsHistoryToLocalStorage = ({ state }: Store, list: ProductHistoryEntry[]) =>
  saveHistory(state.user, list)

/** The customer looks at a product: it becomes the last of the list. */
export async function addProductToLocalStorage({ state }: Store, entry: ProductHistoryEntry) {
  const list = await readHistory(state.user)
  // The model's older entry goes out first: with A, B stored, another look at A gives B, A, and A
  // has the new date.
  await saveHistory(state.user, [...list.filter(({ idfmc }) => idfmc !== entry.idfmc), entry])
}

/** Gives the products looked at before, newest first, without the one that is shown. */
export async function getProductsOfHistory({ state }: Store, shownIdfmc?: string) {
  // The stored order is mixed, since a merged list is saved newest first while a new visit is
  // appended at the end; hence the sorting here. The shown product goes out before the cut, so it
  // takes none of the, say, 20 places.
  const items = mergeProductHistories(await readHistory(state.user))
    .map(({ idfmc }) => idfmc)
    .filter(idfmc => idfmc !== shownIdfmc)
    .slice(0, state.product.productHistoryLength)
  if (!items.length) return []
  try {
    const question = { cityId: getCurrentCityId(), items }
    return normalizeProducts(refuseError(await getEsTaskClient().post(bxProduct.productHistoryList, question)))
  } catch (failure) {
    const prefix = 'Ошибка получения списка продуктов для истории посещения продуктов из ES :: '
    throw logFailure(failure, prefix, ['product', 'getProductsOfHistory'], { data: null })
  }
}

/** Newest first, each product once. */
function mergeProductHistories(...lists: ProductHistoryEntry[][]) {
  // Dates of this form sort correctly as text. `flat` makes a new array, so sorting in place does
  // not touch the lists passed in.
  const entries = lists.flat().sort((a, b) => b.visit_date.localeCompare(a.visit_date))
  const seen = new Set<string>()
  // `add` returns the set, which is truthy: the first entry of a code passes and is remembered in
  // one step. After the sort that entry is the latest visit.
  return entries.filter(({ idfmc }) => !seen.has(idfmc) && seen.add(idfmc))
}

/** Sends the list, unless the server knows it. */
export async function updateProductsHistoryAtServer({ state, commit }: Store, leaver?: SessionOwner) {
  const user = leaver ?? state.user
  const list = await readHistory(user)
  // With nothing new to send, the flag still has to become true: the clearing before logout stops
  // when it is false.
  if (!list.length || isEqual(list, state.product.sendedHistoryProducts)) {
    return commit('product/product/SET_HISTORY_REQUEST_ENABLED', true)
  }
  try {
    const path = bxProduct.saveProductHistory
    const body = { token: user.token, list }
    const isKept = flagOf(await getTaskClient().post(path, body, leaver && inNameOf(leaver)))
    commit('product/product/SET_HISTORY_REQUEST_ENABLED', isKept)
    // After a refusal the old value stays, so the next call sees a difference and sends the list
    // again.
    if (isKept) commit('product/product/SET_SENDED_PRODUCTS_HISTORY', list)
  } catch (failure) {
    commit('product/product/SET_HISTORY_REQUEST_ENABLED', false)
    const prefix = 'Ошибка отправки на сервер обновления истории посещения продуктов :: '
    throw logFailure(failure, prefix, ['product', 'updateProductsHistoryAtServer'], { data: null })
  }
}

interface HistoryReply {
  items: ProductHistoryEntry[]
  isProductsHistoryReqEnabled?: boolean
  config_count?: number | string
}

/** Joins the server's list with this device's. */
export async function getProductsHistoryFromServer({ state, commit }: Store, full = false) {
  const { token } = state.user
  if (!token) return
  try {
    const question = { token, items: await readHistory(state.user), full }
    const path = bxProduct.loadProductHistory
    const reply = await getTaskClient().post<HistoryReply>(path, question, { isRepeatable: true })
    // "30" gives 30; a missing count, text without a leading number, or 0 gives 20.
    commit('product/product/UPDATE_HISTORY_LENGTH', Number.parseInt(String(reply.config_count), 10) || 20)
    commit('product/product/SET_HISTORY_REQUEST_ENABLED', flagOf(reply.isProductsHistoryReqEnabled))

    // Storage is read a second time because the customer may have opened another product while the
    // request ran; the list read before it would lose that visit.
    const merged = mergeProductHistories(await readHistory(state.user), listOf(reply.items))
    await saveHistory(state.user, merged)
    commit('product/product/SET_SENDED_PRODUCTS_HISTORY', merged)
  } catch (failure) {
    commit('product/product/SET_HISTORY_REQUEST_ENABLED', false)
    const prefix = 'Ошибка получения истории посещения продуктов с сервера :: '
    throw logFailure(failure, prefix, ['product', 'getProductsHistoryFromServer'], { data: null })
  }
}

/** The list leaves this device once the server has it. */
export async function clearLocalProductHistoryBeforeLogout({ state, commit, dispatch }: Store, leaver: SessionOwner) {
  // A refused or failed sending leaves the flag false, and then the list stays on the device.
  await dispatch('product/updateProductsHistoryAtServer', leaver)
  if (!state.product.isProductsHistoryReqEnabled) return
  // Otherwise the next customer's list would be compared with the one of the customer who left.
  commit('product/product/SET_SENDED_PRODUCTS_HISTORY', [])
  await saveHistory(leaver, [])
}
