import { getTaskClient } from '../clients/client'
import { bxUser, userEndpoints, users } from '../endpoints/userEndpoints'
import { logUserError } from '../logUserError'
import type { Customer, UserCoupon } from '../records/customer'
import type { Store } from '../store'

/** Changes the customer's record. A new phone needs the proof that `confirmPhone` gives. */
export async function updateUserData({ dispatch }: Store, data: Customer) {
  const customer = { ...data, email: data.email.toLowerCase(), dob: data.dob ?? '' }
  try {
    const changed = await getTaskClient().post<Customer>(userEndpoints.updateUserData, { customer })
    await dispatch('user/userInfoLoaded', changed)
    await dispatch('user/setUserRedemption', changed)
  } catch (failure) {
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

/** `currentPassword` is empty for who has none yet. */
export async function changePassword({ dispatch }: Store, change: { currentPassword: string; newPassword: string }) {
  try {
    await getTaskClient().post(users.changePassword_endpoint, change)
    await dispatch('user/me')
  } catch (failure) {
    throw logUserError(failure, 'Ошибка изменения пароля.', 'changePassword')
  }
}

/** Unless `deleteFail`, the account is gone, and who asked has to sign out. */
export async function deleteUser(_: Store): Promise<{ deleteFail: boolean; message: string }> {
  try {
    const path = bxUser.delete_user_endpoint
    const { is_need_logout, message } = await getTaskClient().get<{ is_need_logout: boolean; message?: string }>(path)
    const fallback = is_need_logout ? 'Ваш аккаунт удален' : 'Что-то пошло не так при удалении аккаунта'
    return { deleteFail: !is_need_logout, message: message || fallback }
  } catch (failure) {
    throw logUserError(failure, 'Ошибка при удаление пользователя', 'deleteUser')
  }
}

/** The customer's own promo codes. */
export async function getUserPromocodes({ state, commit }: Store) {
  if (!state.user.token) return
  try {
    commit('user/UPDATE_COUPONES_LIST', await getTaskClient().get<UserCoupon[]>(bxUser.user_coupones_list_endpoint))
  } catch (failure) {
    const prefix = 'Ошибка получения списка промокодов, доступных пользователю'
    throw logUserError(failure, prefix, 'getUserPromocodes')
  }
}
