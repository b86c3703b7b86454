import { type Receiver, receivers } from './receivers'
import { listen } from './tell'

const underWay = new Set<Promise<void>>()

/** Hands over what the screens have told so far, and all that they will tell. */
export const passCalls = () =>
  listen((...told) => {
    const work = receive(...told)
      .catch(() => {})
      .finally(() => underWay.delete(work))
    underWay.add(work)
  })

/** Resolves once the trackers have what was told so far. */
export async function untilPassed() {
  await new Promise(resolve => setTimeout(resolve))
  await Promise.all(underWay)
}

/** A tracker that fails is nobody's business but its own. */
async function receive(name: string, content: string | undefined, at: number, page: string) {
  const receiver = receivers[name as keyof typeof receivers] as Receiver<unknown> | undefined
  await receiver?.(content && JSON.parse(content), at, page)
}
