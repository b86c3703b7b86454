import { getStore } from '@/core/application'
import type { TrackerName } from '@/core/config'
import { whenIdle } from '@/ui/whenIdle'
import { untilAddressIsPublic } from './untilAddressIsPublic'

/** Trackers that start with the page, each where the shop has settings for it. */
const earlyTrackers: Partial<Record<TrackerName, () => Promise<unknown>>> = {
  googleAnalytics: async () => (await import('./googleAnalytics/loadGoogleAnalytics')).loadGoogleAnalytics(),
}

export async function connectEarlyTrackers() {
  // The page's own pictures come first.
  if (document.readyState !== 'complete')
    await new Promise(resolve => addEventListener('load', resolve, { once: true }))
  await new Promise<void>(whenIdle)
  await untilAddressIsPublic()
  const { trackers } = getStore().state.config
  for (const [name, start] of Object.entries(earlyTrackers)) {
    if (trackers[name as TrackerName]) start().catch(() => {})
  }
}
