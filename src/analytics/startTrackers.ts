import { getStore } from '@/core/application'

/** What only a customer does. A "scroll" also comes when the browser puts a reloaded page where it was. */
const uses = ['wheel', 'mousemove', 'touchstart', 'keydown'] as const

/** Nothing of this may be in the way of the first page: trackers load once it is used, or after a while. */
export function startTrackers() {
  if (document.readyState === 'complete') void loadEarlyTrackers()
  else addEventListener('load', loadEarlyTrackers, { once: true })
  for (const use of uses) document.addEventListener(use, onFirstUserInteraction, { passive: true })
  setTimeout(loadTrackingOnce, 7000)
}

/** Safari has no idle callback. */
const whenIdle = (work: () => void) =>
  'requestIdleCallback' in window ? requestIdleCallback(work, { timeout: 2000 }) : setTimeout(work, 200)

/** Those that also count short visits. */
function loadEarlyTrackers() {
  const { yandex, googleAnalytics } = getStore().state.config.trackers
  if (yandex || googleAnalytics)
    whenIdle(() =>
      import('./connectEarlyTrackers').then(
        early => early.connectEarlyTrackers(),
        () => {},
      ),
    )
}

let isStarted = false

/** Only the first call acts. */
export function loadTrackingOnce() {
  if (isStarted) return
  isStarted = true
  // By the time the trackers are there, the customer may have gone on.
  const landing = getStore().state.route
  whenIdle(() => import('./connectTrackers').then(trackers => trackers.connectTrackers(landing)).catch(() => {}))
}

function onFirstUserInteraction() {
  loadTrackingOnce()
  for (const use of uses) document.removeEventListener(use, onFirstUserInteraction)
}
