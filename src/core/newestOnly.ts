const counts = new WeakMap<object, Record<string, number>>()

/**
 * Call it before asking the server. It returns a function that says whether the answer still counts: not once `owner`
 * has asked the same question again. The owner is the store's `state`, or an object of the component.
 */
export function newestOnly(owner: object, question: string) {
  const asked = counts.get(owner) ?? {}
  counts.set(owner, asked)
  const mine = (asked[question] ?? 0) + 1
  asked[question] = mine
  return () => asked[question] === mine
}

/**
 * For later steps of the same answer, such as store actions that a page's preparation calls: the function that it
 * returns says whether the question is still the newest. It doesn't count as a new question.
 */
export function stillNewest(owner: object, question: string) {
  const mine = counts.get(owner)?.[question]
  return () => counts.get(owner)?.[question] === mine
}
