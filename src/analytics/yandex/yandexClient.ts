import { getRouter, getStore } from '@/core/application'
import type { BuildConfig } from '@/core/config'
import { failureText } from '@/core/failureText'
import { logToElk } from '@/data/log/logToElk'
import { loadScript } from '../loadScript'
import { onePerApplication } from '../onePerApplication'
import { isTrue } from '../trackingConfig'
import { hidePrivateFields } from './hidePrivateFields'
import { yandexRecords } from './yandexRecords'

declare global {
  interface Window {
    /** The counter's only function. Until its script has loaded, calls wait in `a`. */
    ym?: ((...call: unknown[]) => void) & { a?: unknown[][]; l?: number }
    /** The list from which the counter reads the shop's events. */
    dataLayerYa?: object[]
  }
}

type Describe = (event: unknown) => (object | null)[]

/** Addresses of the phone's shell, which the counter has to accept as the shop's own. */
const shellStart = 'capacitor://localhost'
const trustedDomains = [`${shellStart}#`, `${shellStart}#/`, 'capacitor', 'vl_app']

function counterOf({ yandex, trackers, isIosApp, isAndroidApp }: BuildConfig) {
  const { iosId, androidId, desktopId } = yandex
  return (isIosApp ? iosId : isAndroidApp ? androidId : desktopId) || trackers.yandex?.account
}

/** If the build names the site, visits count only there, and not on a test server. */
function isProduction({ isMobileApp, baseUrl }: BuildConfig) {
  const site = import.meta.env.VITE_SITE_ORIGIN
  return isMobileApp || !site || baseUrl === site
}

class YandexClient {
  private isStarted?: Promise<boolean>

  /** Starts the counter at the first call. Gives true if the shop uses it. */
  initialization() {
    this.isStarted ??= this.start()
    return this.isStarted
  }

  /** Reports an event that the tag manager gets, too, under the same name. It waits until the counter has started. */
  async report(operation: string, event: unknown) {
    const describe = yandexRecords[operation as keyof typeof yandexRecords] as Describe | undefined
    if (!describe || !(await this.initialization())) return
    for (const ecommerce of describe(event)) window.dataLayerYa!.push({ ecommerce })
  }

  private async start() {
    const { config } = getStore().state
    const counter = counterOf(config)
    if (!config.trackers.yandex || !counter || !(await this.isSwitchedOn())) return false
    window.dataLayerYa ??= []
    if (isProduction(config)) this.count(counter)
    loadScript(config.trackers.yandex.script, 'yandex-metrica').catch(() => {})
    return true
  }

  private async isSwitchedOn() {
    try {
      const entries = await getStore().dispatch('configs/loadConfiguration', { key: 'yandexTracking' })
      return isTrue(entries.find(({ path }) => path === 'vl2_tracking/yandex/active')?.value)
    } catch (error) {
      const message = `Yandex client configs error loaded. Error: ${failureText(error)}`
      logToElk({ type: 'error', tags: ['yandexMetrica'], message })
      return false
    }
  }

  private count(counter: number | string) {
    const calls: unknown[][] = []
    window.ym ??= Object.assign((...call: unknown[]) => void calls.push(call), { a: calls, l: Date.now() })
    hidePrivateFields()
    window.ym(counter, 'init', {
      clickmap: true,
      trackLinks: true,
      accurateTrackBounce: true,
      webvisor: true,
      ecommerce: 'dataLayerYa',
      trustedDomains,
    })
    getRouter().afterEach((to, from, failure) => {
      if (failure || to.path === from.path) return
      try {
        window.ym!(counter, 'hit', to.path, { referer: from.path })
      } catch {
        // An error here would make the navigation fail.
      }
    })
  }
}

export const yandexClient = onePerApplication(() => new YandexClient())
