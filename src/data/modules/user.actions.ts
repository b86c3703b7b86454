/*
 * Restores, refreshes and ends the customer's session on this device, and handles push
 * registration and e-mail confirmation. At the start the stored record is shown first and `me`
 * then replaces it with the server's; both go through `userInfoLoaded`, which fills the store and
 * writes the copy for the next start. Signing out runs the other way: calls that need the token
 * come first, then the local state is dropped. Failed server calls are logged by `logUserError`
 * and thrown on to the caller, except in `startSession`, which stops at the log.
 */
import { setGtmUserId } from '@/analytics/trackers'
import { $bus, isServer } from '@/core/application'
import type { BuildConfig } from '@/core/config'
import { failureText } from '@/core/failureText'
import { getTaskClient } from '../clients/client'
import { readUserToken } from '../clients/headers'
import { createCollection } from '../createCollection'
import { userEndpoints, users } from '../endpoints/userEndpoints'
import { pushIdKey, pushKeyPrefix } from '../endpoints/userKeys'
import { logToElk } from '../logToElk'
import type { Customer, WebPushData } from '../records/customer'
import type { Store } from '../store'

export const updStatusUserSession = ({ commit }: Store, value: boolean) => commit('user/UPD_USER_SESSION_STATUS', value)
export const setMindBoxToken = ({ commit }: Store, token: string) => commit('user/SET_MINDBOX_PUSH_TOKEN', token)
export const setMindBoxDeviceUUID = ({ commit }: Store, id: string) => commit('user/SET_MINDBOX_PUSH_DEVICE_UUID', id)

/** Restores what this device keeps of the session. Never fails. */
export async function startSession({ state, commit, dispatch }: Store) {
  // A second call does nothing, even during the first: `local_data_loaded` is set below before
  // anything is awaited.
  if (isServer || state.user.local_data_loaded) return
  try {
    commit('user/START_SESSION')
    commit('user/LOCAL_DATA_LOADED', true)
    const pushToken = localStorage.getItem(`${pushKeyPrefix}/token`)
    // The id comes back as text, or null if none was kept. The main-device mark isn't restored, so
    // the mutation sets it to false until the server answers.
    if (pushToken) commit('user/SET_WEB_PUSH_DATA', { token: pushToken, id: localStorage.getItem(pushIdKey) })

    const token = readUserToken()
    const stored = await createCollection('user').getItem<Customer>('current-user')
    // A record without a token is left over from an ended session, so it is cleared along with the
    // cart token. With neither of them nothing is committed, and a guest keeps the cart.
    if (!token) return stored ? commit('user/END_SESSION') : undefined
    commit('user/SET_USER_TOKEN', token)
    // Comes before the request, so the customer is known at once, also offline.
    if (stored) await dispatch('user/userInfoLoaded', stored)
    // Not awaited, so a slow server doesn't hold up the start. The push registration below may
    // therefore still send the id of the stored record.
    if (navigator.onLine) dispatch('user/me').catch(() => {}) // it reports its failures itself
    await dispatch('user/sendTokenToServer')
  } catch (failure) {
    logUserError(failure, 'Ошибка при старте сессии', 'startSession')
  }
}

/** Loads the customer's record. */
export async function me({ state, commit, dispatch }: Store) {
  // Taken before the request, to be compared with the token that is in the store when the answer
  // comes.
  const { token, current } = state.user
  if (!token) return
  try {
    const customer = await getTaskClient().get<Customer>(users.me_endpoint)
    // The same check drops the answer when somebody else has signed in during the wait; without it
    // the old record would replace the new customer's.
    if (state.user.token !== token) return // signed out meanwhile
    await dispatch('user/userInfoLoaded', customer)
    commit('user/SET_USER_REDEMPTION', customer.redemption ?? null)
  } catch (failure) {
    throw logUserError(failure, 'Ошибка при загрузке данных пользователя', 'me', { user: current?.id ?? null })
  }
}

/** The customer is known, here and at the next start. */
export async function userInfoLoaded({ commit }: Store, customer: Customer) {
  commit('user/USER_INFO_LOADED', customer)
  setGtmUserId()
  // The store is already changed here, so a failed write is only printed and the caller goes on.
  // What is lost is the copy that `startSession` reads.
  await createCollection('user').setItem('current-user', customer).catch(console.error)
}

/** Ends the session on this device whatever the server says; a failure there is passed on afterwards. */
export async function logout({ state, commit, dispatch, has }: Store) {
  // A second call returns at once and doesn't wait for the first one to finish.
  if (state.user.isLogoutProcess) return
  commit('user/UPD_LOGOUT_STATUS_PROCESS', true)
  let problem: Error | undefined
  // The list of viewed products goes first: afterwards the server no longer knows whose it is.
  for (const step of [
    'product/clearLocalProductHistoryBeforeLogout',
    'user/deactivateFirebase',
    'user/sendEventLogout',
  ] as const) {
    // Each step has its own catch, so one that fails doesn't keep the next from running. `??=`
    // holds on to the first failure: if the first and the third step fail, the caller gets the
    // first one's message.
    await dispatch(step).catch(failure => {
      problem ??= logUserError(failure, 'Ошибка при выходе из аккаунта', 'logout')
    })
  }
  // The session has to end even if clearing the wishlist fails, hence the `finally`. Such a
  // failure then goes to the caller itself, and `problem` isn't reached.
  try {
    if (has('wishlist')) await dispatch('wishlist/clear')
  } finally {
    // Not earlier: `sendEventLogout` refuses to run without a token, and `deactivateFirebase`
    // reports the customer's id from the record that is dropped here.
    commit('user/END_SESSION')
    $bus.$emit('user-after-logout')
    await dispatch('basket/clearProductIdsInCart')
    await dispatch('basket/setEmptyCart')
    commit('user/UPD_LOGOUT_STATUS_PROCESS', false)
  }
  if (problem) throw problem
}

