/*
 * Reads, saves and deletes the customer's addresses. The server answers with the whole list, which
 * replaces the one in the customer's record, so nothing is patched locally. Without a token these
 * calls do nothing; the check for a single address reloads the customer instead.
 */
import { getTaskClient } from '../clients/client'
import { bxUser } from '../endpoints/userEndpoints'
import { logUserError } from '../logUserError'
import type { CustomerAddress, CustomerAddressList } from '../records/customer'
import type { Store } from '../store'

export async function getUserAddressList({ state, commit }: Store) {
  if (!state.user.token) return
  try {
    const list = await getTaskClient().get<CustomerAddressList>(bxUser.user_address_list_endpoint)
    // Thrown inside the `try`, so a malformed answer is logged like a failed request. An empty
    // list is valid.
    if (!list?.items) throw new Error('Ошибка запроса списка адресов пользователя')
    commit('user/UPDATE_ADDRESS_LIST', list)
    return list
  } catch (failure) {
    throw logUserError(failure, 'Ошибка запроса списка адресов пользователя', 'getUserAddressList')
  }
}

/** Saves a new address, or a changed one. */
export async function userAddress({ state, commit }: Store, address: CustomerAddress) {
  if (!state.user.token) return
  try {
    const list = await getTaskClient().post<CustomerAddressList>(bxUser.user_address_endpoint, { address })
    // Here an empty list is a failure, since it should hold at least the saved address.
    if (!list?.items?.length) throw new Error('Ошибка добавления адреса')
    commit('user/UPDATE_ADDRESS_LIST', list)
  } catch (failure) {
    throw logUserError(failure, 'Ошибка редактирования списка адресов пользователя', 'userAddress')
  }
}

export async function deleteUserAddress({ state, commit }: Store, addressId: number | string) {
  if (!state.user.token) return
  try {
    const list = await getTaskClient().post<CustomerAddressList>(bxUser.user_address_delete_endpoint, { addressId })
    // After the last address is deleted an empty list is stored; an answer without `items` leaves
    // the store as it was.
    if (list?.items) commit('user/UPDATE_ADDRESS_LIST', list)
  } catch (failure) {
    throw logUserError(failure, 'Ошибка удаления адреса из списка пользователя', 'deleteUserAddress', { addressId })
  }
}

/** Asks the server: the address may have been deleted on another device. Null when nobody is signed in. */
export async function isAddressExistsById({ state, dispatch }: Store, addressId: number | string) {
  await dispatch('user/me')
  // Read after the reload, which replaces the record. Ids are compared as text, so 12 matches
  // "12".
  const { current } = state.user
  return current && (current.addresses ?? []).some(({ id }) => String(id) === String(addressId))
}
