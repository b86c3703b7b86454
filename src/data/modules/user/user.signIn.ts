import { $bus } from '@/core/application'
import { failureText } from '@/core/failureText'
import { flagIfAny } from '../../answers/flagOf'
import { normalizeCustomer } from '../../answers/normalizeCustomer'
import { chooseMessage } from '../../clients/chooseMessage'
import { getTaskClient } from '../../clients/client'
import { isRefusal } from '../../clients/isAnswerLost'
import {
  expiredResetLinkText,
  invalidResetLinkText,
  perhapsChangedText,
  userEndpoints,
  users,
} from '../../endpoints/userEndpoints'
import { logToElk } from '../../log/logToElk'
import { readCartNumber, readCartToken } from '../../storage/tokens'
import type { Store } from '../../store'
import type { codePurposes } from './codePurposes'
import { logUserError } from './logUserError'
import { processLoginResult } from './processLoginResult'

export interface SignInForm {
  /** A phone in any form, or an e-mail. */
  username: string
  password: string
  constantPassword: true
}

type Yes = '0' | '1'
export interface RegistrationForm {
  /** As it was confirmed. */
  phone: string
  customer: {
    firstname: string
    lastname: string
    /** In lower case. */
    email: string
    /** "YYYY-MM-DD", or empty. */
    dob: string
    /** 1 is male, 2 is female, 0 is unknown. */
    gender: number
    /** `unique_id` of the phone's check. */
    extension_attributes: { confirm_phone_token: string }
    custom_attributes: { electronic_checks_allowed: Yes; not_use_email: Yes; not_use_sms: Yes }
  }
}

/** The cart that a guest has filled comes along. */
export async function loginByPhone(store: Store, form: SignInForm) {
  try {
    const body = { ...form, quoteId: readCartToken(), phone: form.username }
    const customer = normalizeCustomer(await getTaskClient().post(userEndpoints.loginByPhone, body))
    await processLoginResult(store, customer)
    $bus.$emit('user-after-loggedin', customer)
  } catch (failure) {
    const body = { phone: form.username, quoteId: readCartNumber() }
    throw logUserError(failure, 'Ошибка логина по номеру телефона', 'loginByPhone', body)
  }
}

export async function registrationUser(store: Store, form: RegistrationForm) {
  try {
    const body = { ...form, quoteId: readCartToken() }
    const customer = normalizeCustomer(await getTaskClient().post(userEndpoints.registrationUser, body))
    await processLoginResult(store, customer)
    $bus.$emit('user-after-loggedin', customer)
    store.dispatch('user/bindClientToCity')
  } catch (failure) {
    const { extension_attributes: _, ...customer } = form.customer
    const body = { registrationData: { ...form, customer }, quoteId: readCartNumber() }
    throw logUserError(failure, 'Ошибка регистрации пользователя', 'registrationUser', body)
  }
}

export interface CodeRequest {
  /** One of `codePurposes`. */
  mGateTypeId: (typeof codePurposes)[keyof typeof codePurposes]
  phone: string
  /** A first code can come as a push message, a repeated one comes as a text message. */
  confirmCodeType?: 'push' | 'sms'
}

/** Sends a code to a phone. The token of the answer goes along with the code when it is checked. */
export async function generateConfirmationCode({ state }: Store, request: CodeRequest): Promise<{ token: string }> {
  const { mGateTypeId, phone, confirmCodeType } = request
  const tags = ['user', 'confirmation-code']
  const headers = {
    'X-Device-Hash': state.user.deviceUniqId,
    ...(confirmCodeType && { 'X-Notify-Type': confirmCodeType }),
  }
  try {
    const body = { type: mGateTypeId, phone }
    const answer = await getTaskClient().post<{ token: string }>(userEndpoints.generateConfirmationCode, body, {
      headers,
    })
    logToElk({ type: 'info', tags, message: 'Генерация кода - info', body: { phone } })
    return answer
  } catch (failure) {
    throw logUserError(failure, 'Генерация кода - error', 'confirmation-code', { phone })
  }
}

export interface RegisterPhoneCheck {
  phone: string
  /** Of the code request. */
  token: string
  confirmCode: number
}
interface RegisterPhoneAnswer {
  can_register: boolean
  /** Why not: the customer reads it. */
  error?: string
  /** Proves to the registration that the phone was confirmed. */
  unique_id?: string
}

/** Whether a new customer can have this phone. "No" is an answer too; only a wrong code is a failure. */
export async function checkRegisterPhone(_: Store, check: RegisterPhoneCheck) {
  try {
    const path = userEndpoints.checkRegisterPhone
    const answer = await getTaskClient().post<RegisterPhoneAnswer>(path, check, { readsError: true })
    const can_register = flagIfAny(answer.can_register)
    if (can_register === undefined) throw new Error(chooseMessage({ result: answer }))
    return { ...answer, can_register }
  } catch (failure) {
    const body = { confirmData: { phone: check.phone } }
    throw logUserError(failure, 'Не удалось проверить номер при регистрации', 'checkRegisterPhone', body)
  }
}

export interface PhonePasswordReset {
  /** Only digits. */
  phone: string
  /** A text: it may begin with zeros. */
  confirmCode: string
  newPassword: string
  /** Token of the code request. */
  secureToken: string
}

/** A text as answer means that nobody has this phone: it is the proof with which its owner can register. */
export async function resetPhonePassword({ state }: Store, reset: PhonePasswordReset): Promise<unknown> {
  try {
    const headers = { 'X-Device-Hash': state.user.deviceUniqId }
    return await getTaskClient().post<unknown>(userEndpoints.resetPhonePassword, reset, { headers })
  } catch (failure) {
    throw logUserError(failure, 'Ошибка при сбросе пароля', 'resetPhonePassword', { phone: reset.phone })
  }
}

/** Sends a letter whose link leads to a new password. */
export async function resetPassword(_: Store, { email }: { email: string }): Promise<unknown> {
  try {
    return await getTaskClient().post<unknown>(users.resetPassword_endpoint, { email })
  } catch (failure) {
    throw logUserError(failure, 'Ошибка при сбросе пароля', 'resetPassword', { email })
  }
}

export interface LinkPasswordReset {
  /** What the letter's link carries as `token` and `id`. */
  resetToken: string
  email: string
  newPassword: string
}

/** Sets a new password by a letter's link. The answer is the token of a new session, or empty. */
export async function recoverPassword(_: Store, reset: LinkPasswordReset): Promise<string> {
  try {
    const answer = await getTaskClient().post<{ user_token?: string } | null>(userEndpoints.recoverPassword, reset)
    return answer?.user_token ?? ''
  } catch (failure) {
    // The storefront repeats the link's token.
    const text = failureText(failure).replace(reset.resetToken, '…')
    const error = logUserError(text, 'Ошибка при сбросе пароля', 'recoverPassword', { email: reset.email })
    if (error.message.includes(invalidResetLinkText)) throw new Error(expiredResetLinkText, { cause: failure })
    throw isRefusal(failure) ? error : new Error(perhapsChangedText, { cause: failure })
  }
}

/** Signs in by the token of a session that didn't begin with a sign-in. It is kept only if its customer can be loaded. */
export async function authorization(store: Store, userToken: string) {
  try {
    const headers = { Authorization: `Bearer ${userToken}` }
    const body = { userToken, quoteId: readCartToken() }
    const customer = normalizeCustomer(await getTaskClient().post(users.authorization, body, { headers }))
    await processLoginResult(store, { ...customer, extension_attributes: { login_token: userToken } })
  } catch (failure) {
    throw logUserError(failure, 'Ошибка при авторизации', 'authorization')
  }
}
