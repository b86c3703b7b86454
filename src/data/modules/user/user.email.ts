/*
 * Confirms a customer's e-mail address and finds out whether receipts can come by e-mail. Both
 * confirming calls go through `changingRecord` with the store's state; sending the link and asking
 * for the receipts' status call the storefront directly. What `logUserError` gives for a failure
 * is thrown on to the caller.
 */
import { flagOf } from '../../answers/flagOf'
import { getTaskClient } from '../../clients/client'
import { userEndpoints } from '../../endpoints/userEndpoints'
import type { Store } from '../../store'
import { changingRecord } from './customerRecord'
import { logUserError } from './logUserError'

export async function sendLinkToConfirmEmail(_: Store, { email }: { email: string }) {
  try {
    await getTaskClient().post(userEndpoints.sendLinkToConfirmEmail, { email })
  } catch (failure) {
    const prefix = 'Ошибка при генерации ссылки для подтверждения'
    throw logUserError(failure, prefix, 'sendLinkToConfirmEmail', { email })
  }
}

interface EmailConfirmation {
  success: boolean
  message?: string
  /** Contains "modal" when the customer asked for the link in the app's prompt. */
  form_type?: string
  email: string
}

/** Confirms an address by the hash of the letter's link. */
export async function confirmEmailByHash({ state }: Store, { hash = '' }: { hash?: string }) {
  if (!hash) return
  try {
    const call = getTaskClient().post<EmailConfirmation | null>(userEndpoints.confirmEmailByHash, { hash })
    const answer = await changingRecord(state, call)
    // Null passes through for an empty answer, while a missing hash gives undefined without a
    // call.
    return answer && { ...answer, success: flagOf(answer.success) }
  } catch (failure) {
    throw logUserError(failure, 'Ошибка при подтверждении почты', 'confirmEmailByHash')
  }
}

/** Any answer means that receipts can come by e-mail. */
export async function getElectronicChecksActivationStatus({ commit }: Store) {
  try {
    await getTaskClient().get(userEndpoints.getElectronicChecksActivationStatus)
    commit('user/SET_ELECTRONIC_CHECKS_ACTIVATION_STATUS', true)
  } catch (failure) {
    // Set before the throw, or a true from an earlier call would outlive the failure.
    commit('user/SET_ELECTRONIC_CHECKS_ACTIVATION_STATUS', false)
    const prefix = 'Ошибка при получении статуса электронных чеков'
    throw logUserError(failure, prefix, 'getElectronicChecksActivationStatus')
  }
}

/** Confirms an address by the link that the profile has asked for. */
export async function confirmEmail({ state }: Store, { hash, id }: { hash: string; id: number | string }) {
  // Encoding keeps each value in its own segment: the hash `a/b` becomes `a%2Fb`. A colon becomes
  // `%3A`, so a hash can't bring in another `:customer_id` for the second replacement.
  const path = userEndpoints.confirmEmail
    .replace(':hash', () => encodeURIComponent(hash))
    .replace(':customer_id', () => encodeURIComponent(id))
  try {
    return await changingRecord(state, getTaskClient().get<{ email: string }>(path))
  } catch (failure) {
    throw logUserError(failure, 'Ошибка при подтверждении почты', 'confirmEmail', { id })
  }
}
