import { getStore } from '@/core/application'
import type { TrackerName } from '@/core/config'
import { untilAddressIsPublic } from './untilAddressIsPublic'

/** Trackers that start with the page, each where the shop has settings for it. */
const earlyTrackers: Partial<Record<TrackerName, () => Promise<unknown>>> = {}

export async function connectEarlyTrackers() {
  await untilAddressIsPublic()
  const { trackers } = getStore().state.config
  for (const [name, start] of Object.entries(earlyTrackers)) {
    if (trackers[name as TrackerName]) start().catch(() => {})
  }
}
