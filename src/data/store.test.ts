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
  setApplication({ store } as Application)

  const dispatch = store.dispatch as unknown as (type: string, payload?: unknown) => Promise<unknown>
  expect(await Promise.all([dispatch('reviews/load', 5), dispatch('reviews/load', 7)])).toEqual([
    'reviews of 5',
    'reviews of 7',
  ])
  expect(new Set(loaded)).toEqual(new Set(['module', 'set-up', 'reading']))
  expect(loaded.filter(name => name === 'set-up')).toHaveLength(1)
})
