/*
 * Runs the whole root component through three ways of being without a session: it expires, it
 * never began, or the customer ends it. In each case the test follows the path first to where a
 * guest belongs and then through the next sign-in, which leads back only if the history holds a
 * `wanted` page.
 */
import { openApp } from '@tests/openApp'
import { signInFirst } from '@tests/signInFirst'
import { expect, test } from 'vitest'
import { $bus } from '@/core/application'
import RootComponent from '../RootComponent.vue'

async function openSignedIn(path: string) {
  const app = await openApp({ path })
  await signInFirst(app)
  app.mount(RootComponent)
  return { ...app, pathNow: () => app.router.currentRoute.value.path }
}

// `/about` is open to guests, so nobody moves. `/cart` is personal by its path, and
// `/customer/promocodes` by its route's meta: both are replaced by `/`, with the old path kept as
// `wanted`.
test.for([
  ['/about', '/about'],
  ['/cart', '/'],
  ['/customer/promocodes', '/'],
])('a session that ends on %s leaves the customer on %s, and a new one where they were', async ([path, guestPath]) => {
  const { store, storefront, pathNow } = await openSignedIn(path)
  await store.dispatch('user/logout', { expiredToken: store.state.user.token })
  await expect.poll(pathNow).toBe(guestPath)
  const [{ action2 }] = store.getters['notification/notifications']
  expect(action2!.label).toBe('Войти')

  await store.dispatch('user/authorization', (await storefront.signIn()).token)
  await expect.poll(pathNow).toBe(path)
})

test('a guest is asked to sign in for a closed page, and then it opens', async () => {
  const { store, storefront, mount, router } = await openApp({ path: '/about' })
  mount(RootComponent)
  await store.dispatch('user/startSession')
  await router.push('/customer/promocodes')
  expect(router.currentRoute.value.path).toBe('/')
  await expect.poll(() => store.getters['notification/notifications']).toMatchObject([{ action2: { label: 'Войти' } }])
  await store.dispatch('user/authorization', (await storefront.signIn()).token)
  await expect.poll(() => router.currentRoute.value.path).toBe('/customer/promocodes')
})

// Without an interruption `wanted` is empty, so the sign-in finds nothing to return to.
test('who signs out is led home from every page, and stays there after the next sign-in', async () => {
  const { store, storefront, pathNow } = await openSignedIn('/customer/promocodes')
  $bus.$emit('user-before-logout')
  await expect.poll(pathNow).toBe('/')
  await store.dispatch('user/authorization', (await storefront.signIn()).token)
  // The path is `/` already, so polling would pass at once. The wait gives a mistaken redirect
  // time to happen.
  await new Promise(resolve => setTimeout(resolve, 50))
  expect(pathNow()).toBe('/')
})
