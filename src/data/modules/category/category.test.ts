/*
 * Runs the category and product modules in an app opened by `openApp`, dispatching actions and
 * reading the state and getters that they change. Where the server's answer matters, a test first
 * plants a fault with `addFault`, either a delay or a fixed body, and then dispatches. The tests
 * cover overlapping requests, a choice that outlives the app, swapped and related products, the
 * history of viewed products and decoded menu names.
 */
import { openApp } from '@tests/openApp'
import { expect, test } from 'vitest'
import type { ProductListReply } from '../../records/product'

test('the catalogue shows the tab that was chosen last', async () => {
  const { store, storefront } = await openApp()
  await store.dispatch('category/createCatalog', { label: 'male', level: 1, type: 'mobile' })
  const { catalog } = store.state.category
  const [women, men] = catalog.menuTabsList
  expect(catalog.activeTabId).toBe(men.id)
  expect(store.state.homepage.variant).toBe('male')

  // Only one request to this path is slowed, so the earlier choice, men, is the one answered late.
  // Its answer must not overwrite the later choice.
  await storefront.addFault({ path: '/es/catalog', do: 'delay', ms: 100, times: 1 })
  const choose = (id: number) => store.dispatch('category/createCatalog', { id, level: 1, type: 'mobile' })
  await Promise.all([choose(men.id), choose(women.id)])
  expect(catalog.activeTabId).toBe(women.id)
})

test('the phone app keeps the cards in a row', async () => {
  const openOnPhone = async () => {
    const opened = await openApp({ target: 'android', path: '/cart' })
    await opened.store.dispatch('client-device/resize', { windowWidth: 390, windowHeight: 800 })
    return opened
  }
  const { store } = await openOnPhone()
  expect(store.state.category.view).toMatchObject({ numbersOfCards: [1, 2], selectedNumberOfCards: 2 })
  await store.dispatch('category/setSelectedNumberOfCards', { number: 1 })

  // A second app starts from the default of 2 again, so the 1 expected below has to come from
  // something that outlived the first app.
  const later = await openOnPhone()
  await later.router.push('/catalog/novinki')
  expect(later.store.state.category.view.selectedNumberOfCards).toBe(1)
})

test('lists of products beside others hold what can be bought', async () => {
  const { store, esTaskClient } = await openApp()
  await store.dispatch('product/fetchCatalogProductList', { categoryIds: [110] })
  const [shown, other] = store.state.product.list.items
  const path = `/elastic/product/load-product-model/${shown.id}`
  const { id } = (await esTaskClient.get<ProductListReply>(path)).items.find(model => model.id !== shown.id)!
  const change = { productId: id, changedProductId: shown.id, productIndex: 0 }
  // Index 1 holds `other`, not the product named by `changedProductId`, so the list must stay as
  // it is; the next call names the right index, 0.
  await store.dispatch('product/fetchNewModelProductInListingById', { ...change, productIndex: 1 })
  expect(store.state.product.list.items[1].id).toBe(other.id)
  await store.dispatch('product/fetchNewModelProductInListingById', change)
  const [swapped] = store.state.product.list.items
  expect([swapped.id, swapped.productLinkWithPrefix]).toEqual([id, `/product/${swapped.url_key}`])

  await store.dispatch('product/fetchRelatedProducts', {
    currentProductIdfmc: shown.product_idfmc,
    productIdfmcs: [shown.product_idfmc, other.product_idfmc],
  })
  expect(store.state.product.relatedProducts.map(({ id }) => id)).toEqual([other.id])
})

test('what was looked at comes back newest first, without what is shown; a declined list counts as unsent', async () => {
  const { store, storefront } = await openApp()
  await store.dispatch('product/fetchCatalogProductList', { categoryIds: [110] })
  const codes = store.state.product.list.items.slice(0, 3).map(({ product_idfmc }) => product_idfmc)
  // Days 1 to 4 see products 0, 1, 0, 2. Product 0 counts by its later visit, so newest first
  // gives 2, 0, 1, and without the shown 2 that leaves 0, 1.
  for (const [day, code] of [codes[0], codes[1], codes[0], codes[2]].entries()) {
    const entry = { idfmc: code, visit_date: `2027-01-0${day + 1} 10:00:00` }
    await store.dispatch('product/addProductToLocalStorage', entry)
  }
  const shown = await store.dispatch('product/getProductsOfHistory', codes[2])
  expect(shown.map(({ product_idfmc }) => product_idfmc)).toEqual([codes[0], codes[1]])

  await storefront.addFault({
    path: '/api/ext/bx-product/save-history',
    do: 'fail',
    status: 200,
    body: { result: false },
  })
  await store.dispatch('product/clearLocalProductHistoryBeforeLogout', store.state.user)
  // Three, not four: product 0 was seen twice but is kept once. The refusal comes with status 200,
  // so only `result` tells that nothing was saved.
  expect(await store.dispatch('product/getLocalStorageProductsHistory')).toHaveLength(3)
  await store.dispatch('product/updateProductsHistoryAtServer')
  // One call comes from the logout step and one from the update, since the declined list is sent
  // again.
  expect(await storefront.getCalls('/api/ext/bx-product/save-history')).toHaveLength(2)
})

test('the menu has its names as customers read them, on each level', async () => {
  const { store, storefront } = await openApp()
  const named = (name: string, id: number, children_data?: object[]) => ({ id, name, slug: `c${id}`, children_data })
  // Entities on both levels show whether the decoding also reaches the children.
  await storefront.addFault({
    path: '/elastic/category/load-sidebar-navigation-category-menu',
    do: 'fail',
    status: 200,
    body: { result: { mainNavigation: [named('Он &amp; она', 1, [named('&laquo;Зима&raquo;', 2)])] } },
    times: 1,
  })
  await store.dispatch('category/fetchSidebarMenu')
  expect(store.getters['category/getSidebarNavigationCategoryList']).toMatchObject([
    { name: 'Он & она', children_data: [{ name: '«Зима»' }] },
  ])
})
