import { getStore } from '@/core/application'
import { adjustPlugin } from '@/native/phoneTrackers'
import { onePerApplication } from '../onePerApplication'
import type { AdjustEvent } from '../trackers'

type Tokens = Partial<Record<'appToken' | AdjustEvent, string>>

/** By the phone's system: each event has a token of its own there. */
const tokenTable: Record<string, Tokens> = JSON.parse(import.meta.env.VITE_ADJUST_TOKENS || '{}')

/** Tells Adjust which advertisement brought the customer to what. */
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
