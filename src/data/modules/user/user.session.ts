import { setGtmUserId, setTrackerContactId } from '@/analytics/trackers'
import { $bus, getApplication, isServer } from '@/core/application'
import { atMost } from '@/core/atMost'
import { deviceStorage } from '@/core/deviceStorage'
import { failureText } from '@/core/failureText'
import { normalizeCustomer } from '../../answers/normalizeCustomer'
import { getTaskClient } from '../../clients/client'
import { isSessionOver } from '../../clients/isSessionOver'
import { customerAttribute } from '../../customerAttribute'
import { userEndpoints, users } from '../../endpoints/userEndpoints'
import type { Customer, UserRedemption } from '../../records/customer'
import { createCollection } from '../../storage/createCollection'
import { readKeptUserToken, readUserToken } from '../../storage/tokens'
import { contactIdAttribute, pushIdKey, pushKeyPrefix } from '../../storage/userKeys'
import type { Store } from '../../store'
import { readTabCopies } from '../vl-checkout/checkoutCache'
import { askToSignIn } from './askToSignIn'
import { buildDeviceId } from './buildDeviceId'
import { readingRecord } from './customerRecord'
import { forgetCustomer } from './forgetCustomer'
import { logUserError } from './logUserError'
import { inNameOf, type SessionOwner } from './sessionOwner'

export const updStatusUserSession = ({ commit }: Store, value: boolean) => commit('user/UPD_USER_SESSION_STATUS', value)
export const setLoginModalDestroyed = ({ commit }: Store, value: boolean) =>
  commit('user/SET_LOGIN_MODAL_DESTROYED', value)
export function setUserTokenWithoutSubscription({ commit }: Store, token: string) {
  if (token) commit('user/SET_USER_TOKEN_WITHOUT_SUBSCRIPTION', token)
}
export const setUserRedemption = ({ commit }: Store, { redemption }: { redemption?: UserRedemption }) =>
  commit('user/SET_USER_REDEMPTION', redemption ?? null)

/** Started once for each store. */
const starts = new WeakMap<object, Promise<void>>()

/**
 * Restores the session that this device keeps. Who waits for it knows afterwards who is there: a customer; a guest,
 * without a token; or, when the storefront didn't answer, a token without its customer. Never fails.
 */
export function startSession(store: Store): Promise<void> | undefined {
  const { state } = store
  if (isServer || state.user.local_data_loaded) return
  if (!starts.has(state)) starts.set(state, restoreSession(store))
  return starts.get(state)
}

async function restoreSession(store: Store) {
  const { state, commit, dispatch } = store
  try {
    commit('user/START_SESSION')
    const pushToken = deviceStorage.getItem(`${pushKeyPrefix}/token`)
    if (pushToken) commit('user/SET_WEB_PUSH_DATA', { token: pushToken, id: deviceStorage.getItem(pushIdKey) })
    if (state.config.isMobileApp) await identifyDevice(store).catch(console.error)

    const stored = await createCollection('user').getItem<Customer>('current-user')
    const token = readUserToken() // not earlier: another tab may sign out meanwhile
    if (!token) return await forgetCustomer()
    commit('user/SET_USER_TOKEN', token)
    if (stored) {
      await dispatch('user/userInfoLoaded', stored)
      await dispatch('user/setUserRedemption', stored)
      const contactId = customerAttribute(stored, contactIdAttribute)
      if (contactId) setTrackerContactId(contactId)
    }
    const refreshed = sessionAfterAuthorized(store)
    if (!stored) await refreshed
    if (pushToken) dispatch('user/sendTokenToServer')
  } catch (failure) {
    logUserError(failure, 'Ошибка при старте сессии', 'startSession')
  } finally {
    commit('user/LOCAL_DATA_LOADED', true)
  }
}

/** Loads the customer of the token. Never fails. */
export const sessionAfterAuthorized = ({ dispatch }: Store): Promise<unknown> =>
  dispatch('user/me', { refresh: navigator.onLine }).catch(() => {})

async function identifyDevice({ commit }: Store) {
  const [{ device }, { installedDate }] = await Promise.all([
    import('@/native/device'),
    import('@/native/installedDate'),
  ])
  commit('user/SET_APP_INSTALLATION_DATE', await installedDate())
  const { identifier } = await device.getId()
  if (identifier) commit('user/SET_GLOBAL_DEVICE_ID', buildDeviceId({ uuid: identifier }))
}

/** Milliseconds that loading the customer may take, since pages may wait for it. */
const patience = 20_000

/** Loads the customer's record: anew, or as this device keeps it. */
export async function me({ state, dispatch }: Store, { refresh = true }: { refresh?: boolean } = {}) {
  const { token, current } = state.user
  if (!token) return
  if (!refresh) {
    const stored = await createCollection('user').getItem<Customer>('current-user')
    if (!stored) return
    await dispatch('user/userInfoLoaded', stored)
    return $bus.$emit('user-after-loggedin', stored)
  }
  const isValid = readingRecord(state)
  try {
    const customer = normalizeCustomer(await getTaskClient().get(users.me_endpoint, { timeout: patience }))
    if (!isValid() && state.user.current) return
    await dispatch('user/userInfoLoaded', customer)
    await dispatch('user/setUserRedemption', customer)
  } catch (failure) {
    // Signing out makes the customer a guest, so that pages don't take the failure for a storefront that is down.
    if (isSessionOver(failureText(failure))) await dispatch('user/logout', { expiredToken: token }).catch(() => {})
    throw logUserError(failure, 'Ошибка при загрузке данных пользователя', 'me', { user: current?.id ?? null })
  }
}

