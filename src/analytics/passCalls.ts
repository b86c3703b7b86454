import { type Receiver, receivers } from './receivers'
import { listen } from './tell'

/** Passes on all calls to the trackers' entry points: those so far, and all that follow. */
export const passCalls = () => listen((...told) => void receive(...told).catch(() => {}))

/** Throws if the tracker fails. `passCalls` ignores that, so that no tracker disturbs the shop or another tracker. */
async function receive(name: string, content: string | undefined, at: number, page: string) {
  const receiver = receivers[name as keyof typeof receivers] as Receiver<unknown> | undefined
  await receiver?.(content && JSON.parse(content), at, page)
}
