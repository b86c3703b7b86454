import { getStore } from '@/core/application'
import type { TrackerName } from '@/core/config'
import { whenIdle } from '@/core/whenIdle'
import { passCalls } from './passCalls'
import { untilAddressIsPublic } from './untilAddressIsPublic'
import { yandexClient } from './yandex/yandexClient'

/** Trackers that start together with the page, if the shop has settings for them. */
const earlyTrackers: Partial<Record<TrackerName, () => Promise<unknown>>> = {
  yandex: () => yandexClient().initialization(),
  googleAnalytics: async () => (await import('./googleAnalytics/loadGoogleAnalytics')).loadGoogleAnalytics(),
}

export async function connectEarlyTrackers() {
  // The page's own pictures load first.
  if (document.readyState !== 'complete')
    await new Promise(resolve => addEventListener('load', resolve, { once: true }))
  await new Promise<void>(whenIdle)
  await untilAddressIsPublic()
  const { trackers } = getStore().state.config
  for (const [name, start] of Object.entries(earlyTrackers)) {
    if (trackers[name as TrackerName]) start().catch(() => {})
  }
  if (import.meta.env.VITE_TARGET !== 'browser') connectPhoneTrackers().catch(() => {})
}

/** Trackers inside the phone's shell needn't load, so they are told everything from the start. */
async function connectPhoneTrackers() {
  const { appMetricaClient } = await import('./phone/appMetricaClient')
  void appMetricaClient().activate()
  passCalls()
}
