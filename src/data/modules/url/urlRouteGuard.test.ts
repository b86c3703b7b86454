/*
 * Calls the guard directly with made-up routes and checks both its answer and the address the
 * browser is sent to. The store needs the user module, from which the guard reads the token.
 */
import { createTestStore } from '@tests/createTestStore'
import { expect, test, vi } from 'vitest'
import type { RouteLocationNormalized } from 'vue-router'
import { user } from '../user/user'
import { urlRouteGuard } from './urlRouteGuard'

const sister = 'https://sister.example'
const home = { name: 'home', path: '/' }

// Each row that isn't sent back differs from the first in one condition. The second shows that
// "/shops" also matches behind a city, as in "/kazan/shops".
test.for([
  ['from the cart home', {}, '/cart', home, 'Korvane', true],
  ['from a city’s shops home', {}, '/kazan/shops', home, 'Korvane', true],
  ['from a category home', {}, '/catalog/coats', home, 'Korvane', false],
  ['from the cart to a product', {}, '/cart', { name: 'product', path: '/product/coat' }, 'Korvane', false],
  ['who came from elsewhere', {}, '/cart', home, '', false],
  ['in the phone app', { isMobileApp: true }, '/cart', home, 'Korvane', false],
  ['without a sister shop', { crossDomainHost: '' }, '/cart', home, 'Korvane', false],
] as const)('%s', ([, config, from, to, referer, isSentBack]) => {
  const store = createTestStore({ crossDomainHost: sister, ...config })
  store.register('user', user)
  sessionStorage.setItem('referer', referer)
  // Stubbed, so that the test records the address without leaving the page.
  const assign = vi.spyOn(location, 'assign').mockReturnValue()

  const answer = urlRouteGuard(to as RouteLocationNormalized, { path: from } as RouteLocationNormalized)
  // Sending the visitor away means answering false, which cancels the navigation here.
  expect(answer).toBe(!isSentBack)
  expect(assign.mock.calls).toEqual(isSentBack ? [[`${sister}/?user-token=no-token`]] : [])
})
