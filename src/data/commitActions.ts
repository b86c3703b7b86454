import type { Store } from './store'

type Payload<Mutation> = Mutation extends (state: never, ...payload: infer Given) => void ? Given : never
type SameNames<Mutations> = { [Name in keyof Mutations & string]: Name }

/**
 * Actions that only hand their payload to a mutation. `table` names the mutation of each action; without it, every
 * mutation gets an action of its own name.
 */
export function commitActions<
  Mutations extends object,
  const Table extends Record<string, keyof Mutations & string> = SameNames<Mutations>,
>(key: string, mutations: Mutations, table?: Table) {
  const entries: [action: string, mutation: string][] = table
    ? Object.entries(table)
    : Object.keys(mutations).map(name => [name, name])
  const actions = entries.map(([action, mutation]) => [
    action,
    (store: { commit(type: string, payload: unknown): void }, payload: unknown) =>
      store.commit(`${key}/${mutation}`, payload),
  ])
  return Object.fromEntries(actions) as {
    [Action in keyof Table]: (store: Store, ...payload: Payload<Mutations[Table[Action]]>) => void
  }
}
