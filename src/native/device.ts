/*
 * Describes what the phone tells of itself, its model and system as well as an identifier, and
 * reaches it through the service registered as `Device`.
 */
import { registerService } from './registerService'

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
  getId(): Promise<{ identifier: string }>
}

export const device = registerService<DevicePlugin>('Device', shell => shell.device)
