import { expect, test } from 'vitest'
import { basket } from './modules/basket'
import { createStore } from './store'

test('an action whose code does not load fails in words, and works once the connection is back', async () => {
  const store = createStore()
  let isOnline = false
  const actions = () =>
    isOnline ? basket.actions() : Promise.reject(new TypeError('Failed to fetch module: /assets/basket.actions.js'))
  store.register('basket', { ...basket, actions })
  await expect(store.dispatch('basket/setEmptyCart')).rejects.toThrow(/^Network Error$/)
  isOnline = true
  await store.dispatch('basket/setEmptyCart')
  expect(store.getters['basket/cartIsEmpty']).toBe(true)
})
