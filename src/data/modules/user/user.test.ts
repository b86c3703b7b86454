/*
 * Follows a session from its start to its end and checks that the store and the device agree about
 * it. Local storage is laid out before `user/startSession`, which takes the token and the stored
 * customer from there. A session ends here because the customer signs out, because the server no
 * longer knows the token, or because another tab has moved on. Several tests turn on timing, with
 * answers that arrive after the session they belong to is over.
 */
import { openApp } from '@tests/openApp'
import { openCheckout } from '@tests/openCheckout'
import { expect, test, vi } from 'vitest'
import { $bus } from '@/core/application'
import { isFromSisterShop } from '../../sisterShopVisit'

const tokenKey = 'shop/user/current-token'
const customerKey = 'shop/user/current-user'

async function openAsCustomer() {
  const opened = await openApp()
  const { token } = await opened.storefront.signIn({ firstname: 'Анна' })
  // Stored as JSON, with quotes, while the getter is expected to give the bare token. A token
  // without quotes is read as well, as `outdated` below shows.
  localStorage.setItem(tokenKey, `"${token}"`)
  await opened.store.dispatch('user/startSession')
  const { user } = opened.store.state
  await expect.poll(() => user.current?.firstname).toBe('Анна')
  return { ...opened, token, user }
}

test('the session goes on where this device left it, also while the server is away', async () => {
  const { store, token } = await openAsCustomer()
  expect(store.getters['user/getUserToken']).toBe(token)

  // The second app shares local storage with the first. With `/api/user/me` failing, the name has
  // to come from the copy stored there.
  const later = await openApp({ faults: [{ path: '/api/user/me', do: 'fail' }] })
  await later.store.dispatch('user/startSession')
  expect(later.store.state.user).toMatchObject({ current: { firstname: 'Анна' }, redemption: { percent: 0 } })
})

test('a customer without a token is a guest', async () => {
  // The text `null` counts as no token. The customer and the cart left beside it are then removed,
  // while the `referer` in session storage survives, and no request goes out.
  localStorage.setItem(tokenKey, 'null')
  localStorage.setItem(customerKey, JSON.stringify({ id: 5 }))
  localStorage.setItem('shop/carts/current-cart-token', '77')
  sessionStorage.setItem('referer', 'Korvane')
  const { store, storefront } = await openApp()
  await store.dispatch('user/startSession')
  expect(store.state.user).toMatchObject({ token: '', current: null, local_data_loaded: true })
  expect(localStorage).toHaveLength(0)
  expect(isFromSisterShop()).toBe(true)
  expect(await storefront.getCalls('/api')).toEqual([])
})

test('a sign-out ends the session here even when the server refuses it', async () => {
  const { store, storefront, user } = await openAsCustomer()
  const announced = vi.fn()
  $bus.$on('user-after-logout', announced)
  sessionStorage.setItem('referer', 'Korvane')
  await storefront.addFault({ path: '/api/ext/bx-user/logout', do: 'fail', body: { result: { error: 'Занято' } } })

  // `allSettled` keeps the first rejection from ending the test. The first call passes on the
  // server's refusal, the second resolves, and there is one announcement for both.
  const [first, second] = await Promise.allSettled([store.dispatch('user/logout'), store.dispatch('user/logout')])
  expect([first, second]).toMatchObject([{ reason: { message: 'Занято' } }, { status: 'fulfilled' }])
  expect(user).toMatchObject({ token: '', current: null })
  expect([localStorage.getItem(tokenKey), localStorage.getItem(customerKey)]).toEqual([null, null])
  expect(isFromSisterShop()).toBe(false)
  expect(announced).toHaveBeenCalledOnce()
})

test('a storefront that hangs holds nobody who wants to leave', async () => {
  const { store, storefront, user, token } = await openAsCustomer()
  await storefront.addFault({ path: '/api', do: 'delay', ms: 1000 })
  let isOver = false
  // Left unawaited so that the state can be inspected during the storefront's one-second delay;
  // `isOver` proves that the action was still running then.
  const logout = store.dispatch('user/logout').finally(() => {
    isOver = true
  })
  await expect.poll(() => user.current).toBeNull()
  expect([user.token, localStorage.getItem(tokenKey), isOver]).toEqual(['', null, false])
  // The storefront still hears of it, in the name of who has left.
  await logout
  const [call] = await storefront.getCalls('/api/ext/bx-user/logout')
  // The state's token is already empty, so the header depends on the token having been taken
  // before the state was cleared.
  expect(call!.headers.authorization).toBe(`Bearer ${token}`)
})

test('a session that the server no longer knows ends, and not the one that followed it', async () => {
  localStorage.setItem(tokenKey, 'outdated')
  const { store, storefront, taskClient } = await openApp()
  await store.dispatch('user/startSession')
  expect(store.state.user.token).toBe('') // a closed page has to know at once
  await expect.poll(() => localStorage.getItem(tokenKey)).toBeNull()
  expect(store.getters['notification/notifications']).toMatchObject([{ context: 'Конец сессии' }])

  store.commit('user/SET_USER_TOKEN', 'outdated')
  // The assertion is attached at once, so that a rejection during the next awaits isn't unhandled.
  // The request belongs to `outdated`; its refusal must not end the session whose token is
  // committed next.
  const late = expect(taskClient.get('/api/user/me?token={{token}}')).rejects.toBeDefined()
  const { token } = await storefront.signIn()
  store.commit('user/SET_USER_TOKEN', token)
  await late
  await store.dispatch('user/me')
  expect(store.state.user).toMatchObject({ token })
})

