/*
 * Counts the visit with VK's pixel, loads VK's script and reports records through it. The
 * constructor starts the loading, and each report waits for that same promise, so no event is sent
 * before `Init` has been called.
 */
import { getStore } from '@/core/application'
import { loadScript } from '../loadScript'
import type { VkRecord } from './describeVkEvent'

declare global {
  interface Window {
    VK?: {
      Retargeting?: {
        Init(pixelId: string): void
        ProductEvent?(priceListId: string | undefined, event: string, content?: object): void
      }
    }
    /** Where VK's script looks for the shell of the Android app. */
    AndroidBridge?: object
    androidBridge?: object
  }
}

export class VkClient {
  private readonly isLoaded: Promise<void>
  private readonly priceListId?: string

  /**
   * The assertions rely on `chooseClient`, which creates this client only if the shop has settings
   * for VK and a pixel id.
   */
  constructor() {
    const { state, getters } = getStore()
    const { script, pixel, account: code = '' } = state.config.trackers.vk!
    const settings = getters['configs/getTrackingConfigsMapping']!
    const pixelId = settings['vl2_tracking/vk/pixel_id']!
    this.priceListId = settings['vl2_tracking/Vk/pricelist_id']
    if (state.config.isAndroidApp) window.AndroidBridge = window.androidBridge ?? {}
    // This picture counts the visit, so the script doesn't have to.
    if (pixel) new Image().src = `${pixel}?${new URLSearchParams({ r: code, pixel_id: pixelId })}`
    this.isLoaded = loadScript(script, 'vk-openapi').then(() => window.VK?.Retargeting?.Init(pixelId))
    // Keeps a failed load from becoming an unhandled rejection when nothing is reported.
    // `trackView` awaits the original promise, so it still rejects.
    this.isLoaded.catch(() => {})
  }

  async trackView({ event, content }: VkRecord) {
    await this.isLoaded
    window.VK?.Retargeting?.ProductEvent?.(this.priceListId, event, content && { ...content, business_value: 1 })
  }
}
