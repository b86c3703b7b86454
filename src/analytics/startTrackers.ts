import { getStore } from '@/core/application'
import { whenIdle } from '@/core/whenIdle'

/** What only a customer does. A "scroll" also comes when the browser puts a reloaded page where it was. */
const uses = ['wheel', 'mousemove', 'touchstart', 'keydown']

/** Whoever is offline goes without trackers. */
const connect = (start: (trackers: typeof import('./connectTrackers')) => void) =>
  whenIdle(() => import('./connectTrackers').then(start).catch(() => {}))

let isStarted = false

/** Nothing of this may be in the way of the first page: trackers load once it is used, or after a while. */
export function startTrackers() {
  const { yandex, googleAnalytics } = getStore().state.config.trackers
  // These start with the page, because they also count visits that last a few seconds.
  if (yandex || googleAnalytics || import.meta.env.VITE_TARGET !== 'browser')
    connect(trackers => trackers.connectEarlyTrackers())
  for (const use of uses) document.addEventListener(use, loadTrackingOnce, { once: true })
  setTimeout(loadTrackingOnce, 7000)
}

function loadTrackingOnce() {
  if (isStarted) return
  isStarted = true
  // Read now: the customer may be on another page once the trackers have loaded.
  const { route } = getStore().state
  connect(trackers => trackers.connectTrackers(route))
}
