import { getStore } from '@/core/application'
import { requestAdriverPixel } from './adriverPixel'
import { loadScript } from './loadScript'

declare global {
  interface Window {
    /** The visits that the script of Top Mail has to count. */
    _tmr?: { id: string; type: 'pageView'; start: number; pid: string }[]
  }
}

/** Lets two advertising counters count the visit, if the shop has settings for them. */
export function startCounters() {
  const { adriver, topMail } = getStore().state.config.trackers
  if (adriver) {
    loadScript(adriver.script, 'adriver-fps').catch(() => {})
    requestAdriverPixel()
  }
  if (topMail) {
    window._tmr ??= []
    window._tmr.push({ id: topMail.account ?? '', type: 'pageView', start: Date.now(), pid: 'USER_ID' })
    loadScript(topMail.script, 'tmr-code').catch(() => {})
  }
}
