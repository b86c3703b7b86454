/*
 * Keeps the list of the customer's refund details in the store and builds the link to a return
 * statement. Reading, adding and deleting each commit the whole list that the server answers with,
 * so after a failed request the previous one stays. The link is put together locally, without a
 * request.
 */
import { getTaskClient } from '../clients/client'
import { userEndpoints } from '../endpoints/userEndpoints'
import { logUserError } from '../logUserError'
import type { UserRequisite } from '../records/customer'
import type { Store } from '../store'
import { readUserToken } from '../tokens'

/** Where refunds can go. */
export async function getRequisites({ commit }: Store) {
  try {
    commit('user/USER_REQUISITES', await getTaskClient().get<UserRequisite[]>(userEndpoints.getRequisites))
  } catch (failure) {
    throw logUserError(failure, 'Ошибка при получении реквизитов', 'getRequisites')
  }
}

export async function addNewRequisite(
  { commit }: Store,
  { requisites }: { requisites: Omit<UserRequisite, 'entity_id'> },
) {
  try {
    const list = await getTaskClient().post<UserRequisite[]>(userEndpoints.addNewRequisite, { requisites })
    commit('user/USER_REQUISITES', list)
  } catch (failure) {
    throw logUserError(failure, 'Ошибка при добавлении реквизитов', 'addNewRequisite')
  }
}

export async function delRequisite({ commit, dispatch }: Store, id: number | string) {
  try {
    // The answer's list is shown at once and then replaced by a fresh one. If that second request
    // fails, the action rejects although the deletion went through, so a rejection doesn't prove
    // that the entry still exists.
    commit('user/USER_REQUISITES', await getTaskClient().post<UserRequisite[]>(userEndpoints.delRequisite, { id }))
    await dispatch('user/getRequisites')
  } catch (failure) {
    throw logUserError(failure, 'Ошибка при удалении реквизитов', 'delRequisite')
  }
}

/** The address of a filled-in return statement, to open in the browser. */
export const getPrintLink = async (_: Store, data: object) =>
  userEndpoints.getPrintLink
    .replace('{{data}}', () => encodeURIComponent(JSON.stringify(data)))
    .replace('{{token}}', () => encodeURIComponent(readUserToken()))
