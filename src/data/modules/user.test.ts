/*
 * Follows a session through its life: restored at the start, refused by the server, ended by the
 * customer or by another tab. The tests put tokens and records straight into `localStorage`, start
 * the app on them and then look at the store, the storage and the calls that the storefront
 * received.
 */
import { openApp } from '@tests/openApp'
import { expect, test, vi } from 'vitest'
import { $bus } from '@/core/application'

const tokenKey = 'shop/user/current-token'
const customerKey = 'shop/user/current-user'

async function openAsCustomer() {
  const opened = await openApp()
  const { token } = await opened.storefront.signIn({ firstname: 'Анна' })
  // Stored in quotes here and bare in the tests below; the app has to read both forms.
  localStorage.setItem(tokenKey, `"${token}"`)
  await opened.store.dispatch('user/startSession')
  const { user } = opened.store.state
  // The start can finish before the customer's record is there, hence the polling.
  await expect.poll(() => user.current?.firstname).toBe('Анна')
  return { ...opened, token, user }
}

test('the session goes on where this device left it, also while the server is away', async () => {
  const { store, token } = await openAsCustomer()
  expect(store.getters['user/getUserToken']).toBe(token)

  // A second app on the same storage. Its request for the customer fails, so the name can only
  // come from the stored copy.
  const later = await openApp({ faults: [{ path: '/api/user/me', do: 'fail' }] })
  await later.store.dispatch('user/startSession')
  expect(later.store.state.user.current?.firstname).toBe('Анна')
})

test('a customer without a token is a guest', async () => {
  // The text "null" has to count as no token. The record and the cart token below are then
  // leftovers, and both must go.
  localStorage.setItem(tokenKey, 'null')
  localStorage.setItem(customerKey, JSON.stringify({ id: 5 }))
  localStorage.setItem('shop/carts/current-cart-token', '77')
  const { store, storefront } = await openApp()
  await store.dispatch('user/startSession')
  expect(store.state.user).toMatchObject({ token: '', current: null, local_data_loaded: true })
  expect(localStorage).toHaveLength(0)
  // A guest's start mustn't ask the server for anything.
  expect(await storefront.getCalls('/api')).toEqual([])
})

test('a sign-out ends the session here even when the server refuses it', async () => {
  const { store, storefront, user } = await openAsCustomer()
  const announced = vi.fn()
  $bus.$on('user-after-logout', announced)
  await storefront.addFault({ path: '/api/ext/bx-user/logout', do: 'fail', body: { result: { error: 'Занято' } } })

  // Both begin before either ends. The first carries the server's refusal to its caller after
  // clearing the device; the second finds a sign-out under way and resolves without doing
  // anything.
  const [first, second] = await Promise.allSettled([store.dispatch('user/logout'), store.dispatch('user/logout')])
  expect([first, second]).toMatchObject([{ reason: { message: 'Занято' } }, { status: 'fulfilled' }])
  expect(user).toMatchObject({ token: '', current: null, isLogoutProcess: false })
  expect([localStorage.getItem(tokenKey), localStorage.getItem(customerKey)]).toEqual([null, null])
  expect(announced).toHaveBeenCalledOnce()
})

test('a session that the server no longer knows ends, and not the one that followed it', async () => {
  localStorage.setItem(tokenKey, 'outdated')
  const { store, storefront, taskClient } = await openApp()
  await store.dispatch('user/startSession')
  expect(store.state.user.isLogoutProcess || !store.state.user.token).toBe(true) // a closed page has to know at once
  // The sign-out goes on after the start has returned, so its results are polled for.
  await expect.poll(() => localStorage.getItem(tokenKey)).toBeNull()
  await expect.poll(() => store.state.user.isLogoutProcess).toBe(false)
  expect(store.getters['notification/notifications']).toMatchObject([{ context: 'Конец сессии' }])

  store.commit('user/SET_USER_TOKEN', 'outdated')
  // The expectation is attached at once, so the rejection is handled whenever it comes. The new
  // token is set before it is awaited: a refusal of "outdated" mustn't end the session of its
  // successor.
  const late = expect(taskClient.get('/api/user/me?token={{token}}')).rejects.toBeDefined()
  const { token } = await storefront.signIn()
  store.commit('user/SET_USER_TOKEN', token)
  await late
  await store.dispatch('user/me')
  expect(store.state.user).toMatchObject({ token, isLogoutProcess: false })
})

test('a tab whose session has ended leaves that of the next customer alone', async () => {
  const { store } = await openAsCustomer()
  // Replaced so that the test's own page doesn't reload.
  const reload = vi.spyOn(location, 'reload').mockReturnValue()
  // Storage now holds another tab's token while this store still has its own. The sign-out may
  // clear only what belongs to the latter.
  localStorage.setItem(tokenKey, 'of-another-tab')
  await store.dispatch('user/logout', { expiredToken: store.state.user.token })
  expect(localStorage.getItem(tokenKey)).toBe('of-another-tab')
  expect(reload).toHaveBeenCalledOnce()
})

test('closed pages let everybody in until it is known who is a guest', async () => {
  // No `startSession` yet, so the guard can't tell a guest from a customer.
  const { store, router } = await openApp({ path: '/brands' })
  await router.push('/customer')
  expect(router.currentRoute.value.path).toBe('/customer')
  // Leaves the closed page, so that the next push is a real navigation and the guard runs again.
  await router.push('/brands')

  await store.dispatch('user/startSession')
  await router.push('/customer')
  expect(router.currentRoute.value.path).toBe('/')
  // What is kept is the page the guest came from, not the closed one that was asked for.
  expect(localStorage.getItem('redirect')).toBe('/brands')
})
