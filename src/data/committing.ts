import type { Mutation, MutationPayload, Store } from './store'

/** An action that only commits what it is given: `export const updSearchText = committing('category/UPD_SEARCH_TEXT')`. */
export const committing =
  <Type extends Mutation['type']>(type: Type) =>
  ({ commit }: Store, ...payload: MutationPayload<Type>) =>
    commit(type, ...payload)
