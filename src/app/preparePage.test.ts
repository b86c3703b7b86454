/*
 * Drives the router of an app from `openApp` against a storefront whose answers can be delayed or
 * made to fail, and checks where each navigation ends and what it leaves in the store. Faults are
 * set after the app has opened, so they hit the navigation under test and not the start. The error
 * status tells the outcomes apart: 0 for a loaded page or an unknown address, 404 for a page whose
 * data doesn't exist, 503 for a failure that may pass.
 */
import { openApp } from '@tests/openApp'
import { expect, test, vi } from 'vitest'
import RootComponent from './RootComponent.vue'

test.for([
  // city, address, where it leads
  ['kazan', '/kazan/brands?page=2', '/kazan/brands?page=2'],
  ['kazan', '/spb/brands?page=2', '/kazan/brands?page=2'],
  ['kazan', '/brands', '/brands'],
  ['kazan', '/spb', '/kazan'],
  ['', '/spb/catalog/platya', '/catalog/platya'],
  ['', '/spb', '/'],
] as const)('in the city "%s" %s leads to %s', async ([city, address, target]) => {
  // The first path chooses the current city; with an empty city, the app opens at "/".
  const { router } = await openApp({ path: `/${city}` })
  // With "kazan" as the current city, the prefix "spb" is swapped and the query kept. Without a
  // city, the prefix is cut out: "/spb/catalog/platya" becomes "/catalog/platya", and "/spb" would
  // become an empty path, which is turned into "/".
  await router.push(address)
  expect(router.currentRoute.value.fullPath).toBe(target)
})

test('a page opens with its feature modules and its data, and says what became of the data', async () => {
  const { router, store, storefront } = await openApp({ path: '/' })
  // Each visit takes one entry: the first counts as missing data, the second as a passing failure,
  // and the empty one throws nothing.
  const failures = ['PRODUCT query returned empty result', 'no connection', '']
  const page = {
    render: () => null,
    async asyncData() {
      // This runs before the throw, so the store shows that the data was requested even on a visit
      // that fails.
      store.commit('ui/setQueryString', 'loaded')
      const failure = failures.shift()
      if (failure) throw new Error(failure)
    },
  }
  // The parameter makes each push a navigation of its own to the same route record. The root
  // component in `meta` decides which store module gets registered.
  router.addRoute({ path: '/new/:id', component: async () => page, meta: { rootComponent: 'delivery' } })

  await router.push('/new/1')
  expect(router.currentRoute.value.path).toBe('/new/1')
  expect(store.state.ui.search.queryString).toBe('loaded')
  expect([store.has('delivery'), store.has('returns')]).toEqual([true, false])
  const message = 'Запрошенная страница в данный момент недоступна. Попробуйте позже.'
  expect(store.getters['notification/notifications']).toMatchObject([{ type: 'error', message }])
  expect(store.state.ui.errorStatus).toBe(404)

  await router.push('/new/2')
  expect(router.currentRoute.value.path).toBe('/new/2')
  // Still the one from the first visit: the second failure shows in the error status alone.
  expect(store.getters['notification/notifications']).toHaveLength(1)
  expect(store.state.ui.errorStatus).toBe(503)

  await router.push('/new/3')
  expect(store.state.ui.errorStatus).toBe(0)
  // The new pages name no layout and so share the default one. Loading its data anew for each of
  // them would request the header block again.
  expect(await storefront.getCalls('/es/cms-block/identifier/vl_header')).toHaveLength(1)
})

test('of two quick taps the first prepares nothing once the second page is there', async () => {
  const { router, store } = await openApp({ path: '/error' })
  const prepared: string[] = []
  // While a page is being prepared, the current route is still the one before it. So "/error"
  // stands for the second page, prepared from there; preparing the first one afterwards would add
  // another entry.
  const page = { render: () => null, asyncData: async () => void prepared.push(router.currentRoute.value.path) }
  for (const path of ['/first', '/second']) router.addRoute({ path, component: page })
  // While the first page waits, the second one opens.
  vi.spyOn(store, 'dispatch').mockImplementationOnce(() => router.push('/second') as never)
  // The first dispatch of this navigation pushes "/second", which changes `wantedPage`.
  // `preparePage` then returns before it loads the data of "/first". The dispatches of the second
  // navigation are real again.
  await router.push('/first')
  expect(router.currentRoute.value.path).toBe('/second')
  expect(prepared).toEqual(['/error'])
})

test('no page waits for a setting that never comes', async () => {
  const { router, storefront } = await openApp({ path: '/error' })
  // The delay is longer than the limit checked below, so a navigation that waited for this answer
  // would fail the test.
  await storefront.addFault({ path: '/es/configs', do: 'delay', ms: 15_000 })
  const start = performance.now()
  await router.push('/cart')
  expect(performance.now() - start).toBeLessThan(10_000)
})

