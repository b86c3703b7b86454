import { normalizeOrder } from '../../answers/normalizeOrders'
import { normalizeReturnForm } from '../../answers/normalizeReturns'
import { getTaskClient } from '../../clients/client'
import { sentOnce } from '../../clients/sentOnce'
import { returnsEndpoints } from '../../endpoints/returnsEndpoints'
import type {
  ChosenReturnOrder,
  RefundRequisite,
  ReturnAddressInfo,
  ReturnPhotos,
  ReturnRequest,
  ReturnRequestPayload,
} from '../../records/return'
import type { Store } from '../../store'
import { uploadTime } from '../../uploadTime'
import { loadReturns } from './loadReturns'
import { logReturnError } from './logReturnError'

const loadForm = async () => normalizeReturnForm(await getTaskClient().get(returnsEndpoints.form))

/** Loads what can be sent back, where it can be handed in, and the reasons to choose from. */
export async function getOrderReturnForm({ state, commit }: Store) {
  try {
    commit('returns/returns/SET_RETURN_DATA', await loadForm())
  } catch (failure) {
    throw logReturnError(state, failure, 'Ошибка при получение формы для возврата товаров', 'getOrderReturnForm')
  }
}

/** Chooses an order by its id. */
export async function getOrder({ state, commit }: Store, { orderId }: { orderId: number | string }) {
  try {
    commit(
      'returns/returns/SET_RETURN_ORDER',
      normalizeOrder(await getTaskClient().get(returnsEndpoints.order(orderId))),
    )
  } catch (failure) {
    throw logReturnError(state, failure, 'Ошибка при получение данных заказа', 'getOrder')
  }
}

export const setReturnOrder = ({ commit }: Store, order: ChosenReturnOrder | null) =>
  commit('returns/returns/SET_RETURN_ORDER', order)
export const setAddressInfo = ({ commit }: Store, place: ReturnAddressInfo | null) =>
  commit('returns/returns/SET_ADDRESS_INFO', place)
export function setRequisiteInfo({ commit }: Store, requisite: RefundRequisite) {
  commit('returns/returns/SET_REQUISITE_INFO', requisite)
  commit('returns/returns/SET_REQUISITE_INFO_READY', true)
}
export const setDate = ({ commit }: Store, day: string) => commit('returns/returns/SET_DATE', day)
export const setStartStep = ({ commit }: Store, step: number) => commit('returns/returns/SET_START_STEP', step)
/** Without numbers, the last ones are forgotten. */
export const setFinalData = ({ commit }: Store, { orderId = '', returnId = '' } = {}) =>
  commit('returns/returns/SET_FINAL_DATA', { orderId, returnId })

/** The next return begins anew. */
export const dataClear = ({ commit }: Store) => commit('returns/returns/CLEAR_WIZARD')

/** Sends a line's photos. They replace those of the same names, so a broken connection gets a second try. */
export async function addPhoto({ state }: Store, photos: ReturnPhotos) {
  const { sku, order_item_id, images } = photos
  try {
    const timeout = uploadTime(images.reduce((sum, { content }) => sum + content.length, 0))
    const options = { timeout, isRepeatable: true }
    return await getTaskClient().post(returnsEndpoints.photo, { order_item: photos }, options)
  } catch (failure) {
    const order_item = { sku, order_item_id, images: images.map(({ name }) => name) }
    throw logReturnError(state, failure, 'Ошибка при добавлении фотографий в возврат', 'addPhoto', { order_item })
  }
}

type NewReturn = Partial<Pick<ReturnRequest, 'increment_id' | 'order_increment_id'>>

/** Asks for a return, once: after a lost answer the storefront tells whether there is one. */
export async function createReturnRequest({ state, dispatch }: Store, payload: ReturnRequestPayload) {
  try {
    const sent = getTaskClient().post<NewReturn | null>(returnsEndpoints.create, { return: payload })
    const made = await sentOnce(sent, () => findReturn(payload))
    const { increment_id = '', order_increment_id = '' } = made ?? {}
    await dispatch('returns/setFinalData', { orderId: order_increment_id, returnId: increment_id })
    return made
  } catch (failure) {
    throw logReturnError(state, failure, 'Ошибка при создании заявки на возврат', 'createReturnRequest')
  }
}

/** Lines can be sent back only once: if these are no longer offered, the newest return of their order has them. */
async function findReturn({ order_id, items }: ReturnRequestPayload): Promise<NewReturn | undefined> {
  const [{ orders }, { items: list }] = await Promise.all([
    loadForm(),
    loadReturns(returnsEndpoints.list(false, 100, 1)),
  ])
  const isOffered = ({ order_item_id }: (typeof items)[number]) =>
    orders[order_id]?.items.some(({ item_id }) => item_id === order_item_id)
  if (items.some(isOffered)) return
  return list.filter(entry => entry.order_id === order_id).sort((a, b) => b.created_at.localeCompare(a.created_at))[0]
}
