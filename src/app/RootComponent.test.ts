import { openApp } from '@tests/openApp'
import { flushPromises } from '@vue/test-utils'
import { expect, test } from 'vitest'
import RootComponent from './RootComponent.vue'

/** The phone app stands open when a letter's link leads into it. */
async function followLetter(path: string) {
  const { mount, router, ...app } = await openApp({ target: 'android', path: '/brands' })
  await app.store.dispatch('homepage/setShowedGuide', true)
  const root = mount(RootComponent)
  await router.push(path)
  return { ...app, root, route: router.currentRoute }
}

test('a letter’s link confirms the address once', async () => {
  const { storefront, route } = await followLetter('/cart?confirmed=abc&from=letter')
  await expect
    .poll(() => storefront.getCalls('/mobile-api/ext/bx-user/email-confirmation'))
    .toMatchObject([{ body: { hash: 'abc' } }])
  expect(route.value.fullPath).toBe('/cart?from=letter')
})

test('a coupon leaves the address when its modal closes, and the modal last', async () => {
  const { store, root, route } = await followLetter('/cart?coupon=SPRING_2')
  await expect.poll(() => root.find('dialog').text()).toContain('SPRING')
  await store.dispatch('ui/setActiveModalName', '')
  await expect.poll(() => route.value.fullPath).toBe('/cart')
  await flushPromises()
  expect(root.get('dialog').text()).toContain('SPRING')
})
