const last = new WeakMap<object, Promise<unknown>>()

/** Does one work after another, in the order in which the same `owner` asks for them, whether or not one fails. */
export function inTurn<Result>(owner: object, work: () => Promise<Result>): Promise<Result> {
  const result = (last.get(owner) ?? Promise.resolve()).then(work, work)
  last.set(owner, result)
  return result
}
