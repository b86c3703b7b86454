import { getStore } from '@/core/application'
import { requestAdriverPixel } from './adriverPixel'
import { loadScript } from './loadScript'

declare global {
  interface Window {
    /** What Top Mail's script is to count. */
    _tmr?: { id: string; type: 'pageView'; start: number; pid: string }[]
  }
}

/** Two advertising counters learn of the visit, each where the shop has settings for it. */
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
