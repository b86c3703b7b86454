import type { Router } from 'vue-router'
import type { Store } from '@/data/store'
import { appEvents } from './appEvents'

/** Starts what the phone's shell offers, on Android too: links to the shop open in the app. */
export function activatePluginForIosApp({ router, rootStore }: { router: Router; rootStore: Store }) {
  const { baseUrl } = rootStore.state.config
  appEvents.addListener('appUrlOpen', ({ url }) => {
    const path = url.startsWith(`${baseUrl}/`) && url.slice(baseUrl.length)
    // The link may have started the app: its first page would take the link's place.
    if (path) router.isReady().then(() => router.push(path))
  })
}
