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

/** Starts the trackers and tells them what has happened so far. `landing` is the page that the customer came to. */
export async function connectTrackers(landing: State['route']) {
  await untilAddressIsPublic()
  trackViews(landing)
  passCalls()
  await loadTrackingConfigs()
  startCounters()
}

/** A new address is a new view, unless the page has only taken a letter's secrets off it. */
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
