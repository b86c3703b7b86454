import { newestOnly } from '@/core/newestOnly'
import { flagOf } from '../answers/flagOf'
import { normalizeLastNotification, normalizeNotifications } from '../answers/normalizeNotifications'
import { getTaskClient } from '../clients/client'
import { logFailure } from '../log/logFailure'
import type { Store } from '../store'
import { noNotification, noNotifications } from './push-notifications'

const endpoint = '/api/ext/bx-user/push-notifications'

/** Loads one page of all that the customer got, the newest first. */
export async function loadPushNotifications(
  { state, commit }: Store,
  { customerId, page = 0 }: { customerId: number; page?: number },
) {
  const isNewest = newestOnly(state, 'notifications')
  try {
    const list = normalizeNotifications(await getTaskClient().get(`${endpoint}/list/${customerId}/${page}`))
    if (isNewest()) commit('push-notifications/SET_LIST_PUSH_NOTIFICATIONS', list)
  } catch (failure) {
    const tags = ['push-notifications', 'loadPushNotifications']
    throw logFailure(failure, 'Ошибка загрузки уведомлений :: ', tags, { data: { customerId, page } })
  }
}

/** The app's icon tells whether there is something to read. Only a phone's shell has one. */
async function refreshBadge({ state }: Store) {
  if (!state.config.isMobileApp) return
  const { updateBadgeCount } = await import('@/native/updateBadgeCount')
  await updateBadgeCount(state.user.current && state['push-notifications'].lastNotification.body ? 1 : 0)
}

/** Only phones show the last message. `isForced` asks although one is there or on its way. */
export async function loadLastPushNotifications(store: Store, isForced = false) {
  const { state, getters, commit } = store
  const { lastNotification, isLoadingLastNotification } = state['push-notifications']
  const customerId = state.user.current?.id
  // The customer may be known before the store has learnt how wide the window is.
  if (!(getters['client-device/isMobile'] || innerWidth < 768)) return
  if (!isForced && (isLoadingLastNotification || lastNotification.body)) return
  if (!customerId) return refreshBadge(store).catch(console.error)

  const isNewest = newestOnly(state, 'lastNotification')
  commit('push-notifications/SET_LOADING_LAST_PUSH_NOTIFICATION', true)
  try {
    const notification = normalizeLastNotification(await getTaskClient().get(`${endpoint}/last-active/${customerId}`))
    if (!isNewest()) return
    commit('push-notifications/SET_ACTIVE_PUSH_NOTIFICATION', notification)
    refreshBadge(store).catch(console.error)
  } catch (failure) {
    const tags = ['push-notifications', 'loadLastPushNotifications']
    throw logFailure(failure, 'Ошибка загрузки последнего уведомления :: ', tags, { data: { customerId } })
  } finally {
    if (isNewest()) commit('push-notifications/SET_LOADING_LAST_PUSH_NOTIFICATION', false)
  }
}

/** The customer has read it: it is gone at once, and the next one, if any, takes its place. */
export async function closeLastPushNotification(
  { commit, dispatch }: Store,
  { customerId, pushId }: { customerId: number; pushId: number },
) {
  commit('push-notifications/SET_ACTIVE_PUSH_NOTIFICATION', noNotification())
  try {
    const isClosed = await getTaskClient().post(`${endpoint}/close-last-push`, { pushId, customerId })
    if (flagOf(isClosed)) await dispatch('push-notifications/loadLastPushNotifications', true)
  } catch (failure) {
    const tags = ['push-notifications', 'closeLastPushNotification']
    throw logFailure(failure, 'Ошибка закрытия последнего уведомления :: ', tags, { data: { customerId, pushId } })
  }
}

/** At a sign-out: the next customer on this phone has messages of their own. */
export function clear(store: Store) {
  const { commit } = store
  commit('push-notifications/SET_LIST_PUSH_NOTIFICATIONS', noNotifications())
  commit('push-notifications/SET_ACTIVE_PUSH_NOTIFICATION', noNotification())
  commit('push-notifications/SET_LOADING_LAST_PUSH_NOTIFICATION', false)
  refreshBadge(store).catch(console.error)
}
