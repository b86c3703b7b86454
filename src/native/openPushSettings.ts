import type { PluginListenerHandle } from '@capacitor/core'
import { logFailure } from '@/data/log/logFailure'
import type { Store } from '@/data/store'
import { appEvents } from './appEvents'
import { openAppSettings } from './openAppSettings'
import { checkPermissions } from './pushPermission'

let returning: PluginListenerHandle | undefined

/** Opens the phone's settings of the app. When the customer comes back, we look whether push messages are allowed now. */
export async function openPushSettings(store: Store) {
  try {
    await returning?.remove()
    const listener = await appEvents.addListener('appStateChange', ({ isActive }) => {
      if (!isActive) return
      listener.remove()
      checkPermissions(store)
    })
    returning = listener
    await openAppSettings()
  } catch (failure) {
    logFailure(failure, 'Ошибка открытия настроек телефона. Ошибка: ', ['push-notification', 'openSettings'])
  }
}
