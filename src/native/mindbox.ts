import { Capacitor, type PermissionState, type PluginListenerHandle } from '@capacitor/core'
import { registerService } from './registerService'

export interface PushTapEvent {
  actionId: string
  notification: { data?: unknown }
}

interface MindboxPlugin {
  /** Asks the customer for the permission. */
  registerForRemoteNotifications(): Promise<{ receive: PermissionState }>
  registerPushHandler(): Promise<unknown>
  getToken(): Promise<{ token: string }>
  getDeviceUUID(): Promise<{ uuid: string }>
  addListener(event: 'pushClicked', listener: (tap: PushTapEvent) => void): Promise<PluginListenerHandle>
}

/** The shell's push service of Mindbox. It has no package: a shell may be without it. */
export const mindbox = registerService<MindboxPlugin>('Mindbox', shell => shell.mindbox)
export const hasMindbox = () => Capacitor.isPluginAvailable('Mindbox')
