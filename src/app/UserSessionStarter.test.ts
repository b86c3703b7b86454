/*
 * Runs the whole session start against the test storefront and checks the state it leaves behind,
 * both in the store and in the phone's preferences.
 */
import { Preferences } from '@capacitor/preferences'
import { openApp } from '@tests/openApp'
import { expect, test } from 'vitest'
import { $bus } from '@/core/application'
import { UserSessionStarter } from './UserSessionStarter'

test('the phone’s shell holds the token as long as the session', async () => {
  const { store, storefront } = await openApp({ target: 'android' })
  const { token } = await storefront.signIn()
  localStorage.setItem('shop/user/current-token', token)
  await new UserSessionStarter(store).startUserSession()
  const readShell = async () => (await Preferences.get({ key: 'user_token' })).value
  // `startUserSession` doesn't wait for the token to be saved, so the value may arrive after it
  // has returned and has to be polled.
  await expect.poll(readShell).toBe(token)
  expect(store.state.user.deviceUniqId).not.toBe('')

  $bus.$emit('user-before-logout')
  await expect.poll(readShell).toBe('')
  await expect
    .poll(() => storefront.getCalls('/mobile-api/ext/bx-user/send-push-status'))
    .toMatchObject([{ body: { push_status: 0, device_type: 'android' } }])
})

test('the start is over also when a part of it has failed', async () => {
  localStorage.setItem('shop/carts/current-cart-token', 'lost')
  const { store } = await openApp()
  await new UserSessionStarter(store).startUserSession()
  // The status is set after `Promise.allSettled`, so a wishlist or cart request that rejects can't
  // keep it from becoming true.
  expect(store.state.user.userSessionInitStatus).toBe(true)
})
