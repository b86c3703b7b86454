/*
 * Opens the app on one page, mounts the root component and only then pushes a link with query
 * parameters, so the component meets them through a navigation inside the running app. The tests
 * follow what a parameter sets off and when it leaves the address, using the live route and the
 * storefront's recorded calls.
 */
import { openApp } from '@tests/openApp'
import { flushPromises } from '@vue/test-utils'
import { expect, test } from 'vitest'
import type { Fault } from '../../sample/Shop'
import RootComponent from './RootComponent.vue'

/** A link in a letter opens a page in the phone app, which is running and hasn't shown its welcome guide yet. */
async function followLetter(path: string, faults?: Fault[]) {
  const { mount, router, ...app } = await openApp({ target: 'android', path: '/brands', faults })
  const root = mount(RootComponent)
  await router.push(path)
  return { ...app, root, router, route: router.currentRoute }
}

test('a letter’s link confirms the address once, however often it is opened', async () => {
  const link = '/cart?confirmed=abc&from=letter'
  const path = '/api/ext/bx-user/email-confirmation-by-hash'
  const body = { result: { success: true, message: 'Адрес подтверждён' } }
  const { storefront, router, route } = await followLetter(link, [{ path, do: 'fail', status: 200, body }])
  const getConfirmations = () => storefront.getCalls('/mobile-api/ext/bx-user/email-confirmation')
  await expect.poll(getConfirmations).toMatchObject([{ body: { hash: 'abc' } }])
  await router.push(link)
  // Only `confirmed` goes; `from` stays in the query.
  await expect.poll(() => route.value.fullPath).toBe('/cart?from=letter')
  // Lets pending promises settle, so that a second request, if there were one, would be counted
  // below.
  await flushPromises()
  expect(await getConfirmations()).toHaveLength(1)
})

test('a coupon leaves the address when its modal closes, and the modal last', async () => {
  const { store, root, route } = await followLetter('/cart?coupon=SPRING_2')
  await expect.poll(() => root.find('dialog').text()).toContain('SPRING')
  await store.dispatch('ui/setActiveModalName', '')
  await expect.poll(() => route.value.fullPath).toBe('/cart')
  await flushPromises()
  // The address is clean by now, yet the dialog still has its text: the coupon goes first, the
  // modal after it.
  expect(root.get('dialog').text()).toContain('SPRING')
})
