/*
 * Loads, adds and deletes the accounts that refunds can go to, and builds the address of a return
 * statement. Each change goes through `changeList` with a test that tells from the list whether
 * the change has taken place, and the list it gives replaces the one in the store. Failures pass
 * through `report`.
 */
import { failureText } from '@/core/failureText'
import { normalizeRequisites } from '../../answers/normalizeRequisites'
import { getTaskClient } from '../../clients/client'
import { userEndpoints } from '../../endpoints/userEndpoints'
import { logToElk } from '../../log/logToElk'
import type { UserRequisite } from '../../records/customer'
import { readUserToken } from '../../storage/tokens'
import type { Store } from '../../store'
import { changeList } from './changeList'

type Requisites = UserRequisite[]
export type NewRequisite = Omit<UserRequisite, 'entity_id'>

/**
 * Reports a failure without the storefront's words, which may repeat the numbers of a card or an account. Gives the
 * error to reject with.
 */
function report(failure: unknown, message: string, tag: string) {
  logToElk({ type: 'error', tags: ['user', tag], message })
  // The storefront's words go to the caller only, in the message and the cause; the log gets the
  // fixed `message`.
  return new Error(failureText(failure), { cause: failure })
}

/** Where refunds can go. */
export async function getRequisites({ commit }: Store) {
  try {
    commit('user/USER_REQUISITES', normalizeRequisites(await getTaskClient().get(userEndpoints.getRequisites)))
  } catch (failure) {
    throw report(failure, 'Ошибка при получении реквизитов', 'getRequisites')
  }
}

const changeRequisites = (path: string, body: object, isDone: (list: Requisites) => boolean) =>
  changeList({ listPath: userEndpoints.getRequisites, path, body, normalize: normalizeRequisites, isDone })

export async function addNewRequisite({ state, commit }: Store, { requisites }: { requisites: NewRequisite }) {
  // Taken before the call, so that an older entry with the same details isn't mistaken for the new
  // one. If 4 is known and the same account is saved again as 5, only 5 counts as added.
  const known = new Set(state.user.requisites.map(({ entity_id }) => entity_id))
  const keys = Object.keys(requisites) as (keyof NewRequisite)[]
  const isAdded = (saved: UserRequisite) =>
    !known.has(saved.entity_id) && keys.every(key => saved[key] === requisites[key])
  try {
    const list = await changeRequisites(userEndpoints.addNewRequisite, { requisites }, list => list.some(isAdded))
    commit('user/USER_REQUISITES', list)
  } catch (failure) {
    throw report(failure, 'Ошибка при добавлении реквизитов', 'addNewRequisite')
  }
}

export async function delRequisite({ commit, dispatch }: Store, id: number) {
  // An empty list counts as gone, too.
  const isGone = (list: Requisites) => !list.some(({ entity_id }) => entity_id === id)
  try {
    commit('user/USER_REQUISITES', await changeRequisites(userEndpoints.delRequisite, { id }, isGone))
  } catch (failure) {
    throw report(failure, 'Ошибка при удалении реквизитов', 'delRequisite')
  }
  // Outside the `try`, so a failed reload can't make the deletion look failed; `getRequisites` has
  // logged it by then.
  await dispatch('user/getRequisites').catch(() => {}) // it is deleted, and the answer has said what is left
}

/** The address of a filled-in return statement, to open in the browser. */
export const getPrintLink = async (_: Store, data: object) =>
  userEndpoints.getPrintLink
    .replace('{{data}}', () => encodeURIComponent(JSON.stringify(data)))
    .replace('{{token}}', () => encodeURIComponent(readUserToken()))
