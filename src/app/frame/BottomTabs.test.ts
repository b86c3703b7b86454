/*
 * Mounts the bar of tabs inside an opened app and reads it as a customer would: which tab is
 * active for an address, what the counters show, and where the account tab leads a guest. The
 * addresses go through the real router, and the counts are put straight into the store.
 */
import { openApp } from '@tests/openApp'
import { expect, test } from 'vitest'
import BottomTabs from './BottomTabs.vue'

const names = ['Главная страница', 'Каталог', 'Корзина', 'Избранное', 'Личный кабинет']

// A city's prefix makes no difference to the active tab, and an address outside the five sections,
// such as `/shops`, leaves none active.
test.for([
  ['/', 'Главная страница'],
  ['/kazan/', 'Главная страница'],
  ['/kazan/catalog/palto', 'Каталог'],
  ['/catalogsearch/result', 'Каталог'],
  ['/cart', 'Корзина'],
  ['/wishlist', 'Избранное'],
  ['/customer/account/login', 'Личный кабинет'],
  ['/shops', undefined],
] as const)('%s belongs to %s', async ([path, name]) => {
  const { mount } = await openApp({ path })
  const tabs = mount(BottomTabs).findAll('nav > *')
  expect(tabs.map(tab => tab.attributes('aria-label'))).toEqual(names)
  expect(tabs.find(tab => tab.classes('active'))?.attributes('aria-label')).toBe(name)
})

test('the tabs count what the customer has put aside', async () => {
  const { mount, store } = await openApp({ path: '/' })
  const bar = mount(BottomTabs)
  // Counts of zero draw no number at all.
  expect(bar.text()).toBe('')
  store.state.basket.productCount = 3
  store.commit('wishlist/wishlist/SET_ITEMS_COUNT', 12)
  await bar.vm.$nextTick()
  expect(bar.get('[href="/cart"]').attributes('aria-label')).toBe('Корзина: 3')
  expect(bar.get('[data-testid=wishlistCount]').text()).toBe('12')
})

// With one product in the cart the guest signs in within a modal and stays on `/cart`; with none,
// the tab leads to the login page.
test.for([
  ['/product/sample-plain', 0, 'login-modal', '/product/sample-plain'],
  ['/cart', 1, 'login-modal', '/cart'],
  ['/cart', 0, '', '/customer/account/login'],
] as const)('a guest on %s with %i things in the cart', async ([path, productCount, modal, target]) => {
  const { mount, store, router } = await openApp({ path })
  store.state.basket.productCount = productCount
  await mount(BottomTabs).get('[data-testid=accountButton]').trigger('click')
  await expect.poll(() => [router.currentRoute.value.path, store.state.ui.activeModalName]).toEqual([target, modal])
})
