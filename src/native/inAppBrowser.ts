import { openFrame } from './openFrame'

/** Each page may load only once it is called back. */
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
  /** By whatever the phone opens such links with. */
  open(url: string, target: '_system'): void
}

const standIn: InAppBrowser = {
  open: (url: string, target: string) =>
    (target === '_system' ? window.open(url, '_blank', 'noopener') : openFrame(url)) as BrowserWindow,
}

/** The phone shell's window for pages of others. */
export const getInAppBrowser = () =>
  (window as { cordova?: { InAppBrowser?: InAppBrowser } }).cordova?.InAppBrowser ?? standIn
