/*
 * Keeps one set of listeners per event in a closure: the window's users add and remove them, and
 * whoever holds tell calls them with the event's data.
 */
import type { BrowserWindow } from './inAppBrowser'

type Listener = (...data: unknown[]) => void
type Event = 'beforeload' | 'exit'
export type Tell = (event: Event, ...data: unknown[]) => void

/** The listeners of a window that shows another site. */
export function windowEvents(): Omit<BrowserWindow, 'close'> & { tell: Tell } {
  const listeners = { beforeload: new Set<Listener>(), exit: new Set<Listener>() }
  return {
    addEventListener: (event: Event, listener: unknown) => void listeners[event].add(listener as Listener),
    removeEventListener: (event, listener) => void listeners[event].delete(listener as Listener),
    tell(event, ...data) {
      // Goes through a copy, so listeners added or removed during the round don't change it.
      for (const listener of [...listeners[event]]) listener(...data)
    },
  }
}
