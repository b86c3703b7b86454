import { getStore } from '@/core/application'
import { deviceStorage } from '@/core/deviceStorage'
import { loadScript } from '../loadScript'
import { onePerApplication } from '../onePerApplication'

export interface GaTracker {
  get(field: string): string | undefined
  set(fields: Record<string, unknown>): void
  set(field: string, value: unknown): void
  send(hit: Record<string, unknown>): void
}

declare global {
  interface Window {
    /** The library's only function. Takes a command, or a function that is called with the tracker. */
    ga?: (command: string | ((tracker: GaTracker) => void), ...values: unknown[]) => void
    isErrorLoadGoogleAnalyticScript?: boolean
    isLoadedGoogleAnalyticScript?: boolean
  }
}

/** Loads the library once. Resolves when it has loaded or failed. */
export const loadGoogleAnalytics = onePerApplication(load)

/** Only for the phone app. Its pages have no cookies, so the library keeps its id of the customer in local storage. */
async function load() {
  const { isMobileApp, trackers } = getStore().state.config
  const { script, account } = trackers.googleAnalytics!
  if (!isMobileApp) return
  try {
    await loadScript(script, 'google-analytics')
  } catch {
    window.isErrorLoadGoogleAnalyticScript = true
    return
  }
  window.isLoadedGoogleAnalyticScript = true
  const { ga } = window
  if (!account || !ga) return
  ga('create', account, { storage: 'none', clientId: deviceStorage.getItem('ga:clientId') ?? undefined })
  ga(tracker => {
    deviceStorage.setItem('ga:clientId', tracker.get('clientId') ?? '')
    deviceStorage.setItem('ga:sessionId', `${Date.now()}.${Math.random().toString(36).slice(5)}`)
  })
  ga('require', 'ec')
  ga('send', 'pageview')
  // The library checks the page's protocol, and would send nothing from a phone's shell.
  ga('set', 'checkProtocolTask', () => {})
}
