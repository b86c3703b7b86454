/*
 * Connects the phone's shell to the router and the store: updates, links, Android's back button,
 * crash reports, push messages and the status bar. The listeners are requested before the first
 * `await`, so links and presses needn't wait for the push set-up. Swiping back comes last and
 * depends on how that set-up and the status bar turned out.
 */
import type { App } from 'vue'
import type { Router } from 'vue-router'
import type { Store } from '@/data/store'
import { appEvents } from './appEvents'
import { initPushNotification } from './initPushNotification'
import { openInApp } from './openInApp'
import { runLiveUpdateFlow } from './runLiveUpdateFlow'
import { setLightStatusBar } from './setLightStatusBar'
import { swipeBack } from './swipeBack'

/** Starts what the phone's shell offers, on Android too. Nobody waits for it. */
export async function activatePluginForIosApp({ app, router, store }: { app: App; router: Router; store: Store }) {
  const { isIosApp, isAndroidApp } = store.state.config
  void runLiveUpdateFlow(router, isAndroidApp, store)
  void appEvents.addListener('appUrlOpen', ({ url }) => void openInApp(router, url).catch(console.error))
  if (isAndroidApp) void appEvents.addListener('backButton', ({ canGoBack }) => goBack(canGoBack, router, store))

  const crashReports = import.meta.env.VITE_CRASH_REPORTS
  if (crashReports) {
    const start = import('./initCrashReporting').then(reporting => reporting.initCrashReporting(app, crashReports))
    start.catch(console.error)
  }
  // `allSettled` never rejects: a failure of either is passed over here, but leaves iOS without
  // swiping back.
  const outcomes = await Promise.allSettled([initPushNotification(router, store), setLightStatusBar()])
  const isStarted = outcomes.every(({ status }) => status === 'fulfilled')
  if (isIosApp && isStarted) swipeBack.enable().catch(() => {})
}

/** Closes what was opened last, or shows the page before. On the first page, the app is minimized. */
function goBack(canGoBack: boolean, router: Router, { state, dispatch }: Store) {
  // The newest cover is the last in the list; an empty list gives undefined, and the press goes on
  // to the router.
  if (state.ui.covers.at(-1)) dispatch('ui/closeNewestCover')
  else if (canGoBack) router.back()
  else appEvents.minimizeApp().catch(console.error)
}