test('a page that the editors published opens, also behind a city; any other address is missing', async () => {
  const { router, store, storefront } = await openApp({ path: '/kazan' })
  await router.push('/novaya-kollekciya?from=letter')
  // The address had no route of its own before. The one it gets is named after the path, without
  // the query.
  expect(router.currentRoute.value).toMatchObject({ name: '/novaya-kollekciya', query: { from: 'letter' } })
  await router.push('/kazan/novaya-kollekciya')
  expect(router.currentRoute.value.name).toBe('/novaya-kollekciya')
  // The second address needs no request: without the city's prefix, it is a path already known.
  expect(await storefront.getCalls('/es/cms-page/identifier')).toHaveLength(1)
  expect(store.state.ui.cms_routes).toEqual([{ path: '/novaya-kollekciya' }])
  // The name keeps the percent-encoded form and not the decoded letters.
  await router.push('/%D0%B1%D0%B5%D0%BB%D1%8B%D0%B5-%D0%BD%D0%BE%D1%87%D0%B8') // белые-ночи
  expect(router.currentRoute.value.name).toContain('%D0')

  // "constructor" is a name that plain objects inherit, so a careless lookup by address would find
  // something there.
  for (const address of ['/constructor?a=b', '/nothing/here?a=b']) {
    await router.push(address)
    expect(router.currentRoute.value).toMatchObject({ name: 'page-not-found', fullPath: address })
    expect(store.state.ui.errorStatus).toBe(0)
  }
})

test('while the storefront is down, an address of the editors stays and can be tried again', async () => {
  // The fault hits a single request, so the retry further down gets a proper answer. It is added
  // again for each address.
  const fault = { path: '/es/cms-page', do: 'fail', status: 502, times: 1 } as const
  const { router, mount, store, storefront } = await openApp({ path: '/kazan' })
  const view = mount(RootComponent)
  for (const address of ['/novaya-kollekciya?from=letter', '/about/contacts-pwa/']) {
    await storefront.addFault(fault)
    await router.push(address)
    // The address has to survive with its query or trailing slash, since the retry opens it again.
    expect(router.currentRoute.value).toMatchObject({ name: 'page-not-found', fullPath: address })
    await expect.poll(() => view.find('h1').text()).toBe('Страница не загрузилась')

    await view.get('[data-testid="loadFailure"] button').trigger('click')
    await expect.poll(() => store.state.ui.errorStatus).toBe(0)
    expect(router.currentRoute.value.fullPath).toBe(address)
    expect(router.currentRoute.value.name).not.toBe('page-not-found')
  }
})

test('who can’t see the page hears that a listing failed, and that the one before is back', async () => {
  const { mount, router, store, storefront } = await openApp({ path: '/catalog/zhenskaya-odezhda/platya' })
  mount(RootComponent)
  // Added once the first listing has loaded, and used up by the next one, so that going back
  // succeeds.
  await storefront.addFault({ path: '/elastic/product/load-products-for-catalog', do: 'fail', times: 1 })
  await router.push('/catalog/zhenskaya-odezhda/palto')
  await expect.poll(() => store.state.ui.pageTitle).toBe('Страница не загрузилась')
  await router.push('/catalog/zhenskaya-odezhda/platya')
  await expect.poll(() => store.state.ui.pageTitle).toContain('Платья')
})

test('a page that failed says so, also when one that was given up for it ends first', async () => {
  const { router, store, storefront } = await openApp({ path: '/error' })
  // Holds one function for each path, which lets the navigation waiting there go on.
  const opened: Record<string, () => void> = {}
  const held = ({ path }: { path: string }) =>
    new Promise<void>(open => {
      opened[path] = open
    })
  router.addRoute({ path: '/slow', component: { render: () => null, asyncData: ({ route }) => held(route) } })
  // "/slow" is already held in its `asyncData`. The other page is held here, just before its
  // navigation is confirmed, when its lookup has already failed.
  router.beforeResolve(to => (to.path === '/slow' ? undefined : held(to)))
  await storefront.addFault({ path: '/es/cms-page', do: 'fail', status: 502, times: 1 })
  const navigations = []
  for (const path of ['/slow', '/novaya-kollekciya']) {
    navigations.push(router.push(path))
    // The next push must not start before this one has reached its hold, or the order of events
    // would be left to chance.
    await expect.poll(() => opened[path]).toBeTruthy()
  }
  // The navigation that was given up ends first. If its end cleared the error status, the failure
  // of the second page would be lost.
  for (const path of ['/slow', '/novaya-kollekciya']) {
    opened[path]!()
    await navigations.shift()
  }
  expect(store.state.ui.errorStatus).toBe(503)
})

test('a storefront that says "404" has no such page', async () => {
  const { router, store, storefront } = await openApp({ path: '/' })
  // Unlike a 502, this is a definite answer, so the address counts as unknown and not as a page
  // that failed to load.
  await storefront.addFault({ path: '/es/cms-page', do: 'fail', status: 404 })
  await router.push('/nothing/here')
  expect(router.currentRoute.value.name).toBe('page-not-found')
  expect(store.state.ui.errorStatus).toBe(0)
})
