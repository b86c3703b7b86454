/*
 * Runs whole listing pages in the opened application and checks the store, the address and the
 * calls that reach the storefront. `openListing` gives each test its page and the helpers that
 * wait for it; `growListing` adds the lengthening of the list. Tests about order delay or fail
 * chosen calls, and such a fault has to be set before the step that makes the call. Steps started
 * by an event return no promise, so their results are polled.
 */
import { openApp } from '@tests/openApp'
import { flushPromises } from '@vue/test-utils'
import { until } from '@vueuse/core'
import { expect, test } from 'vitest'
import { RouterView } from 'vue-router'
import { $bus } from '@/core/application'
import { usePullMore } from './usePullMore'

const dresses = '/catalog/zhenskaya-odezhda/platya'
const productList = '/elastic/product/load-products-for-catalog'

async function openListing(path: string) {
  const opened = await openApp({ path })
  opened.mount(RouterView)
  const { store, router, storefront } = opened
  const { category, product } = store.state
  // How many calls earlier looks have already reported, so that each look gives just the new ones.
  // A test calls `calls()` without using the result to start counting afresh.
  let counted = 0
  return {
    ...opened,
    category,
    product,
    /** The different values that the listing's products have, such as their colours. */
    all: <Value>(read: (item: (typeof product.list.items)[0]) => Value) => [...new Set(product.list.items.map(read))],
    total: () => product.list.total,
    /** The calls since the last look, without those that every page makes. */
    async calls() {
      // Keeps what follows the last slash: "/elastic/product/load-products-for-catalog" becomes
      // "load-products-for-catalog".
      const calls = (await storefront.getCalls('/elastic')).map(({ path }) => path.replace(/.*\//, ''))
      const fresh = calls.slice(counted)
      counted = calls.length
      // Calls made side by side have no fixed order, so they are sorted for comparison.
      return fresh.sort()
    },
    /** Applies filters as the customer does, once they have loaded. */
    async apply(choice: typeof category.filters.chosen) {
      // Filters may come later than the products. An answer still on its way would blur what the
      // choice itself causes.
      await expect.poll(() => Object.keys(category.filters.available).length).toBeGreaterThan(0)
      // The choice has to be in the store before the event, which doesn't carry it.
      await store.dispatch('category/applyChosenFilters', choice)
      $bus.$emit('filter-changed-category')
    },
    arrive: (address: string) => expect.poll(() => router.currentRoute.value.fullPath).toBe(address),
    settle: () => expect.poll(() => category.isLoaded).toBe(true),
  }
}
const colour = (value: string, label: string) => ({
  color_swatches: { attribute_code: 'color_swatches', value: [value], label: [label] },
})
const black = colour('1701', 'Чёрный')
const milk = colour('1703', 'Молочный')

test('an address opens with its filters, sort and page; each change loads only what it changes', async () => {
  const page = await openListing(`${dresses}/cvet-chernyy?price=5000-15000&sort_type=price_rule&sort_dir=asc`)
  await page.settle() // on a busy machine the page opens before its products are there
  expect(page.all(item => item.option_text_color_swatches)).toEqual(['Чёрный'])
  const prices = page.all(item => item.actualPrice)
  expect(prices).toEqual(prices.toSorted((a, b) => a - b))
  // Two totals that the store holds apart have to agree: the one kept with the filters and the one
  // of the product list.
  expect(page.category.filters.dynamicFiltersDataByChosen.total).toBe(page.total())
  expect(page.category.breadcrumbs.map(({ name }) => name)).toEqual([
    'Интернет-магазин одежды',
    'Каталог',
    'Женщины',
    'Платья',
  ])
  // Forgets the calls of the opening; from here on each look shows what one change costs.
  await page.calls()

  await page.apply({})
  await page.arrive(`${dresses}?sort_type=price_rule&sort_dir=asc`)
  // Taking filters off asks for products alone, without loading the menus or the available filters
  // again.
  expect(await page.calls()).toEqual(['load-products-for-catalog'])
  await page.router.push(`${dresses}?p=2`)
  expect(page.category.currentPageIndex).toBe(1)

  await page.apply(milk)
  // The choice was made on the second page, but its address has no `p`: a new selection begins at
  // its first page.
  await page.arrive(`${dresses}/cvet-molochnyy`)
  await page.calls()
  $bus.$emit('sort-changed-category', { type: 'new', direction: 'desc' })
  await page.arrive(`${dresses}/cvet-molochnyy?sort_type=new&sort_dir=desc`)
  expect(await page.calls()).toEqual(['load-products-for-catalog'])

  await page.router.push('/error')
  await page.router.push(`${dresses}/cvet-molochnyy?sort_type=new&sort_dir=desc`)
  // The store still holds this listing after the visit to another page, so coming back needs no
  // call.
  expect(await page.calls()).toEqual([])
})

test('the last choice wins, however the answers come', async () => {
  const page = await openListing(dresses)
  const total = page.total()
  // The answer for black is held back 300 ms, so it comes after the one for milk, which was asked
  // for later.
  await page.storefront.addFault({ path: productList, do: 'delay', ms: 300, times: 1 })
  await page.apply(black)
  // Loading has begun, so the single delay is spent on black. Without this wait the next choice
  // could take it.
  await until(() => page.category.isLoaded).toBe(false)
  await page.apply(milk)
  await page.arrive(`${dresses}/cvet-molochnyy`)
  // Longer than the 300 ms delay: by now the late answer has come and would have replaced the
  // newer products.
  await new Promise(resolve => setTimeout(resolve, 350))
  expect(page.all(item => item.option_text_color_swatches)).toEqual(['Молочный'])

  // A choice is taken back before it has loaded.
  await page.apply({})
  await page.arrive(dresses)
  await page.storefront.addFault({ path: productList, do: 'delay', ms: 300, times: 1 })
  await page.apply(black)
  await until(() => page.category.isLoaded).toBe(false)
  // The address of black was never reached, so this choice leads to the address that is already
  // open. The listing must still become whole again.
  await page.apply({})
  await new Promise(resolve => setTimeout(resolve, 350))
  await page.settle()
  expect([page.total(), page.category.filters.chosen]).toEqual([total, {}])
  expect(page.router.currentRoute.value.fullPath).toBe(dresses)
})

test('a choice joins the one that is still loading', async () => {
  const page = await openListing(dresses)
  await page.storefront.addFault({ path: productList, do: 'delay', ms: 100, times: 1 })
  await page.apply(black)
  await until(() => page.category.isLoaded).toBe(false)
  // The address is still the one without a colour here. The sort has to join the colour that is
  // loading, or the colour would be lost.
  $bus.$emit('sort-changed-category', { type: 'new', direction: 'desc' })
  await page.arrive(`${dresses}/cvet-chernyy?sort_type=new&sort_dir=desc`)
  expect(page.category.filters.dynamicFiltersDataByChosen.total).toBe(page.total())

  // But not a search that is given up for it.
  await page.storefront.addFault({ path: productList, do: 'delay', ms: 100, times: 1 })
  // Not awaited, since the next choice is meant to interrupt it.
  void page.router.push('/catalogsearch/result?q=пальто')
  await until(() => page.category.isLoaded).toBe(false)
  await page.apply(milk)
  // The colour is added to the dresses and their earlier sort, not to the search that was on its
  // way.
  await page.arrive(`${dresses}/cvet-molochnyy?sort_type=new&sort_dir=desc`)
})

test('a listing that did not come is not there, and is asked for again', async () => {
  const page = await openListing(dresses)
  const { ui } = page.store.state
  const first = page.all(({ id }) => id)
  await page.storefront.addFault({ path: productList, do: 'fail', times: 1 })
  await page.router.push(`${dresses}?p=2`)
  expect(ui.errorStatus).toBe(503)
  // The address is the same as before, so `force` is needed to make the router load it again.
  await page.router.push({ path: dresses, query: { p: 2 }, force: true, replace: true })
  expect(ui.errorStatus).toBe(0)
  const second = page.all(({ id }) => id)
  // A full page of 12, with no product of the first page among them: the failed attempt has left
  // no old list behind.
  expect([second.length, second.filter(id => first.includes(id))]).toEqual([12, []])
})

test('a listing that comes late doesn’t mix with the next one that is already on its way', async () => {
  const page = await openListing(dresses)
  const { product } = page
  // Half a second more than the page waits, so the answer still arrives after the error is shown.
  await page.storefront.addFault({ path: productList, do: 'delay', ms: 10_500, times: 1 })
  await page.router.push('/catalog/zhenskaya-odezhda/palto')
  expect(page.store.state.ui.errorStatus).toBe(503) // after ten seconds, the page says that it could not load
  await page.storefront.addFault({ path: productList, do: 'delay', ms: 1_500, times: 1 })
  const before = product.list.items
  const opened = page.router.push('/catalog/zhenskaya-odezhda/yubki')
  // The coats come about 500 ms into this wait, the skirts need 1,500 ms. So at this moment the
  // late answer is in and the right one is not.
  await new Promise(resolve => setTimeout(resolve, 1_000))
  // Compares the array itself, so even an exchange for equal products would be noticed.
  expect(product.list.items).toBe(before)
  await opened
  expect([page.category.current?.name, page.all(({ name }) => /юбка/i.test(name))]).toEqual(['Юбки', [true]])
})

test('a listing opens without the names of filters; an address that only they explain can be tried again', async () => {
  // Given to `openApp` and not added later, so that it holds for the first page too.
  const faults = [{ path: '/elastic/attribute/load-seo-filter-names-mapping', do: 'fail' as const }]
  const { store, router, ...page } = await openApp({ path: `${dresses}/cvet-chernyy`, faults })
  page.mount(RouterView)
  expect(store.state.product.list.items[0].option_text_color_swatches).toBe('Чёрный')
  await router.push(`${dresses}/novoe-slovo`)
  // 503 and not 404: while the filters' names are missing, an unknown segment can't be told from a
  // filter, so the address isn't declared wrong.
  expect(store.state.ui.errorStatus).toBe(503)
})

// `utm_source` in the second address must not turn up among the chosen filters.
test.for([
  [dresses, []],
  [`${dresses}/cvet-chernyy?price=5000-15000&utm_source=letter`, ['color_swatches', 'price']],
] as const)(
  '%s: while the filters of the listing are missing, those of the address hold, and each press asks again',
  async ([path, chosen]) => {
    // Starts on a page that is no listing, so that the failures are in place before the filters
    // are asked for.
    const page = await openListing('/spb')
    const call = '/elastic/category/load-filters-aggregations'
    await page.storefront.addFault({ path: call, do: 'fail', times: 3 })
    await page.router.push(path)
    const { filters } = page.category
    const products = page.all(({ id }) => id)
    expect([filters.available, Object.keys(filters.chosen)]).toEqual([{}, chosen])

    const press = () => dispatchEvent(new Event('pointerdown'))
    // Each poll presses once more and then looks, so the polling itself provides the repeated
    // attempts.
    const countAfterPress = () => {
      press()
      return Object.keys(filters.available).length
    }
    await expect.poll(countAfterPress).toBeGreaterThan(3)
    // Filters that arrive late must change neither the products shown nor the choice.
    expect([page.all(({ id }) => id), Object.keys(filters.chosen)]).toEqual([products, chosen])
    press()
    await new Promise(resolve => setTimeout(resolve, 50))
    // Three failures and one success make four. The last press, made when the filters were there,
    // must not add a fifth; the 50 ms give such a call time to show.
    expect(await page.storefront.getCalls(call)).toHaveLength(4)
  },
)

test('who comes from an advertisement doesn’t wait for the filters', async () => {
  const page = await openListing('/spb')
  // Without `times` the delay isn't used up by one call. Filters that are still empty afterwards
  // show that the page opened before the 15 seconds were over.
  await page.storefront.addFault({ path: '/elastic/category/load-filters-aggregations', do: 'delay', ms: 15_000 })
  await page.router.push(`${dresses}?utm_source=letter&yclid=17&from=mail`)
  expect(page.total()).toBeGreaterThan(0)
  expect(page.category.filters.available).toEqual({})
})

test('a category that has moved leads there each time, and a brand lists its own', async () => {
  const page = await openListing('/spb')
  // The second round shows that the old address still leads on after it has been followed once.
  for (const _ of [1, 2]) {
    await page.router.push('/spb/catalog/zhenskie-platya')
    await page.arrive(`/spb${dresses}`)
    expect(page.category.current?.name).toBe('Платья')
  }
  await page.router.push('/spb/catalog/zhenskaya-odezhda/palto')
  await expect.poll(() => page.store.state.product.listRecommendation.length).toBeGreaterThan(0)
  await page.router.push('/spb/brands/nordhalm/cvet-chernyy')
  // The recommendations of the coats were there before and must not stay on the brand's page.
  expect(page.store.state.product.listRecommendation).toEqual([])
  expect(page.all(item => item.option_text_manufacturer)).toEqual(['Nordhalm'])
  expect(page.category.breadcrumbs.at(1)?.name).toBe('Бренды')
})

function growListing(page: Awaited<ReturnType<typeof openListing>>) {
  // Set while the component below is mounted, as setup runs at once; `usePullMore` has to be
  // called inside a component.
  let growth!: ReturnType<typeof usePullMore>
  page.mount({
    setup: () => {
      growth = usePullMore()
    },
    render: () => null,
  })
  return growth
}

test('a listing grows from its first page on, to its end', async () => {
  const page = await openListing(`${dresses}?p=3`)
  const growth = growListing(page)
  await page.storefront.addFault({ path: productList, do: 'fail', times: 1 })
  await growth.pullMoreProducts()
  // A failed attempt leaves the 12 products in place and raises the flag; the next success lowers
  // it.
  expect([growth.isPullMoreFailed.value, page.all(({ id }) => id)]).toMatchObject([true, { length: 12 }])

  // Two requests at once, as quick scrolling makes them, must not disturb each other.
  await Promise.all([growth.pullMoreProducts(), growth.pullMoreProducts()])
  expect(growth.isPullMoreFailed.value).toBe(false)
  // Page 3 begins at offset 24, after two pages of 12, so a list grown to its end holds 24 fewer
  // than the total.
  expect(page.all(({ id }) => id)).toHaveLength(page.total() - 24)
  await page.calls()
  await growth.pullMoreProducts()
  // At the end there is no next offset, so nothing is asked for.
  expect(await page.calls()).toEqual([])
})

test('a listing grows though the one before still waits for its next products', async () => {
  const page = await openListing(dresses)
  const growth = growListing(page)
  await page.storefront.addFault({ path: productList, do: 'delay', ms: 700, times: 1 })
  // Kept and not awaited: the next listing has to open while this request is still waiting.
  const late = growth.pullMoreProducts()
  await page.router.push('/catalog/muzhskaya-odezhda')
  // The old request must not block the new listing's growth.
  expect(growth.isPullMoreProcessing.value).toBe(false)
  await growth.pullMoreProducts()
  await late
  // Twelve products and twelve more. The late answer belongs to the dresses and must not be
  // appended here.
  expect(page.all(({ id }) => id)).toHaveLength(24)
  expect(history.state.grownLength).toBe(24)

  // "Back" was pressed: the history is at another listing already, which has a length of its own.
  history.replaceState({ current: dresses, grownLength: 36 }, '')
  await growth.pullMoreProducts()
  // The history's `current` is no longer this listing's address, so its length isn't written there
  // and the other listing keeps 36.
  expect(history.state.grownLength).toBe(36)
})

test('a listing that is on its way comes, however much the customer scrolls meanwhile', async () => {
  const page = await openListing(dresses)
  const growth = growListing(page)
  await page.calls()
  await page.storefront.addFault({ path: productList, do: 'delay', ms: 100, times: 3 })
  // Without a delay the interval fires as often as it can, so attempts to grow fall before, during
  // and after the change of listing.
  const scrolling = setInterval(growth.pullMoreProducts)
  await page.apply(milk)
  await page.arrive(`${dresses}/cvet-molochnyy`)
  clearInterval(scrolling)
  expect(page.store.state.ui.errorStatus).toBe(0)
  expect(page.all(item => item.option_text_color_swatches)).toEqual(['Молочный'])
  // `all` drops repeated ids, so equal lengths mean that no product was appended twice.
  expect(page.store.state.product.list.items).toHaveLength(page.all(({ id }) => id).length)
})

test('a phone keeps its choice of cards in a row, and wider screens have their own number', async () => {
  const { category, store, router, storefront, calls } = await openListing(dresses)
  const { dispatch } = store
  const cardsAt = async (windowWidth: number) => {
    await dispatch('client-device/resize', { windowWidth, windowHeight: 800 })
    // Lets what reacts to the new width finish before the number is read.
    await flushPromises()
    return category.view.selectedNumberOfCards
  }
  expect([await cardsAt(390), await cardsAt(1440)]).toEqual([2, 4])
  // Both numbers are tried, so that a phone that simply returns to its default of 2 would be found
  // out.
  for (const number of [1, 2]) {
    await cardsAt(390)
    await dispatch('category/setSelectedNumberOfCards', { number })
    // At 844 the category's number applies and the phone's choice is ignored, but it must still be
    // there on return to 390.
    expect([await cardsAt(844), await cardsAt(390)]).toEqual([4, number])
  }

  // Clears the earlier calls; otherwise the dresses' own request would satisfy the poll below
  // before the search has asked for anything.
  await calls()
  await storefront.addFault({ path: productList, do: 'delay', ms: 700, times: 1 })
  const opened = router.push('/catalogsearch/result?q=пальто')
  await expect.poll(calls).toContain('load-products-for-catalog')
  // Chosen while the search is loading, on the phone's width. Opening the results must not put the
  // earlier number back.
  await dispatch('category/setSelectedNumberOfCards', { number: 1 })
  await opened
  expect(category.view.selectedNumberOfCards).toBe(1)
})

test('a search lists what it finds, in one category if asked; without a text it forgets', async () => {
  const page = await openListing('/catalogsearch/result/cvet-chernyy?q=пальто&sex=2217')
  expect(page.all(item => item.option_text_color_swatches)).toEqual(['Чёрный'])
  await expect.poll(() => page.category.categoryNavigation.length).toBeGreaterThan(0)
  const [narrowed] = page.category.categoryNavigation[0].children_data!
  await page.router.push({ name: 'search', query: { q: 'пальто', cat: narrowed.id } })
  // The count shown beside a category in the menu has to be what the search finds when narrowed to
  // it.
  expect(page.total()).toBe(narrowed.product_count)

  // The text has to appear as typed. Read as HTML, the tags would vanish from the page's text and
  // "&lt;" would turn into "<".
  const markup = '<b onclick="go()">пальто</b> &lt;'
  await page.router.push({ name: 'search', query: { q: markup } })
  expect(document.querySelector('h1')?.textContent).toBe(`Результаты поиска для "${markup}"`)
  expect(document.querySelector('nav')?.textContent).toContain(`Результаты поиска ${markup}`)

  await page.router.push('/catalogsearch/result')
  // Without a text the results and the remembered text of the search before are gone.
  expect([page.total(), page.category.searchText]).toEqual([0, ''])
  await page.router.push('/catalogsearch/result?q=пальто')
  expect(page.total()).toBeGreaterThan(0)
})

// `constructor` exists on every plain object and must not pass for a category, and a filter alone
// is no listing without a category before it.
test.for(['/catalog/net-takoy', '/catalog/constructor', '/catalog/cvet-chernyy', '/brands/nobody'])(
  '%s is a missing page',
  async path => {
    const { store } = await openListing(path)
    await expect.poll(() => store.state.ui.errorStatus).toBe(404)
  },
)

test.for(['/catalogsearch/result?q=пальто', '/brands/velmora', '/catalog/zhenskaya-odezhda'])(
  'until %s shows, the page before keeps its category',
  async path => {
    const page = await openListing(dresses)
    const { category, router, storefront } = page
    await page.settle()
    // Filters that arrive later would change the snapshot and look like a fault of the navigation.
    await expect.poll(() => Object.keys(category.filters.available).length).toBeGreaterThan(0)
    // `isLoaded` is held at one value, as it may change once loading begins; everything else in
    // the category and the list counts.
    const look = () => JSON.stringify([{ ...category, isLoaded: true }, page.store.state.product.list])
    const before = look()
    await storefront.addFault({ path: productList, do: 'delay', ms: 100 })
    const shown = new Set<string>()
    const opened = router.push(path)
    // Looks every 5 ms while the page loads. The set keeps different states, so an untouched store
    // leaves a single entry.
    const watching = setInterval(() => shown.add(look()), 5)
    await expect.poll(() => shown.size).toBeGreaterThan(0)
    // A listing that is given up on the way leaves nothing in the store.
    await router.push('/error')
    await opened
    clearInterval(watching)
    expect([...shown, look()].filter(look => look !== before)).toEqual([])
    await page.calls()
    await router.push(dresses)
    // The dresses are still whole in the store, so returning to them asks for nothing.
    expect(await page.calls()).toEqual([])

    // This time the navigation is allowed to finish, and the category of the page before has to
    // give way.
    await router.push(path)
    expect(category.breadcrumbs.length > 0).toBe(!path.includes('search'))
    expect(category.current?.name).not.toBe('Платья')
  },
)

test('who searches from a category’s page finds the filters of the results', async () => {
  const page = await openListing(dresses)
  await page.router.push('/catalogsearch/result/cvet-chernyy?q=пальто')
  const { filters } = page.category
  expect(filters.dynamicFiltersDataByChosen.total).toBe(page.total())
  // The search needs filters of its own; they may come after the products, hence the poll.
  await expect
    .poll(() => Object.keys(page.store.getters['category/getAvailableFiltersByChosenFilterOptions']).length)
    .toBeGreaterThan(3)
})
