/*
 * Checks how orders are loaded, counted, cancelled and repeated, by dispatching store actions
 * against a test storefront. Each test opens its own app and signs in, by `openAccount` or
 * `signInFirst`. Faults are added just before the call they are meant for, so their order matters;
 * the results are then read from the answer, the store or the storefront's list of calls.
 */
import { openApp } from '@tests/openApp'
import { signInFirst } from '@tests/signInFirst'
import { expect, test } from 'vitest'
import { loadOrder } from './loadOrder'

const path = '/api/ext/bx-user/get/customers/orders/liteData'

/**
 * The token must be in `localStorage` before `startSession`, which reads it once for each store
 * and makes a guest of whoever has none.
 */
async function openAccount() {
  const app = await openApp()
  const { token } = await app.storefront.signIn()
  localStorage.setItem('shop/user/current-token', token)
  await app.store.dispatch('user/startSession')
  return app
}

test('orders are asked for by page, state and number; a guest asks for none', async () => {
  const guest = await openApp()
  await guest.store.dispatch('user/getOrdersHistory', { query: { page: 1 } })
  expect(await guest.storefront.getCalls(path)).toEqual([])

  const { store, storefront } = await openAccount()
  // Neither a page nor an order is named, so no call goes out and only the two below are listed.
  await store.dispatch('user/getOrdersHistory', {})
  await store.dispatch('user/getOrdersHistory', { query: { page: 2, status: ['pending', 'complete'] } })
  // Split at the comma, each part is encoded by itself: `7,1%26status%3Dx`. The `&status=x` thus
  // stays within `entity_id` and adds no filter.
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
  // Only the first call is slowed, so page 2 is answered before page 1. The late answer still
  // reaches its own caller, but not the store.
  await storefront.addFault({ path, do: 'delay', ms: 200, times: 1 })
  const late = load(1)
  await load(2)
  expect(await late).toMatchObject({ total_count: 0 })
  expect(store.state.user.orders_history?.question).toContain('page=2')

  // One failure for each load. Page 2 asks the question already held, so its orders stay; page 3
  // asks another, which empties the place before the call.
  await storefront.addFault({ path, do: 'fail', times: 2 })
  await expect(load(2)).rejects.toThrow()
  expect(store.state.user.orders_history?.question).toContain('page=2')
  await expect(load(3)).rejects.toThrow()
  expect(store.state.user.orders_history).toBeNull()
})

test('each tab has its number, until an order is cancelled', async () => {
  const app = await openApp()
  await signInFirst(app)
  const { dispatch, getters } = app.store
  const statuses = { current_orders: ['pending'], all_orders: [] }
  const counts = await dispatch('user/countOrdersHistory', { statuses })
  // The empty list of `all_orders` is sent as `*`, so it counts every state and not none.
  expect(counts.all_orders).toBeGreaterThan(counts.current_orders!)
  expect(getters['user/getOrdersCountByFilter']('all_orders')).toBe(counts.all_orders)

  const order = await loadOrder(app.store, 149)
  const cancel = '/api/ext/bx-user/cancel-order'
  await app.storefront.addFault({ path: cancel, do: 'fail', times: 1 })
  await expect(dispatch('user/cancelOrder', { orderId: 149 })).rejects.toThrow()
  // This time the answer is lost, and the action must resolve: the order is then found cancelled,
  // and the tabs' counts are dropped.
  await app.storefront.addFault({ path: cancel, do: 'lose', status: 502, times: 1 })
  await dispatch('user/cancelOrder', { orderId: 149 })
  expect(getters['user/getIsCountEmpty']).toBe(true)
  expect(getters['user/getOrdersHistory']).toMatchObject([{ increment_id: order!.increment_id, status: 'canceled' }])

  // Another storefront cancels later.
  const asked = { entity_id: 149, status: 'pending', order_cancel_request_is_available: false }
  // The cancelling call fails, and the order still reads `pending`. That it can no longer be asked
  // to be cancelled is enough for the action to resolve.
  await app.storefront.addFault({ path: cancel, do: 'fail', times: 1 })
  await app.storefront.addFault({ path, do: 'fail', status: 200, body: { result: { items: [asked] } }, times: 1 })
  await dispatch('user/cancelOrder', { orderId: 149 })
})

test('an order of channel 3 is found, too; somebody else’s isn’t', async () => {
  const app = await openApp()
  await signInFirst(app)
  expect(await loadOrder(app.store, 127)).toMatchObject({ channel_id: 3 })
  expect(await loadOrder(app.store, '1&status=x')).toBeUndefined()
})

test('an order is repeated once, whatever becomes of the answer', async () => {
  const app = await openApp()
  await signInFirst(app)
  const { dispatch, state } = app.store
  const path = '/api/ext/bx-user/reorder'
  await app.storefront.addFault({ path, do: 'fail', times: 1 })
  await expect(dispatch('user/createReOrder', { orderId: 148 })).rejects.toThrow()
  await app.storefront.addFault({ path, do: 'lose', times: 1 })
  // Null stands for a lost answer. The basket's count shows that the order was repeated all the
  // same.
  expect(await dispatch('user/createReOrder', { orderId: 148 })).toBeNull()
  expect(state.basket.productCount).toBe(2)

  await app.storefront.addFault({ path: '/api/ext/bx-basket/items', do: 'fail' })
  expect(await dispatch('user/createReOrder', { orderId: 148 })).toEqual({ errors: [] })
})

test('purchases in shops take the orders’ place', async () => {
  const app = await openApp()
  await signInFirst(app)
  const purchases = await app.store.dispatch('user/getOfflineOrders')
  expect(purchases).toHaveLength(7)
  expect(app.store.state.user.orders_history?.items).toEqual(purchases)
})
