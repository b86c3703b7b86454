import { isServer } from './application'

function attempt<Result>(work: () => Result): Result | undefined {
  try {
    return work()
  } catch {
    return undefined
  }
}

/**
 * One of the browser's storages, but it never throws. Where the browser forbids storing or the storage is full, the
 * page itself remembers the values. Empty on the server.
 */
export function createStorage(find: () => Storage) {
  /** What the browser refused to store: this page alone remembers it. */
  const refused = new Map<string, string>()
  return {
    getItem: (key: string): string | null => refused.get(key) ?? attempt(() => find().getItem(key)) ?? null,
    setItem(key: string, value: string) {
      if (isServer) return
      refused.delete(key)
      try {
        find().setItem(key, value)
      } catch {
        refused.set(key, value)
      }
    },
    removeItem(key: string) {
      refused.delete(key)
      attempt(() => find().removeItem(key))
    },
    keys: (): string[] => [...refused.keys(), ...(attempt(() => Object.keys(find())) ?? [])],
  }
}
