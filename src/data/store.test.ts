/*
 * Drives the store through loading, registration and drafts, with hand-made modules where a real
 * one would hide the steps. The loaders are plain functions that fail or keep a record, so the
 * tests can tell what was fetched and when.
 */
import { expect, test } from 'vitest'
import { type Application, setApplication } from '@/core/application'
import { basket } from './modules/basket/basket'
import { createStore, lazyActions, type Module, type Store } from './store'

test('an action whose code does not load fails in words, and works once the connection is back', async () => {
  const store = createStore()
  let isOnline = false
  const actions = () =>
    isOnline
      ? import('./modules/basket/basket.count')
      : Promise.reject(new TypeError('Failed to fetch module: /assets/basket.count.js'))
  await store.register('basket', { ...basket, actions: actions as never })
  // The anchors matter: callers get the text of CodeLost, while the import's own message stays in
  // its cause.
  await expect(store.dispatch('basket/setEmptyCart')).rejects.toThrow(/^Network Error$/)
  store.dispatch('basket/setEmptyCart') // nobody waits, so nobody has to catch: a failure left over fails the test run
  isOnline = true
  await store.dispatch('basket/setEmptyCart')
  expect(store.getters['basket/cartIsEmpty']).toBe(true)
})

test('a module comes with the first of its actions, is set up once, and loads only the file that is asked for', async () => {
  const loaded: string[] = []
  const file = (name: string, actions: object) => async () => {
    loaded.push(name)
    return actions
  }
  const reviews: Module = {
    state: () => ({ list: [] as string[] }),
    actions: {
      ...lazyActions(file('reading', { load: (_: Store, id: number) => `reviews of ${id}` }), 'load' as never),
      ...lazyActions(file('writing', { create: () => 'created' }), 'create' as never),
    },
    setup: file('set-up', {}),
  }
  const store = createStore({}, file('module', reviews) as never)
  // Registration hands the application to the module's setup, so it has to be set before the first
  // dispatch.
  setApplication({ store } as Application)

  const dispatch = store.dispatch as unknown as (type: string, payload?: unknown) => Promise<unknown>
  // Both calls start before the module is there. The second finds the first one's pending
  // registration and waits for it, so setup runs once.
  expect(await Promise.all([dispatch('reviews/load', 5), dispatch('reviews/load', 7)])).toEqual([
    'reviews of 5',
    'reviews of 7',
  ])
  // A set, because each call of a lazy action asks for its file again: "reading" is recorded twice
  // here.
  expect(new Set(loaded)).toEqual(new Set(['module', 'set-up', 'reading']))
  expect(loaded.filter(name => name === 'set-up')).toHaveLength(1)
})

test('what is done in a draft enters the store at once; what comes later, too, as long as it is wanted', async () => {
  const listing = {
    state: () => ({ name: 'old', shown: { page: 1 } }),
    getters: { title: ({ name, shown }: { name: string; shown: { page: number } }) => `${name} ${shown.page}` },
    mutations: {
      name: (state: { name: string }, name: string) => Object.assign(state, { name }),
      // Writes into the nested record itself. The draft copies such records one level deep,
      // otherwise page 2 would show in the store before enter.
      page: ({ shown }: { shown: object }, page: number) => Object.assign(shown, { page }),
    },
    actions: {
      async open({ commit, getters }: Untyped) {
        commit('listing/name', 'new')
        await Promise.resolve()
        commit('listing/page', 2)
        return getters['listing/title']
      },
    },
  }
  interface Untyped {
    getters: Record<string, unknown>
    commit(type: string, payload: unknown): void
    dispatch(type: string): Promise<unknown>
    enter(isWanted: () => boolean): void
  }
  const store = createStore()
  await store.register('listing' as never, listing as never)
  const title = () => (store as unknown as Untyped).getters['listing/title']
  const draft = store.draft('listing' as never) as unknown as Untyped
  expect([await draft.dispatch('listing/open'), title()]).toEqual(['new 2', 'old 1'])

  let isWanted = true
  draft.enter(() => isWanted)
  // enter has replayed both commits in the store, and the draft's getters now read from there.
  expect([title(), draft.getters['listing/title']]).toEqual(['new 2', 'new 2'])
  draft.commit('listing/page', 3)
  isWanted = false
  // No longer wanted, so this commit is dropped and page 3 stays.
  draft.commit('listing/page', 4)
  expect(title()).toBe('new 3')
})
