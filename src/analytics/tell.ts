import { isServer } from '@/core/application'

/**
 * A call of an entry point: its name, its content as JSON, the time since the page was loaded, and the page's address.
 */
type Told = [name: string, content: string | undefined, at: number, page: string]
type Listener = (...told: Told) => void

const waiting: Told[] = []
let pass: Listener = (...told) => waiting.push(told)

/** Keeps a copy, since the shop may change its records before a tracker reads them. */
export function tell(name: string, content?: unknown) {
  if (isServer) return
  try {
    pass(name, JSON.stringify(content), performance.now(), location.href)
  } catch {
    // If a record can't be copied, the trackers miss it. The customer must not be disturbed.
  }
}

/**
 * Passes on the calls that have waited, in order. Later ones follow shortly after they were made, at the latest before
 * the page is left.
 */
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
