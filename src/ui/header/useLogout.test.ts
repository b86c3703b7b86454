/*
 * Follows a customer from signing in to leaving, and the push messages that they see meanwhile.
 * The test storefront issues a token, the tests put it into the browser's storage, and
 * `user/startSession` then makes the store know the customer. From there the tests work through
 * store actions and getters, with faults added where a request has to fail.
 */
import { openApp } from '@tests/openApp'
import { expect, onTestFinished, test, vi } from 'vitest'
import { defineComponent } from 'vue'
import { isSessionOutdated } from '@/data/modules/user/isSessionOutdated'
import { useLogout } from './useLogout'

async function openForCustomer() {
  const opened = await openApp({ path: '/shops' })
  const { token, customer } = await opened.storefront.signIn()
  // The token has to be stored before the session starts, as nothing else tells the app who is
  // here.
  localStorage.setItem('shop/user/current-token', token)
  await opened.store.dispatch('client-device/resize', { windowWidth: 390, windowHeight: 800 })
  await opened.store.dispatch('user/startSession')
  return { ...opened, customer }
}

test('who wants to leave is signed out at once, also when the home page does not come', async () => {
  const { store, storefront, mount } = await openForCustomer()
  let logout!: () => void
  // A composable that injects works only during a setup, so a component that renders nothing runs
  // it and passes its function out.
  mount(
    defineComponent({
      setup() {
        logout = useLogout().logout
        return () => null
      },
    }),
  )
  await storefront.addFault({ path: '/', do: 'fail' })
  logout()
  // `logout` returns nothing to wait for, so the state is polled.
  await expect.poll(() => store.getters['user/isLoggedIn']).toBe(false)
  expect(localStorage.getItem('shop/user/current-token')).toBeNull() // who closes the page now has left, too
  expect(isSessionOutdated()).toBe(false) // a page that began anew would not tell the server
})

test('a message makes room for the next, and nobody sees the one of the customer before', async () => {
  const { store, customer } = await openForCustomer()
  const last = () => store.getters['push-notifications/lastNotification']
  await expect.poll(() => last().body).toContain(customer.firstname)
  await store.dispatch('push-notifications/closeLastPushNotification', { customerId: customer.id, pushId: last().id })
  // Closing leaves a blank message with the id 0, so readers of the getter find an object even
  // then.
  expect(last()).toEqual({ id: 0, success: true, body: '' })

  // Committed directly, so that signing out is what has to clear it.
  store.commit('push-notifications/SET_ACTIVE_PUSH_NOTIFICATION', { id: 1, body: 'Only for you' })
  await store.dispatch('user/logout')
  expect(last().body).toBe('')
})

test('a message is there for a customer who is known before the width of the window, and gone once it is closed', async () => {
  // Replaced before the app opens. Unlike in `openForCustomer`, no `client-device/resize` tells
  // the store a width.
  vi.stubGlobal('innerWidth', 390)
  onTestFinished(() => void vi.unstubAllGlobals())
  const { store, storefront } = await openApp({ path: '/shops' })
  const { token, customer } = await storefront.signIn()
  localStorage.setItem('shop/user/current-token', token)
  await store.dispatch('user/startSession')
  const last = () => store.getters['push-notifications/lastNotification']
  await expect.poll(() => last().body).toContain(customer.firstname)

  await storefront.addFault({ path: '/api/ext/bx-user/push-notifications/close-last-push', do: 'fail' })
  // The id is read before closing, since afterwards `last()` is the blank message.
  const closing = { customerId: customer.id, pushId: last().id }
  // The action rejects, yet the message stays gone: a failed request doesn't bring it back.
  await expect(store.dispatch('push-notifications/closeLastPushNotification', closing)).rejects.toThrow()
  expect(last().body).toBe('')
})
