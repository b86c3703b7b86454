import { openApp } from '@tests/openApp'
import { expect, test } from 'vitest'

test.for([
  // city, address, where it leads
  ['kazan', '/kazan/brands?page=2', '/kazan/brands?page=2'],
  ['kazan', '/spb/brands?page=2', '/kazan/brands?page=2'],
  ['kazan', '/brands', '/brands'],
  ['kazan', '/spb', '/kazan'],
  ['', '/spb/catalog/platya', '/catalog/platya'],
  ['', '/spb', '/'],
] as const)('in the city "%s" %s leads to %s', async ([city, address, target]) => {
  const { router } = await openApp({ path: `/${city}` })
  await router.push(address)
  expect(router.currentRoute.value.fullPath).toBe(target)
})

test('a page opens with its feature modules and its data, whatever becomes of the data', async () => {
  const { router, store, storefront } = await openApp({ path: '/' })
  const failures = ['PRODUCT query returned empty result', 'no connection']
  const page = {
    render: () => null,
    async asyncData() {
      store.commit('ui/setQueryString', 'loaded')
      throw new Error(failures.shift())
    },
  }
  router.addRoute({ path: '/new/:id', component: async () => page, meta: { rootComponent: 'product' } })

  await router.push('/new/1')
  expect(router.currentRoute.value.path).toBe('/new/1')
  expect(store.state.ui.search.queryString).toBe('loaded')
  expect([store.has('reviews'), store.has('returns')]).toEqual([true, false])
  const message = 'Запрошенная страница в данный момент недоступна. Попробуйте позже.'
  expect(store.getters['notification/notifications']).toMatchObject([{ type: 'error', message }])

  await router.push('/new/2')
  expect(router.currentRoute.value.path).toBe('/new/2')
  expect(store.getters['notification/notifications']).toHaveLength(1)
  expect(await storefront.getCalls('/es/cms-block/identifier/vl_header')).toHaveLength(1)
})

test('a page that the editors published opens, also behind a city; any other address is missing', async () => {
  const { router, store, storefront } = await openApp({ path: '/kazan' })
  await router.push('/novaya-kollekciya?from=letter')
  expect(router.currentRoute.value).toMatchObject({ name: '/novaya-kollekciya', query: { from: 'letter' } })
  await router.push('/kazan/novaya-kollekciya')
  expect(router.currentRoute.value.name).toBe('/novaya-kollekciya')
  expect(await storefront.getCalls('/es/cms-page')).toHaveLength(1)
  expect(store.state.ui.cms_routes).toEqual([{ path: '/novaya-kollekciya' }])
  await router.push('/%D0%B1%D0%B5%D0%BB%D1%8B%D0%B5-%D0%BD%D0%BE%D1%87%D0%B8') // белые-ночи
  expect(router.currentRoute.value.name).toContain('%D0')

  await router.push('/constructor')
  expect(router.currentRoute.value.name).toBe('home')
  await router.push('/nothing/here?a=b')
  expect(router.currentRoute.value).toMatchObject({ name: 'page-not-found', fullPath: '/nothing/here?a=b' })
})