/**
 * A missing token counts as a failure, not as nothing to do. For a guest `logout` therefore clears
 * the device and rejects afterwards.
 */
export async function sendEventLogout({ state }: Store) {
  try {
    if (!state.user.token) throw new Error('Not found token')
    await getTaskClient().post(userEndpoints.sendEventLogout, {})
  } catch (failure) {
    throw logUserError(failure, 'Ошибка отправки события логаута.', 'logout')
  }
}

/** Registers this device for push messages, with a new token or the one it has. */
export async function sendTokenToServer({ state, commit, dispatch }: Store, token?: string) {
  const { firebase, current, deviceUniqId } = state.user
  if (!token && !firebase.token) return
  // A token passed in wins over the stored one, but the stored id goes along with it: with "A"
  // stored and "B" passed, "B" is sent under the id of "A". For a guest `customer_id` is null.
  const body = {
    token: token || firebase.token,
    id: firebase.id,
    customer_id: current?.id ?? null,
    type: getDeviceType(state.config),
    hash: deviceUniqId,
  }
  try {
    const data = await getTaskClient().post<WebPushData>(userEndpoints.sendTokenToServer, body)
    commit('user/SET_WEB_PUSH_DATA', data)
    // The prompt is for a device that has a customer and a token and may get messages, but isn't
    // the main one. If `customer_id` is null or `is_main_device` is true, no prompt opens.
    const isApprovable = !data.is_main_device && data.customer_id && data.token && data.can_send_push
    if (state.config.isMobileApp && isApprovable) await dispatch('ui/setActiveModalName', 'approve-push')
  } catch (failure) {
    // Whoever reads the log must not be able to write to this device.
    const told = { ...body, token: undefined, hash: undefined }
    throw logUserError(failure, 'Ошибка активации веб-пушей у пользователя', 'sendTokenToServer', told)
  }
}

/**
 * Without a registered id there is nothing to switch off. The token and id stay in the store and
 * in `localStorage`, so a later `sendTokenToServer` can register the same device again.
 */
export async function deactivateFirebase({ state }: Store) {
  const { firebase, current } = state.user
  if (!firebase.id) return
  try {
    await getTaskClient().get(userEndpoints.deactivateFirebase.replace(':id', String(firebase.id)))
  } catch (failure) {
    const body = { firebaseId: firebase.id, customer_id: current?.id ?? null }
    throw logUserError(failure, 'Ошибка деактивации веб-пушей у пользователя', 'deactivateFirebase', body)
  }
}

/** Tells what became of a push message. */
export async function updateStatusRequest(_: Store, report: { id?: number | string; status: number }) {
  // An id of 0 or an empty one counts as missing. The status isn't checked, so 0 is sent like any
  // other.
  if (!report.id) return
  try {
    await getTaskClient().post(userEndpoints.updateStatusRequest, report)
  } catch (failure) {
    throw logUserError(failure, 'Ошибка отправки статуса уведомления', 'updateStatusRequest', report)
  }
}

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
export async function confirmEmailByHash(_: Store, { hash = '' }: { hash?: string }) {
  // Without a hash the result is undefined and no request goes out. `success` isn't checked here
  // either, so the caller has to look at both.
  if (!hash) return
  try {
    return await getTaskClient().post<EmailConfirmation>(userEndpoints.confirmEmailByHash, { hash })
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
    // Set before the throw, so that a true from an earlier call doesn't outlast a failed one.
    commit('user/SET_ELECTRONIC_CHECKS_ACTIVATION_STATUS', false)
    const prefix = 'Ошибка при получении статуса электронных чеков'
    throw logUserError(failure, prefix, 'getElectronicChecksActivationStatus')
  }
}

/**
 * A configured `mobileType` wins; only without it is the browser's own description read. Chrome on
 * Android gives "android_web", a desktop browser "web".
 */
const getDeviceType = ({ mobileType }: BuildConfig) =>
  mobileType || (/android/i.test(navigator.userAgent) ? 'android_web' : 'web')

/** The body never holds passwords, codes or tokens of the customer. */
function logUserError(failure: unknown, prefix: string, tag: string, body: object | null = null) {
  const text = failureText(failure)
  // A text with this word, in capitals or not, is logged as a warning: "Неправильный пароль" gives
  // "warn", "Занято" gives "error".
  const type = text.toLowerCase().includes('неправильный') ? 'warn' : 'error'
  logToElk({ type, tags: ['user', tag], message: `${prefix} :: ${text}`, body })
  // Returned, not thrown, so the caller decides: most throw it, `startSession` drops it. The
  // message is the bare text without the prefix, and the original failure stays in `cause`.
  return new Error(text, { cause: failure })
}
