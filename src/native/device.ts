import { registerPlugin } from '@capacitor/core'
import { deviceStorage } from '@/core/deviceStorage'

export interface DeviceInfo {
  name?: string
  model: string
  /** "ios", "android" or "web". */
  platform: string
  operatingSystem: string
  osVersion: string
  manufacturer: string
  isVirtual: boolean
  webViewVersion: string
  /** API level of an Android. */
  androidSDKVersion?: number
}

interface DevicePlugin {
  getInfo(): Promise<DeviceInfo>
  /** What tells this phone from others. */
  getId(): Promise<{ identifier: string }>
}

const identifierKey = 'device/identifier'

export const device = registerPlugin<DevicePlugin>('Device', {
  web: {
    getInfo: async (): Promise<DeviceInfo> => ({
      model: navigator.platform,
      platform: 'web',
      operatingSystem: 'unknown',
      osVersion: '',
      manufacturer: navigator.vendor,
      isVirtual: false,
      webViewVersion: '',
    }),
    async getId() {
      const identifier = deviceStorage.getItem(identifierKey) ?? crypto.randomUUID()
      deviceStorage.setItem(identifierKey, identifier)
      return { identifier }
    },
  },
})
