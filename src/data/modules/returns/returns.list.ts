import { newestOnly } from '@/core/newestOnly'
import { normalizeReturn } from '../../answers/normalizeReturns'
import type { Sent } from '../../answers/normalizer'
import { getTaskClient } from '../../clients/client'
import { isRefusal } from '../../clients/isAnswerLost'
import { returnsEndpoints } from '../../endpoints/returnsEndpoints'
import type { ReturnRequest } from '../../records/return'
import type { Store } from '../../store'
import { loadReturns } from './loadReturns'
import { logReturnError } from './logReturnError'

/** Nothing if the customer has no such return. */
export async function getSingleReturnRequest({ state }: Store, id: number | string): Promise<ReturnRequest | null> {
  try {
    const sent = await getTaskClient().get<Sent<ReturnRequest>>(returnsEndpoints.single(id))
    return sent ? normalizeReturn(sent) : null
  } catch (failure) {
    if (isRefusal(failure)) return null
    throw logReturnError(state, failure, 'Ошибка при загрузке возврата', 'single-return', { order_id: id })
  }
}

const question = 'list of returns'

interface ReturnsQuestion {
  /** One with "process" in its name shows what is still under way, any other the rest. */
  tab?: string
  pageSize?: number
  currentPage?: number
}

/** Loads a page of returns. Only the newest question counts. */
export async function getOrderReturnRequests(
  { state, commit }: Store,
  { tab = 'process', pageSize = 10, currentPage = 1 }: ReturnsQuestion,
) {
  const isNewest = newestOnly(state, question)
  try {
    const path = returnsEndpoints.list(!tab.includes('process'), pageSize, currentPage)
    const { items, total_count: count } = await loadReturns(path)
    if (isNewest()) commit('returns/returns/SET_RETURN_LIST', count ? { items, count } : {})
  } catch (failure) {
    throw logReturnError(state, failure, 'Ошибка при загрузке возвратов', 'return-list, returns')
  } finally {
    if (isNewest()) commit('returns/returns/SET_LIST_LOADER', false)
  }
}

/** Empties the list, for another one or after a sign-out. An answer that is still on its way no longer counts. */
export function clearReturnsList({ state, commit }: Store) {
  newestOnly(state, question)
  commit('returns/returns/SET_RETURN_LIST', {})
  commit('returns/returns/SET_LIST_LOADER', true)
}
