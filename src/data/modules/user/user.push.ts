import type { BuildConfig } from '@/core/config'
import { inTurn } from '@/core/inTurn'
import { normalizePushRegistration } from '../../answers/normalizePushRegistration'
import { getTaskClient } from '../../clients/client'
import { userEndpoints } from '../../endpoints/userEndpoints'
import { keyValueStorage } from '../../storage/keyValueStorage'
import { deniedNotificationStatus } from '../../storage/userKeys'
import type { Store } from '../../store'
import { untilQuiet } from '../../untilQuiet'
import { buildDeviceId } from './buildDeviceId'
import { logUserError } from './logUserError'
import { inNameOf, type SessionOwner } from './sessionOwner'

export const setMindBoxToken = ({ commit }: Store, token: string) => commit('user/SET_MINDBOX_PUSH_TOKEN', token)
export const setMindBoxDeviceUUID = ({ commit }: Store, id: string) => commit('user/SET_MINDBOX_PUSH_DEVICE_UUID', id)
export const setNotificationStatus = ({ commit }: Store, status: string) =>
  commit('user/SET_NOTIFICATION_STATUS', status)

/** Notes when the customer closed the banner that asks to allow push messages, in milliseconds. */
export function setNotificationClosedTime({ commit }: Store, time: number | string) {
  if (!time) return
  const milliseconds = Number.parseInt(String(time), 10)
  keyValueStorage.setItem('notification-closed-time', String(milliseconds), { expires: 365 })
  commit('user/SET_NOTIFICATION_CLOSED_TIME', milliseconds)
}

/**
 * Registers this device for push messages, with a new token or the one it has. Calls take turns: the registration of a
 * customer who has just left ends first.
 */
export const sendTokenToServer = (store: Store, token?: string) => inTurn(store.state, () => register(store, token))

async function register(store: Store, token?: string) {
  const { state, commit } = store
  const { firebase, current, deviceUniqId } = state.user
  if (!token && !firebase.token) return
  const body = {
    token: token || firebase.token,
    id: firebase.id,
    customer_id: current?.id ?? null,
    type: getDeviceType(state.config),
    hash: deviceUniqId,
  }
  try {
    const data = normalizePushRegistration(await getTaskClient().post(userEndpoints.sendTokenToServer, body))
    commit('user/SET_WEB_PUSH_DATA', data)
    const isApprovable = !data.is_main_device && data.customer_id && data.token && data.can_send_push
    if (state.config.isMobileApp && isApprovable) void offerMainDevice(store, data.customer_id)
  } catch (failure) {
    // With its token, readers of the log could send messages to this device.
    const told = { ...body, token: undefined, hash: undefined }
    throw logUserError(failure, 'Ошибка активации веб-пушей у пользователя', 'sendTokenToServer', told)
  }
}

/** The customer who has been asked since the app started, or each registration would ask again. */
const asked = new WeakMap<Store['state'], number | null | undefined>()

/** Asks at a quiet moment, and only who is still there, whether this phone should get the codes. */
async function offerMainDevice(store: Store, customerId: number | null | undefined) {
  if (asked.get(store.state) === customerId) return
  asked.set(store.state, customerId)
  await untilQuiet(store)
  const { current, firebase } = store.state.user
  if (current?.id === customerId && !firebase.isMainDevice)
    await store.dispatch('ui/setActiveModalName', 'approve-push')
}

export const deactivateFirebase = ({ state }: Store, leaver: SessionOwner) =>
  inTurn(state, () => unregister(state, leaver))

async function unregister(state: Store['state'], leaver: SessionOwner) {
  const { firebase } = state.user
  if (!firebase.id) return
  try {
    await getTaskClient().get(userEndpoints.deactivateFirebase.replace(':id', String(firebase.id)), inNameOf(leaver))
  } catch (failure) {
    const body = { firebaseId: firebase.id, customer_id: leaver.current?.id ?? null }
    throw logUserError(failure, 'Ошибка деактивации веб-пушей у пользователя', 'deactivateFirebase', body)
  }
}

/** Tells what became of a push message. */
export async function updateStatusRequest(_: Store, report: { id?: number | string; status: number }) {
  if (!report.id) return
  try {
    await getTaskClient().post(userEndpoints.updateStatusRequest, report)
  } catch (failure) {
    throw logUserError(failure, 'Ошибка отправки статуса уведомления', 'updateStatusRequest', report)
  }
}

/** Tells whether the customer can be reached here: 1 or 0. Without a number, the permission tells. */
export async function sendNotificationStatus(
  { state }: Store,
  { userId, updatingStatus, leaver }: { userId?: number; updatingStatus?: number; leaver?: SessionOwner },
) {
  const { notificationStatus, deviceUniqId } = state.user
  const { token } = leaver ?? state.user
  const status = updatingStatus ?? pushStatusByPermission(notificationStatus)
  if (!token || status < 0) return
  const body = {
    device_hash: deviceUniqId || buildDeviceId({ userId }),
    device_type: getDeviceType(state.config),
    push_status: status,
  }
  try {
    await getTaskClient().post(userEndpoints.sendNotificationStatus, body, leaver && inNameOf(leaver))
  } catch (failure) {
    const told = { ...body, device_hash: undefined }
    throw logUserError(failure, 'Ошибка при отправке статуса уведомления', 'sendNotificationStatus', told)
  }
}

/** -1 for customers who haven't decided: they are not reported. */
const pushStatusByPermission = (permission: string) =>
  permission === 'granted' ? 1 : permission === deniedNotificationStatus ? 0 : -1

const getDeviceType = ({ mobileType }: BuildConfig) =>
  mobileType || (/android/i.test(navigator.userAgent) ? 'android_web' : 'web')
