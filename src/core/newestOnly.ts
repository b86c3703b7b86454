const counts = new WeakMap<object, Record<string, number>>()

/**
 * Call it before asking the server: the answer counts only while the function that it gives says so, that is, until
 * `owner` asks the same question anew. The owner is the store's `state`, or an object of the component that asks.
 */
export function newestOnly(owner: object, question: string) {
  const asked = counts.get(owner) ?? {}
  counts.set(owner, asked)
  const mine = (asked[question] ?? 0) + 1
  asked[question] = mine
  return () => asked[question] === mine
}
