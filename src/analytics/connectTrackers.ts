import { getRouter } from '@/core/application'
import type { State } from '@/data/store'
import { connectEarlyTrackers } from './connectEarlyTrackers'
import { gtmClient } from './gtm/gtmClient'
import { passCalls } from './passCalls'
import { publicAddress } from './publicAddress'
import { startCounters } from './startCounters'
import { loadTrackingConfigs } from './trackingConfig'
import { untilAddressIsPublic } from './untilAddressIsPublic'

export { connectEarlyTrackers }

/** Starts the trackers and tells them what has happened so far. `landing` is the route of the first page. */
export async function connectTrackers(landing: State['route']) {
  await untilAddressIsPublic()
  trackViews(landing)
  passCalls()
  await loadTrackingConfigs()
  startCounters()
}

/** Each new address counts as a view, but not if only a letter's secrets were removed from it. */
function trackViews(landing: State['route']) {
  const router = getRouter()
  let shown = ''
  async function track(route: State['route']) {
    const address = publicAddress(route.fullPath)
    if (address === shown || !route.name) return
    shown = address
    const client = await gtmClient()
    client.defaultTrackView(route)
  }
  const ignore = () => {}
  track(landing).catch(ignore)
  track(router.currentRoute.value).catch(ignore)
  router.afterEach((to, _, failure) => void (failure || track(to).catch(ignore)))
}
