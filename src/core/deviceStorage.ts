import { isServer } from './application'

/** What the browser refused to store: this page alone remembers it. */
const refused = new Map<string, string>()

function attempt<Result>(work: () => Result): Result | undefined {
  try {
    return work()
  } catch {
    return undefined
  }
}

/**
 * Local storage that never throws. Some browsers close theirs to pages, or it is full: the shop goes on with what the page
 * itself remembers. Empty on the server.
 */
export const deviceStorage = {
  getItem: (key: string): string | null => refused.get(key) ?? attempt(() => localStorage.getItem(key)) ?? null,
  setItem(key: string, value: string) {
    if (isServer) return
    refused.delete(key)
    try {
      localStorage.setItem(key, value)
    } catch {
      refused.set(key, value)
    }
  },
  removeItem(key: string) {
    refused.delete(key)
    attempt(() => localStorage.removeItem(key))
  },
  keys: (): string[] => [...refused.keys(), ...(attempt(() => Object.keys(localStorage)) ?? [])],
}
