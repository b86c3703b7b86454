/*
 * Shows addresses with the phone's browser plugin, either in a window over the app, whose events
 * it passes on through `tell`, or outside of the app.
 */
import { DefaultWebViewOptions, InAppBrowser } from '@capacitor/inappbrowser'
import type { Tell } from './windowEvents'

/** Opens an address in the shell's window. Gives a function that closes it. */
export async function openWindow(url: string, tell: Tell) {
  // Both listeners are in place before the window opens, so its first page isn't missed.
  const listeners = await Promise.all([
    InAppBrowser.addListener('browserPageNavigationCompleted', page => {
      if (page.url) tell('beforeload', { url: page.url }, () => {})
    }),
    InAppBrowser.addListener('browserClosed', () => {
      // Otherwise the next window's events would reach this one's `tell` as well.
      for (const listener of listeners) void listener.remove()
      tell('exit')
    }),
  ])
  const options = { ...DefaultWebViewOptions, showURL: false, closeButtonText: 'Закрыть' }
  await InAppBrowser.openInWebView({ url, options })
  return () => InAppBrowser.close()
}

export const openOutside = (url: string) => InAppBrowser.openInExternalBrowser({ url })
