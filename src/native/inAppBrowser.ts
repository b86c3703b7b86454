import { Capacitor } from '@capacitor/core'
import { openFrame } from './openFrame'
import { windowEvents } from './windowEvents'

/** A page loads only after `load` was called. */
type OnBeforeLoad = (page: { url: string }, load: (url: string) => void) => void

export interface BrowserWindow {
  addEventListener(event: 'beforeload', listener: OnBeforeLoad): void
  /** The customer, or the app itself, has closed it. */
  addEventListener(event: 'exit', listener: () => void): void
  removeEventListener(event: 'beforeload' | 'exit', listener: OnBeforeLoad): void
  close(): void
}

interface InAppBrowser {
  open(url: string, target: '_blank', options: string): BrowserWindow
  /** Opens the address outside of the app. */
  open(url: string, target: '_system'): void
}

const loadShellBrowser = () => import('./shellBrowser')

/** The shell's window reports a page only after it has loaded, so it can't hold it back. */
function openShellWindow(url: string): BrowserWindow {
  const { tell, ...events } = windowEvents()
  const opened = loadShellBrowser().then(browser => browser.openWindow(url, tell))
  opened.catch(() => tell('exit'))
  return { ...events, close: () => void opened.then(close => close()).catch(() => {}) }
}
const shellBrowser: InAppBrowser = {
  open: (url: string, target: string) =>
    (target === '_system'
      ? loadShellBrowser().then(browser => browser.openOutside(url))
      : openShellWindow(url)) as BrowserWindow,
}

const standIn: InAppBrowser = {
  open: (url: string, target: string) =>
    (target === '_system' ? window.open(url, '_blank', 'noopener') : openFrame(url)) as BrowserWindow,
}

/** The phone shell's window for other sites. A shell with the older plugin can also hold a page back. */
export const getInAppBrowser = () =>
  (window as { cordova?: { InAppBrowser?: InAppBrowser } }).cordova?.InAppBrowser ??
  (Capacitor.isNativePlatform() ? shellBrowser : standIn)
