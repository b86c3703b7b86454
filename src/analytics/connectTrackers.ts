import type { State } from '@/data/store'
import { receivers } from './receivers'
import { listen } from './tell'
import { loadTrackingConfigs } from './trackingConfig'
import { untilAddressIsPublic } from './untilAddressIsPublic'

/** Starts the trackers and tells them what has happened so far. `landing` is the page that the customer came to. */
export async function connectTrackers(_landing: State['route']) {
  await untilAddressIsPublic()
  await loadTrackingConfigs()
  listen((name, content, at) => void receive(name, content, at).catch(() => {}))
}

/** A tracker that fails is nobody's business but its own. */
async function receive(name: string, content: string | undefined, at: number) {
  const receiver = receivers[name as keyof typeof receivers] as ((content: unknown, at: number) => unknown) | undefined
  await receiver?.(content && JSON.parse(content), at)
}
