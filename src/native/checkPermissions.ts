import { logFailure } from '@/data/logFailure'
import type { Store } from '@/data/store'
import { hasMindbox, mindbox } from './mindbox'
import { pushService } from './pushService'

/** Looks whether push messages are allowed, without asking the customer. If so, they can reach this phone from now on. */
export async function checkPermissions(store: Store) {
  try {
    const { receive } = await pushService.checkPermissions()
    await store.dispatch('user/setNotificationStatus', receive)
    if (receive === 'granted') {
      await Promise.all([pushService.register(), hasMindbox() && mindbox.registerPushHandler()])
    }
    if (hasMindbox()) saveMindboxIds(store).catch(() => {})
  } catch (failure) {
    logFailure(failure, 'Ошибка при проверке доступа для отправки пуш уведомлений. Ошибка: ', [
      'push-notification',
      'checkPermissions',
    ])
  }
}

/** By them Mindbox knows the phone. */
export async function saveMindboxIds({ dispatch }: Store) {
  const [{ token }, { uuid }] = await Promise.all([mindbox.getToken(), mindbox.getDeviceUUID()])
  if (token) await dispatch('user/setMindBoxToken', token)
  if (uuid) await dispatch('user/setMindBoxDeviceUUID', uuid)
}
