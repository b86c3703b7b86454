import { isServer } from '@/core/application'

/** An entry point's name, its content as JSON, the time of the call on the page's own clock, and the page's address. */
type Told = [name: string, content: string | undefined, at: number, page: string]
type Listener = (...told: Told) => void

const waiting: Told[] = []
let pass: Listener = (...told) => waiting.push(told)

/** Takes a copy: by the time a tracker reads it, the shop may have changed its records. */
export function tell(name: string, content?: unknown) {
  if (isServer) return
  try {
    pass(name, JSON.stringify(content), performance.now(), location.href)
  } catch {
    // A record that can't be copied is lost for the trackers, but must not stop the customer.
  }
}

/** Hands over what has waited, in order, and from then on each call soon after it was made: before the page is left. */
export function listen(listener: Listener) {
  const handOver = (count?: number) => {
    for (const told of waiting.splice(0, count ?? waiting.length)) listener(...told)
  }
  handOver()
  pass = (...told) => {
    waiting.push(told)
    setTimeout(handOver, 0, 1)
  }
  addEventListener('pagehide', () => handOver())
}