test('a tab whose session has ended leaves that of the next customer alone', async () => {
  const { store } = await openAsCustomer()
  const reload = vi.spyOn(location, 'reload').mockReturnValue()
  // Tabs share local storage but not the store: this one still holds its own token. The logout
  // must spare the newer one, and it reloads the page.
  localStorage.setItem(tokenKey, 'of-another-tab')
  await store.dispatch('user/logout', { expiredToken: store.state.user.token })
  expect(localStorage.getItem(tokenKey)).toBe('of-another-tab')
  expect(reload).toHaveBeenCalledOnce()
})

const personal = ['user', 'basket', 'wishlist', 'bonuses', 'returns', 'reviews', 'push-notifications', 'vl-checkout']

/** What the store holds of whoever is there, in modules that are all loaded. */
async function holdings({ store }: Awaited<ReturnType<typeof openApp>>) {
  // Loading the modules first gives both snapshots the same keys; a missing module would be
  // undefined, and JSON would drop it.
  await Promise.all(personal.map(store.need))
  const state = store.state as unknown as Record<string, object>
  const held = JSON.parse(JSON.stringify(Object.fromEntries(personal.map(name => [name, state[name]]))))
  return { ...held, user: { ...held.user, session_started: null } }
}

test('whatever is on its way when the session ends, nothing of the customer stays or comes back', async () => {
  const guest = await openApp()
  await guest.store.dispatch('user/startSession')
  await guest.store.dispatch('basket/fetchItems')
  await guest.store.dispatch('wishlist/load', { isPage: true })
  const before = await holdings(guest)

  const app = await openCheckout('zhenskaya-odezhda/platya')
  const { store, storefront, checkout } = app
  const { dispatch } = store
  const { id, email } = store.state.user.current!
  localStorage.setItem('shop/user/searchQueryHistory', JSON.stringify([email]))
  const order = '100000123' // whose payment was tried
  localStorage.setItem(order, order)
  const onDevice = () => JSON.stringify({ ...localStorage })
  // Without this check the `not.toContain` at the end would also pass if the address had never
  // been stored.
  expect(onDevice()).toContain(email)
  await storefront.addFault({ path: '/', do: 'delay', ms: 300 })
  const late = Promise.allSettled([
    dispatch('user/me'),
    dispatch('user/updateUserData', { lastname: 'Новикова' }),
    dispatch('user/getRequisites'),
    dispatch('user/getUserAddressList'),
    dispatch('user/getUserPromocodes'),
    dispatch('user/getOrdersHistory', { query: { page: 1 } }),
    dispatch('user/countOrdersHistory', { statuses: { all_orders: [] } }),
    dispatch('returns/getOrderReturnForm'),
    dispatch('returns/getOrderReturnRequests', {}),
    dispatch('reviews/getReviewedProducts', {}),
    dispatch('bonuses/updateUserBonusInfo'),
    dispatch('bonuses/updateUserBonusDetails'),
    dispatch('push-notifications/loadPushNotifications', { customerId: id }),
    dispatch('wishlist/load'),
    dispatch('basket/fetchItems'),
    dispatch('basket/fetchShortCartInfo'),
    dispatch('vl-checkout/getTotalsInformation'),
    dispatch('vl-checkout/loadShippingMethods', {
      shippingMethodsData: { cartId: checkout.cartId, address: { city: 'Москва' } },
    }),
  ])
  // The sign-out has to fall while requests are under way, with the 300 ms delay holding their
  // answers back.
  await expect.poll(async () => (await storefront.getCalls()).length).toBeGreaterThan(10)
  await dispatch('user/logout', { expiredToken: store.state.user.token })
  // The late answers get their chance to write before the snapshot is taken; comparing earlier
  // would miss one that brings data back.
  await late
  expect(await holdings(app)).toEqual(before)
  expect(onDevice()).not.toContain(email)
  expect(onDevice()).not.toContain(order)
  expect(store.getters['notification/notifications']).toMatchObject([{ context: 'Конец сессии' }])
})

test('closed pages let everybody in until it is known who is a guest', async () => {
  const { store, router } = await openApp({ path: '/brands' })
  await router.push('/customer')
  expect(router.currentRoute.value.path).toBe('/customer')
  // Vue Router skips a push to the route it is already on, so the second try needs a start
  // elsewhere. That start is also what `redirect` keeps: `/brands`, not the refused `/customer`.
  await router.push('/brands')

  await store.dispatch('user/startSession')
  await router.push('/customer')
  expect(router.currentRoute.value.path).toBe('/')
  expect(localStorage.getItem('redirect')).toBe('/brands')
})
