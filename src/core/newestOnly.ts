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

/**
 * For the steps of a long answer, such as store actions that a page's preparation calls: what the function gives says
 * whether the same question is still the newest. Asks nothing anew.
 */
export function stillNewest(owner: object, question: string) {
  const mine = counts.get(owner)?.[question]
  return () => counts.get(owner)?.[question] === mine
}
