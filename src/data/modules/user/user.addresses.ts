/*
 * Reads and changes the customer's addresses and puts the resulting list into the state of the
 * module `user`. Saving and deleting share `changeAddresses`, which gives `changeList` a test to
 * recognise the finished change by when the answer is lost. Reads and changes are ordered through
 * `customerRecord`, so a list asked for before a change doesn't overwrite it. Without a token, the
 * list, save and delete actions return without a call.
 */
import { normalizeAddressList } from '../../answers/normalizeCustomer'
import type { Sent } from '../../answers/normalizer'
import { getTaskClient } from '../../clients/client'
import { bxUser } from '../../endpoints/userEndpoints'
import type { CustomerAddress, CustomerAddressList } from '../../records/customer'
import type { Store } from '../../store'
import { changeList } from './changeList'
import { changingRecord, readingRecord } from './customerRecord'
import { logUserError } from './logUserError'

export async function getUserAddressList({ state, commit }: Store) {
  if (!state.user.token) return
  // Has to be taken before the request: it marks the moment from which a change makes this answer
  // outdated.
  const isValid = readingRecord(state)
  try {
    const sent = await getTaskClient().get<Sent<CustomerAddressList>>(bxUser.user_address_list_endpoint)
    if (sent?.items === undefined) throw new Error('Ошибка запроса списка адресов пользователя')
    const list = normalizeAddressList(sent)
    // An outdated list stays out of the state, but the caller still gets it.
    if (isValid()) commit('user/UPDATE_ADDRESS_LIST', list)
    return list
  } catch (failure) {
    throw logUserError(failure, 'Ошибка запроса списка адресов пользователя', 'getUserAddressList')
  }
}

function changeAddresses(
  state: Store['state'],
  path: string,
  body: object,
  isDone: (items: CustomerAddress[]) => boolean,
) {
  const listPath = bxUser.user_address_list_endpoint
  const call = changeList({
    listPath,
    path,
    body,
    normalize: normalizeAddressList,
    isDone: ({ items }) => isDone(items),
  })
  return changingRecord(state, call)
}

/** The storefront may write `dadata_details` in its own way: they don't count. */
const isSame = (saved: CustomerAddress, sent: CustomerAddress) =>
  (['firstname', 'lastname', 'telephone'] as const).every(key => saved[key] === sent[key]) &&
  (sent.custom_attributes ?? []).every(
    ({ attribute_code: code, value }) =>
      code === 'dadata_details' ||
      saved.custom_attributes?.some(attribute => attribute.attribute_code === code && attribute.value === value),
  )

/** Saves a new address, or a changed one. */
export async function userAddress({ state, commit }: Store, address: CustomerAddress) {
  if (!state.user.token) return
  // A new address has no id to look for, so it is recognised by one that wasn't there before: with
  // 4 known and 4 and 7 in the list, only 7 is compared with what was sent.
  const known = new Set(state.user.current?.addresses.map(({ id }) => id))
  const isSaved = (saved: CustomerAddress) =>
    (address.id ? saved.id === address.id : !known.has(saved.id)) && isSame(saved, address)
  try {
    const list = await changeAddresses(state, bxUser.user_address_endpoint, { address }, items => items.some(isSaved))
    if (!list.items.length) throw new Error('Ошибка добавления адреса')
    commit('user/UPDATE_ADDRESS_LIST', list)
  } catch (failure) {
    throw logUserError(failure, 'Ошибка редактирования списка адресов пользователя', 'userAddress')
  }
}

export async function deleteUserAddress({ state, commit }: Store, addressId: number) {
  if (!state.user.token) return
  // Also true if the address was gone already, for instance deleted on another device.
  const isGone = (items: CustomerAddress[]) => !items.some(({ id }) => id === addressId)
  try {
    const list = await changeAddresses(state, bxUser.user_address_delete_endpoint, { addressId }, isGone)
    commit('user/UPDATE_ADDRESS_LIST', list)
  } catch (failure) {
    throw logUserError(failure, 'Ошибка удаления адреса из списка пользователя', 'deleteUserAddress', { addressId })
  }
}

/** Asks the server: the address may have been deleted on another device. Nothing when nobody is signed in. */
export async function isAddressExistsById({ state, dispatch }: Store, addressId: number) {
  await dispatch('user/me')
  const { current } = state.user
  // `user/me` has to finish first, as the answer is read from the record it loads.
  return current?.addresses.some(({ id }) => id === addressId)
}
