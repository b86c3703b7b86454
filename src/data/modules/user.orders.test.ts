/*
 * Checks which requests `getOrdersHistory` sends and what it leaves in the store when answers come
 * late or fail. The tests run against a storefront that records its calls and can be told to delay
 * or refuse them.
 */
import { openApp } from '@tests/openApp'
import { expect, test } from 'vitest'

const path = '/api/ext/bx-user/get/customers/orders/liteData'

async function openAccount() {
  const app = await openApp()
  const { token } = await app.storefront.signIn()
  // Has to be there before `startSession`, which takes the token from storage.
  localStorage.setItem('shop/user/current-token', token)
  await app.store.dispatch('user/startSession')
  return app
}

test('orders are asked for by page, state and number; a guest asks for none', async () => {
  const guest = await openApp()
  await guest.store.dispatch('user/getOrdersHistory', { query: { page: 1 } })
  expect(await guest.storefront.getCalls(path)).toEqual([])

  const { store, storefront } = await openAccount()
  // Names neither a page nor an order, so it sends nothing; only two calls are expected below.
  await store.dispatch('user/getOrdersHistory', {})
  await store.dispatch('user/getOrdersHistory', { query: { page: 2, status: ['pending', 'complete'] } })
  // The comma separates two ids, while "&" and "=" have to arrive as part of the second, not as a
  // new `status` parameter.
  const orderId = '7,1&status=x'
  await store.dispatch('user/getOrdersHistory', { orderId, channelIdParam: 'channel_ids' })
  const shown = (await storefront.getCalls(path)).map(({ query: { token: _, ...query } }) => query)
  expect(shown).toEqual([
    { status: 'pending,complete', page: '2', count: '10', excluded_channel_ids: '3' },
    { page: '1', count: '10', entity_id: orderId, channel_ids: '3' },
  ])
})

test('an old question’s answer doesn’t take the place of a newer one’s, and nothing stays of another page', async () => {
  const { store, storefront } = await openAccount()
  const load = (page: number) => store.dispatch('user/getOrdersHistory', { query: { page } })
  // Only the first request waits, so page 1 is answered after page 2.
  await storefront.addFault({ path, do: 'delay', ms: 200, times: 1 })
  const late = load(1)
  await load(2)
  expect(await late).toMatchObject({ total_count: 0 })
  expect(store.state.user.orders_history?.question).toContain('page=2')

  // Page 2 repeats the stored question and keeps its orders when it fails; page 3 is a new
  // question, so the store is emptied first.
  await storefront.addFault({ path, do: 'fail', times: 2 })
  await expect(load(2)).rejects.toThrow()
  expect(store.state.user.orders_history?.question).toContain('page=2')
  await expect(load(3)).rejects.toThrow()
  expect(store.state.user.orders_history).toBeNull()
})
