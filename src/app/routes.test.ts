/*
 * Builds the real route table for two cities and two pages of the editors, then only resolves
 * addresses in it, so no screen is loaded. The tables pin down which route wins where several
 * match, which depends on the order in `createRoutes` and on the aliases without a city.
 */
import { expect, test } from 'vitest'
import { createMemoryHistory, createRouter } from 'vue-router'
import type { City } from '@/core/City'
import { buildConfig } from '@/core/config'
import { contentRoute, createRoutes, isClaimed } from './routes'

/**
 * The city whose prefix is null adds no paths, so `/kazan` is the only prefix that aliases are
 * built from.
 */
const cityList = [
  { entity_id: 1, prefix_url: null },
  { entity_id: 5, prefix_url: 'kazan' },
] as City[]
const config = { ...buildConfig, bxCity: { ...buildConfig.bxCity, cityList } }

/**
 * `/kazan/gift` is cut to the path `/gift` and gets the alias `/kazan/gift`, while its name stays
 * `/kazan/gift`. `/brands` competes with a fixed route of the same address.
 */
const routes = createRoutes(config, [{ path: '/kazan/gift' }, { path: '/brands' }])
const router = createRouter({ history: createMemoryHistory(), routes })
const resolve = (path: string) => router.resolve(path)

// `/anything` opens `home` although no such city exists: the pattern accepts every single segment,
// and `isClaimed` sorts out the strangers later.
test.for([
  ['/', 'home', {}],
  ['/pwa.html', 'home', {}],
  ['/kazan/', 'home', { prefix_url: 'kazan' }],
  ['/anything', 'home', { prefix_url: 'anything' }],
  ['/checkout/payment', 'payment-page', {}],
  ['/payment', 'payment', {}],
  ['/kazan/payment', 'payment', { prefix_url: 'kazan' }],
  ['/customer/account/login/now', 'login', { rest: '/now' }],
  ['/catalog', 'categoryCmsPage', { slug: 'catalog' }],
  ['/kazan/catalog', 'categoryCmsPage', { prefix_url: 'kazan', slug: 'catalog' }],
  ['/catalog/all-actions/spring', 'stock', { url_key: 'spring' }],
  ['/catalog/all-actions/spring/more', 'category', { slug: 'all-actions/spring/more' }],
  ['/kazan/catalog/platya/midi', 'category', { prefix_url: 'kazan', slug: 'platya/midi' }],
  ['/about/markirovka-pwa', 'about-markirovka', {}],
  ['/kazan/guarantee', 'guarantee', { prefix_url: 'kazan' }],
  ['/a/b/c', 'page-not-found', { pathMatch: ['a', 'b', 'c'] }],
  // A page of the editors is the same in every city, and comes before a fixed route.
  ['/gift', '/kazan/gift', {}],
  ['/kazan/gift', '/kazan/gift', {}],
  ['/brands', '/brands', {}],
] as const)('%s opens %s', ([path, name, params]) => {
  const route = resolve(path)
  expect(route.name).toBe(name)
  // An optional parameter that the address lacks may still be listed with an empty value. Only
  // values with a length are compared, which suits both strings and the array in `pathMatch`.
  expect(Object.fromEntries(Object.entries(route.params).filter(([, value]) => value?.length))).toEqual(params)
})

test('the sign-in and the account open by name', () => {
  const names = ['login', 'reset-password', 'registration', 'my-account', 'my-account-menu'] as const
  expect(names.map(name => router.resolve({ name }).path)).toEqual([
    '/customer/account/login',
    '/customer/account/reset-password',
    '/registration',
    '/customer/account',
    '/customer',
  ])
})

// `/kazan-gift/` does not start with `/kazan/`, so nothing is cut off, and the alias puts the
// prefix before the whole path.
test('a city counts as a prefix only where its segment ends', () => {
  expect(contentRoute(config, { path: '/kazan-gift' })).toMatchObject({
    path: '/kazan-gift',
    alias: ['/kazan/kazan-gift'],
  })
})

// `/spring` resolves to `home` with a prefix that no city has, and `/a/b` to `page-not-found`;
// both give false. `/` has no prefix at all, which counts as the home page.
test.for([
  ['/', true],
  ['/kazan', true],
  ['/spring', false],
  ['/a/b', false],
  ['/cart', true],
] as const)('%s belongs to a fixed screen: %s', ([path, answer]) =>
  expect(isClaimed(resolve(path), config)).toBe(answer),
)
