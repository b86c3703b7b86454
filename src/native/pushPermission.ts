/*
 * Asks for the push permission or merely looks it up, stores the answer with the same store
 * action, and registers the phone if it is `granted`. Both ways end by saving Mindbox's ids, and
 * both log a failure instead of passing it on to the caller.
 */
import { failureText } from '@/core/failureText'
import { logToElk } from '@/data/log/logToElk'
import type { Store } from '@/data/store'
import { hasMindbox, mindbox } from './mindbox'
import { pushService } from './pushService'

/** Asks the customer whether pushes may come. */
export async function requestPermission(store: Store) {
  try {
    const { receive } = await (hasMindbox()
      ? mindbox.registerForRemoteNotifications()
      : pushService.requestPermissions())
    await store.dispatch('user/setNotificationStatus', receive)
    // Registering makes the shell send `registration`; the listener in `initPushNotification` then
    // fetches the token and sends it to the server.
    if (receive === 'granted') await pushService.register()
    // Not awaited, and with a `catch` of its own: trouble with the ids neither delays the caller
    // nor counts as a failed request.
    saveMindboxIds(store).catch(() => {})
  } catch (failure) {
    const message = `Ошибка при запросе доступа для отправки пуш уведомлений. Ошибка: ${failureText(failure)}`
    logToElk({ type: 'error', tags: ['push-notification', 'requestPermission'], message })
  }
}

/** Finds out whether pushes may come, without asking the customer. */
export async function checkPermissions(store: Store) {
  try {
    const { receive } = await pushService.checkPermissions()
    await store.dispatch('user/setNotificationStatus', receive)
    if (receive === 'granted')
      await Promise.all([pushService.register(), hasMindbox() && mindbox.registerPushHandler()])
    saveMindboxIds(store).catch(() => {})
  } catch (failure) {
    const message = `Ошибка при проверке доступа для отправки пуш уведомлений. Ошибка: ${failureText(failure)}`
    logToElk({ type: 'error', tags: ['push-notification', 'checkPermissions'], message })
  }
}

/** By these Mindbox knows the customer's phone. */
export async function saveMindboxIds(store: Store) {
  if (!hasMindbox()) return
  // If either call fails, neither id is saved. An empty one is skipped on its own.
  const [{ token }, { uuid }] = await Promise.all([mindbox.getToken(), mindbox.getDeviceUUID()])
  if (token) await store.dispatch('user/setMindBoxToken', token)
  if (uuid) await store.dispatch('user/setMindBoxDeviceUUID', uuid)
}
