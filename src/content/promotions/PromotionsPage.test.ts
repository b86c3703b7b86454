/*
 * Checks the list of promotions and the page of a single one. The list belongs to a city, so
 * changing the city, late answers and failures must not leave another city's promotions on the
 * page. The single page links to goods that depend on the chosen audience, and sets an error
 * status if it can't open.
 */
import { openApp } from '@tests/openApp'
import { expect, test } from 'vitest'
import PromotionPage from './PromotionPage.vue'
import PromotionsPage from './PromotionsPage.vue'

const nightOfSales = 'Ночь распродаж'

test('another city has its own promotions, whatever becomes of the answer for the last one', async () => {
  const { mount, store, storefront } = await openApp({ path: '/actions' })
  await expect.poll(() => store.state.actions!.items.length).toBeGreaterThan(2)
  const page = mount(PromotionsPage)
  expect(page.text()).toContain(nightOfSales)
  expect(page.get('li a').attributes('href')).toBe('/catalog/all-actions/nedelya-platev')

  // The delay applies to one request only, the one sent for the first city just below. The city
  // changes while it is under way, and its answer comes too late to count.
  await storefront.addFault({ path: '/es/promo-actions', do: 'delay', ms: 150, times: 1 })
  const late = store.dispatch('actions/loadStocks')
  const kazan = store.getters['geo/getAvailableCities'].find(({ prefix_url }) => prefix_url === 'kazan')!
  await store.dispatch('geo/updateCurrentCity', kazan)
  await late
  // Checked after the late answer has arrived, because that answer is what could bring the old
  // promotion back.
  await expect.poll(() => page.text()).not.toContain(nightOfSales)

  // Fails once, so the retry button's request succeeds and brings this city's three promotions.
  await storefront.addFault({ path: '/es/promo-actions', do: 'fail', times: 1 })
  await store.dispatch('actions/loadStocks')
  await expect.poll(() => page.text()).toContain('Акции не загрузились')
  await page.get('[data-testid=loadFailure] button').trigger('click')
  await expect.poll(() => page.findAll('li').length).toBe(3)
})

test("a promotion leads to the audience's goods, or to the whole catalogue", async () => {
  const { mount, store } = await openApp({ path: '/kazan/catalog/all-actions/nedelya-platev' })
  const page = mount(PromotionPage)
  const link = () => page.get('[data-testid=promotionGoods]').attributes('href')
  // No audience has been chosen yet, so the link leads to the whole catalogue, with the city's
  // prefix.
  expect(link()).toBe('/kazan/catalog')
  await store.dispatch('homepage/setHomepageVariant', 'male')
  await store.dispatch('actions/findGoods')
  await expect.poll(link).toBe('/kazan/catalog/muzhskaya-odezhda')
})

// An unknown promotion gives 404 if the storefront answers, but 503 if the request itself fails:
// then nobody can tell whether the promotion exists.
test.for([
  [404, {}],
  [503, { path: '/es/promo-actions', do: 'fail' }],
] as const)('a promotion that does not open: %i', async ([status, fault]) => {
  const faults = 'path' in fault ? [fault] : []
  const { store } = await openApp({ path: '/catalog/all-actions/nothing', faults })
  await expect.poll(() => store.state.ui.errorStatus).toBe(status)
})
