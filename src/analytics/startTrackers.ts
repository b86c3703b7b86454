import { getStore } from '@/core/application'
import { whenIdle } from '@/core/whenIdle'

/**
 * Events that only a customer causes. "scroll" isn't one: it also comes when the browser restores the position after a
 * reload.
 */
const uses = ['wheel', 'mousemove', 'touchstart', 'keydown']

/** If the trackers can't load, the visit goes without them. */
const connect = (start: (trackers: typeof import('./connectTrackers')) => void) =>
  whenIdle(() => import('./connectTrackers').then(start).catch(() => {}))

let isStarted = false

/**
 * Trackers must not slow down the first page: they load when the customer first does something, or after seven seconds.
 */
export function startTrackers() {
  const { yandex, googleAnalytics } = getStore().state.config.trackers
  // These start with the page, since they also count visits of a few seconds.
  if (yandex || googleAnalytics || import.meta.env.VITE_TARGET !== 'browser')
    connect(trackers => trackers.connectEarlyTrackers())
  for (const use of uses) document.addEventListener(use, loadTrackingOnce, { once: true })
  setTimeout(loadTrackingOnce, 7000)
}

function loadTrackingOnce() {
  if (isStarted) return
  isStarted = true
  // Read now, since the customer may be on another page when the trackers have loaded.
  const { route } = getStore().state
  connect(trackers => trackers.connectTrackers(route))
}