/** Keeps the customer, in the store and for the next start. Null means that nobody is signed in. */
export async function userInfoLoaded({ state, commit, dispatch }: Store, customer: Customer | null) {
  commit('user/USER_INFO_LOADED', customer)
  setGtmUserId()
  if (customer) {
    // Who hasn't decided about push messages is not reported, and needs no script for it.
    if (/granted|denied/.test(state.user.notificationStatus)) {
      dispatch('user/sendNotificationStatus', { userId: customer.id })
    }
    dispatch('push-notifications/loadLastPushNotifications')
  }
  const users = createCollection('user')
  await (customer ? users.setItem('current-user', customer) : users.removeItem('current-user')).catch(console.error)
}

/** Forgets the customer in the store and on the device. */
export async function clearCurrentUser({ commit, dispatch }: Store) {
  commit('user/SET_USER_TOKEN', '')
  await dispatch('user/userInfoLoaded', null)
}

/**
 * What empties the modules at a sign-out: one that holds something of the customer adds its action. Modules that aren't
 * there have nothing to empty.
 */
const clearingActions = [
  'basket/clearProductIdsInCart',
  'basket/setEmptyCart',
  'bonuses/clearUserBonusDetails',
  'bonuses/clearUserBonusInfo',
  'bonuses/resetCartInfo',
  'push-notifications/clear',
  'returns/clearReturnsList',
  'returns/dataClear',
  'returns/setFinalData',
  'reviews/clearUserReviews',
  'vl-checkout/clear',
] as const

declare module '@/core/application' {
  interface Application {
    /**
     * What the last customer had begun when the storefront ended their session: see `useInterruptedWork`. Not there
     * after a sign-out.
     */
    interrupted?: { customerId?: number; works: Map<string, object> }
  }
}

interface LogoutOptions {
  /** The server has ended the session of this token itself. */
  expiredToken?: string
}

/** Ends the session on this device at once, whatever the server says; a failure there is passed on afterwards. */
export async function logout(store: Store, { expiredToken }: LogoutOptions = {}) {
  const { state, commit, dispatch, has } = store
  const token = readUserToken()
  // Several calls of one session may come back late, when the customer has signed in anew.
  if (!token || (expiredToken && expiredToken !== token)) return
  // Somebody has signed in in another tab since: what this device keeps is theirs.
  const kept = readKeptUserToken()
  if (kept && kept !== token) return location.reload()
  if (expiredToken) askToSignIn('Сессия закончилась. Войдите ещё раз', 'Конец сессии')

  const leaver = { token, current: state.user.current }
  const works = new Map<string, object>([['checkout', readTabCopies()]])
  if (expiredToken) $bus.$emit('user-interrupted', works)
  getApplication().interrupted = expiredToken ? { customerId: leaver.current?.id, works } : undefined
  commit('user/END_SESSION')
  $bus.$emit('user-after-logout')
  const farewell = expiredToken ? undefined : tellServer(store, leaver)
  await Promise.allSettled([
    has('wishlist') && dispatch('wishlist/clear', leaver),
    ...clearingActions.filter(name => has(name.split('/')[0])).map(name => dispatch(name)),
    dispatch('user/userInfoLoaded', null),
  ])
  const problem = await farewell
  if (problem) throw problem
}

/** Milliseconds that a sign-out waits for the storefront's answers. The calls arrive all the same. */
const farewellTime = 2500

/** Gives the first failure, if any. */
async function tellServer({ dispatch }: Store, leaver: SessionOwner) {
  const failures: unknown[] = []
  const tell = (call: Promise<unknown>) =>
    atMost(
      farewellTime,
      call.catch(failure => failures.push(failure)),
    )
  await Promise.all([
    tell(dispatch('user/sendNotificationStatus', { userId: leaver.current?.id, updatingStatus: 0, leaver })),
    tell(dispatch('user/deactivateFirebase', leaver)),
    tell(dispatch('product/clearLocalProductHistoryBeforeLogout', leaver)),
  ])
  // Last, since it ends the session in whose name the other calls are made.
  await tell(dispatch('user/sendEventLogout', leaver))
  return failures.length ? logUserError(failures[0], 'Ошибка при выходе из аккаунта', 'logout') : undefined
}

export async function sendEventLogout(_: Store, leaver: SessionOwner) {
  try {
    await getTaskClient().post(userEndpoints.sendEventLogout, {}, inNameOf(leaver))
  } catch (failure) {
    throw logUserError(failure, 'Ошибка отправки события логаута.', 'logout')
  }
}
