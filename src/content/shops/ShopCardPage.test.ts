/*
 * Walks one running app through several shop addresses, so each step starts with the shop that the
 * step before left in the store. Faults added to the shop list's address make its answers late or
 * failing.
 */
import { openApp } from '@tests/openApp'
import { expect, test } from 'vitest'
import RootComponent from '@/app/RootComponent.vue'

test('each address shows its own shop, whatever its case, or that there is none', async () => {
  const { mount, router, store, storefront } = await openApp({ path: '/shops/vl101' })
  const page = mount(RootComponent)
  const text = () => page.get('#default-wrapper').text()
  await expect.poll(text).toContain('Охотный дворик')
  expect(page.get('dd a').attributes('href')).toMatch(/^tel:\+7800\d+$/)

  await storefront.addFault({ path: '/api/ext/bx-shopping-centers/shop-list', do: 'delay', ms: 300, times: 1 })
  await router.push('/shops/VL501')
  expect(text()).not.toContain('Охотный дворик')
  await router.push('/shops/nowhere')
  await expect.poll(text).toContain('ничего не найдено')
  // Outlasts the 300 ms delay: the late answer for VL501 must not replace what "nowhere" shows.
  await new Promise(resolve => setTimeout(resolve, 350))
  expect(text()).toContain('ничего не найдено')

  await router.push('/shops/vl101')
  await expect.poll(text).toContain('Охотный дворик')
  await storefront.addFault({ path: '/api/ext/bx-shopping-centers/shop-list', do: 'fail' })
  // Only the case differs from the shop in the store, so the failing list does no harm; VL301
  // isn't there and ends in 503.
  await router.push('/shops/VL101')
  expect([store.state.ui.errorStatus, text()]).toEqual([0, expect.stringContaining('Охотный дворик')])
  await router.push('/shops/VL301')
  await expect.poll(() => store.state.ui.errorStatus).toBe(503)
})
