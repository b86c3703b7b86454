import { deviceStorage } from '@/core/deviceStorage'
import { failureText } from '@/core/failureText'
import { flagOf } from '../../answers/flagOf'
import { normalizeCustomer } from '../../answers/normalizeCustomer'
import { normalizePromocodes } from '../../answers/normalizePromocodes'
import type { Sent } from '../../answers/normalizer'
import { getTaskClient } from '../../clients/client'
import { isRefusal } from '../../clients/isAnswerLost'
import { isSessionOver } from '../../clients/isSessionOver'
import { bxUser, perhapsChangedText, userEndpoints, users } from '../../endpoints/userEndpoints'
import type { Customer } from '../../records/customer'
import type { Store } from '../../store'
import { type CustomerChanges, changedCustomer, hasChanges } from './changedCustomer'
import { changingRecord } from './customerRecord'
import { logUserError } from './logUserError'

/**
 * Changes the customer's record. The storefront takes it whole, so it is loaded first: another device or page may have
 * changed it since. A new phone needs the proof that `confirmPhone` gives.
 */
export async function updateUserData({ state, dispatch }: Store, changes: CustomerChanges) {
  await dispatch('user/me')
  if (!state.user.current) throw new Error('Войдите в личный кабинет')
  const customer = changedCustomer(state.user.current, changes)
  try {
    const call = getTaskClient().post<Sent<Customer>>(userEndpoints.updateUserData, { customer })
    const changed = normalizeCustomer(await changingRecord(state, call))
    await dispatch('user/userInfoLoaded', changed)
    await dispatch('user/setUserRedemption', changed)
  } catch (failure) {
    if (!isRefusal(failure)) {
      await dispatch('user/me').catch(() => {})
      if (state.user.current && hasChanges(state.user.current, changes)) return
    }
    const body = { ...customer, extension_attributes: undefined }
    throw logUserError(failure, 'Ошибка при обновлении данных пользователя', 'updateUserData', body)
  }
}

export interface PhoneConfirmation {
  /** Of the code request. */
  token: string
  confirmCode: number
  /** For a new phone in the profile: the customer's own token. */
  customerToken?: string
  /** For a device that is to get push messages. */
  phone?: string
}

/** The answer proves to `updateUserData` that the phone is the customer's. */
export async function confirmPhone({ state }: Store, confirmation: PhoneConfirmation): Promise<string> {
  try {
    const headers = { 'X-Device-Hash': state.user.deviceUniqId }
    return await getTaskClient().post<string>(userEndpoints.confirmPhone, confirmation, { headers })
  } catch (failure) {
    throw logUserError(failure, 'Ошибка при подтверждении телефона', 'confirmPhone', { phone: confirmation.phone })
  }
}

interface PasswordChange {
  /** Empty for who has none yet. */
  currentPassword: string
  newPassword: string
}

export async function changePassword({ state, commit, dispatch }: Store, change: PasswordChange) {
  try {
    await changingRecord(state, getTaskClient().post(users.changePassword_endpoint, change))
  } catch (failure) {
    const error = logUserError(failure, 'Ошибка изменения пароля.', 'changePassword')
    // No call tells which password is valid now.
    throw isRefusal(failure) ? error : new Error(perhapsChangedText, { cause: failure })
  }
  commit('user/USER_INFO_LOADED', state.user.current && { ...state.user.current, is_password_set: true })
  // A failure here is logged by the action, and changes nothing about the new password.
  await dispatch('user/me').catch(() => {})
}

/** Unless `deleteFail`, the account is gone, and the caller has to sign out. */
export async function deleteUser(store: Store): Promise<{ deleteFail: boolean; message: string }> {
  const reply = await askToDelete()
  if (!reply.deleteFail) forgetLists(store)
  return reply
}

/** The customer's lists on this device would wait for a sign-in that can't come. */
function forgetLists({ state }: Store) {
  const owner = `/${state.user.current?.id}-`
  for (const key of deviceStorage.keys()) if (key.includes(owner)) deviceStorage.removeItem(key)
}

async function askToDelete() {
  try {
    const path = bxUser.delete_user_endpoint
    const answer = await getTaskClient().get<{ is_need_logout: unknown; message?: string }>(path)
    const isDeleted = flagOf(answer.is_need_logout)
    const fallback = isDeleted ? 'Ваш аккаунт удален' : 'Что-то пошло не так при удалении аккаунта'
    return { deleteFail: !isDeleted, message: answer.message || fallback }
  } catch (failure) {
    if (await hasEndedSession(failure)) return { deleteFail: false, message: 'Ваш аккаунт удален' }
    throw logUserError(failure, 'Ошибка при удаление пользователя', 'deleteUser')
  }
}

/** Ends all the customer's sessions at the server; this device still has to sign out. */
export async function logoutAllDevices({ state }: Store) {
  try {
    if (!state.user.token) throw new Error('Token is required fields')
    await getTaskClient().get(userEndpoints.logoutAllDevices)
  } catch (failure) {
    if (state.user.token && (await hasEndedSession(failure))) return
    throw logUserError(failure, 'Ошибка при выходе из аккаунта со всех устройств', 'logoutAllDevices')
  }
}

/** After a lost answer, the next call tells whether the session has ended. */
const hasEndedSession = async (failure: unknown) =>
  !isRefusal(failure) &&
  getTaskClient()
    .get(users.me_endpoint, { asksForSession: true })
    .then(
      () => false,
      failure => isSessionOver(failureText(failure)),
    )

/** The customer's own promo codes. */
export async function getUserPromocodes({ state, commit }: Store) {
  if (!state.user.token) return
  try {
    commit(
      'user/UPDATE_COUPONES_LIST',
      normalizePromocodes(await getTaskClient().get(bxUser.user_coupones_list_endpoint)),
    )
  } catch (failure) {
    const prefix = 'Ошибка получения списка промокодов, доступных пользователю'
    throw logUserError(failure, prefix, 'getUserPromocodes')
  }
}
