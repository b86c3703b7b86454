import { getStore } from '@/core/application'
import { adjustPlugin } from '@/native/phoneTrackers'
import { onePerApplication } from '../onePerApplication'
import type { AdjustEvent } from '../trackers'

type Tokens = Partial<Record<'appToken' | AdjustEvent, string>>

/** For each system of phones, the tokens of the events. */
const tokenTable: Record<string, Tokens> = JSON.parse(import.meta.env.VITE_ADJUST_TOKENS || '{}')

/** Tells Adjust what customers do, to find out which advertisement has brought them. */
class AdjustClient {
  private readonly tokens = tokenTable[getStore().state.config.mobileAppOsType] ?? {}
  private isStarted?: Promise<void>

  async trackEvent(name: AdjustEvent) {
    const { appToken, [name]: eventToken } = this.tokens
    if (!appToken || !eventToken) return
    this.isStarted ??= adjustPlugin.create({
      appToken,
      environment: 'production',
      logLevel: 'INFO',
      isSkad4ConversionValueCallbackRegistered: false,
    })
    await this.isStarted
    await adjustPlugin.trackEvent({ eventToken })
  }
}

export const adjustClient = onePerApplication(() => new AdjustClient())
