/*
 * Opens the shop in a browser whose `localStorage` can't even be reached, then follows a cart
 * token and a collection to see that both still work.
 */
import { openApp } from '@tests/openApp'
import { expect, onTestFinished, test, vi } from 'vitest'
import { startSession } from '@/app/startSession'
import { createCollection } from '@/data/storage/createCollection'
import { forgetCartToken, saveCartToken } from '@/data/storage/tokens'

test('where the browser closes its storage, the shop goes on with what the page remembers', async () => {
  // The getter itself throws, before any method is called. `createStorage` asks for the storage
  // inside its `try`, at each call, so this failure is caught too.
  vi.spyOn(window, 'localStorage', 'get').mockImplementation(() => {
    throw new DOMException('The storage is closed', 'SecurityError')
  })
  const { store, taskClient, storefront } = await openApp({ path: '/brands' })
  await startSession(store)
  expect(store.state.user.userSessionInitStatus).toBe(true)

  saveCartToken('cart-7')
  // Runs even if an expectation below fails, so the token doesn't stay for later tests.
  onTestFinished(forgetCartToken)
  await taskClient.get('/api/user/me?token=').catch(() => {})
  expect((await storefront.getCalls('/api/user/me'))[0]!.headers).toMatchObject({ 'x-cart-id': 'cart-7' })

  const collection = createCollection('checkout')
  await collection.setItem('name', 'Anna')
  expect(await collection.getItem('name')).toBe('Anna')
  await collection.removeItem('name')
})
