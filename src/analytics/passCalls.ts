import { type Receiver, receivers } from './receivers'
import { listen } from './tell'

/** Hands over what the screens have told so far, and all that they will tell. */
export const passCalls = () => listen((...told) => void receive(...told).catch(() => {}))

/** It fails with its tracker. `passCalls` ignores that, so no tracker disturbs the shop or another tracker. */
async function receive(name: string, content: string | undefined, at: number, page: string) {
  const receiver = receivers[name as keyof typeof receivers] as Receiver<unknown> | undefined
  await receiver?.(content && JSON.parse(content), at, page)
}
