function attempt<Result>(work: () => Result): Result | undefined {
  try {
    return work()
  } catch {
    return undefined
  }
}

/** Session storage that never throws: one tab's own, which outlives reloads and other sites' pages. Empty on the server. */
export const tabStorage = {
  getItem: (key: string): string | null => attempt(() => sessionStorage.getItem(key)) ?? null,
  setItem: (key: string, value: string) => attempt(() => sessionStorage.setItem(key, value)),
  removeItem: (key: string) => attempt(() => sessionStorage.removeItem(key)),
  keys: (): string[] => attempt(() => Object.keys(sessionStorage)) ?? [],
}
