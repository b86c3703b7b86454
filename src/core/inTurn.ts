const last = new WeakMap<object, Promise<unknown>>()

/** Runs the work of the same `owner` one piece after another, in the order of the calls, even if one fails. */
export function inTurn<Result>(owner: object, work: () => Promise<Result>): Promise<Result> {
  const result = (last.get(owner) ?? Promise.resolve()).then(work, work)
  last.set(owner, result)
  return result
}
