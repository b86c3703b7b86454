/*
 * Tests the filters at two levels. The pure helpers for options, prices and chips get plain
 * values, and single components are mounted alone. The last three tests open a whole listing with
 * its filters window, tick colours, then apply or close, and compare the store's counts with the
 * calls that reached the storefront. Those calls show whether an answer was reused or asked for
 * again.
 */
import { openApp } from '@tests/openApp'
import { flushPromises } from '@vue/test-utils'
import { expect, test } from 'vitest'
import { RouterView } from 'vue-router'
import { countFittingChips } from './countFittingChips'
import HiddenOptionLinks from './HiddenOptionLinks.vue'
import { removeOption, toggleOption } from './optionChoice'
import { getPriceLimits, getShownPrices } from './priceChoice'
import SingleFilterOptionPrice from './SingleFilterOptionPrice.vue'

const dresses = '/catalog/zhenskaya-odezhda/platya'

test('an option goes with the label at its own place', () => {
  const entry = { attribute_code: 'shop', label: ['Центр', 'Центр', 'Юг'], value: ['1', '2', '3'] }
  // Two shops share a label, so removing by text would take the wrong one or both. Value 2 stands
  // at index 1, and the label at index 1 goes with it.
  expect(removeOption(entry, '2')).toEqual({ attribute_code: 'shop', label: ['Центр', 'Юг'], value: ['1', '3'] })
  const ticked = toggleOption({}, 'shop', { value: '3', label: 'Юг', count: 1 })
  expect(ticked).toEqual({ entry: { attribute_code: 'shop', label: ['Юг'], value: ['3'] }, isAdded: true })
})

// Bounds may be numbers or texts. Each is held within 1000 to 30000, so 40000 and 50000 both
// become 30000; an empty text counts as an open side, and swapped bounds are put in order.
test.for([
  [{}, [1000, 30000]],
  [{ from: 500, to: 50000 }, [1000, 30000]],
  [{ from: '40000', to: '50000' }, [30000, 30000]],
  [{ from: 9000, to: 2000 }, [2000, 9000]],
  [{ from: '2000', to: '' }, [2000, 30000]],
] as const)('of the price %o the field and the slider show %o', ([choice, shown]) => {
  expect(getShownPrices(choice, getPriceLimits({ from: 1000, to: 30000 }))).toEqual(shown)
})

test('a price takes no letters and spaces, also where the browser itself would', async () => {
  const { mount } = await openApp()
  const price = mount(SingleFilterOptionPrice, { props: { selectedPriceFilter: {}, availablePriceFilter: {} } })
  // `dispatchEvent` gives false when a handler has prevented the event, which can only happen if
  // it is `cancelable`.
  const takes = (data: string) =>
    price.get('input').element.dispatchEvent(new InputEvent('beforeinput', { data, cancelable: true }))
  expect(['5', '5 000', 'р', ' '].map(takes)).toEqual([true, true, false, false])
})

test('chips stand where there is room for them', () => {
  // The first 124 pixels are reserved and a chip takes 175, so one fits from 299 and two from 474.
  // Less than 124 gives 0, not a negative number.
  expect([0, 298, 299, 473, 474].map(countFittingChips)).toEqual([0, 0, 1, 1, 2])
})

test('search engines find the listing with each option, unless its address is so long that links would fill the page', async () => {
  const { mount, router } = await openApp({ path: `${dresses}?q=шелк` })
  const black = { value: '1', label: 'Чёрный', count: 1 }
  const props = { attributeCode: 'color_swatches', options: [black], mainCatalogLink: dresses }
  const links = mount(HiddenOptionLinks, { props })
  // The link keeps the search text; `%D1%88` is its first letter, encoded.
  expect(links.get('a').attributes('href')).toContain('q=%D1%88')
  // Each of these letters takes six characters once encoded, so the query alone grows to 300.
  await router.push(`${dresses}?q=${'ш'.repeat(50)}`)
  expect(links.find('a').exists()).toBe(false)
})

/**
 * Opens a listing, its filters window and the colour group, waiting until the group is there.
 * `category` and `ui` are the store's live state, so tests read current values from them after
 * each step.
 */
async function openFilters(path = dresses) {
  const opened = await openApp({ path })
  const page = opened.mount(RouterView)
  const { category, ui } = opened.store.state
  const find = (testId: string) => page.find(`[data-testid="${testId}"]`)
  await opened.store.dispatch('ui/updVisibleStatusFiltersModal', true)
  await expect.poll(() => find('popup-option-Цвет').exists()).toBe(true)
  await find('popup-option-Цвет').get('h3 button').trigger('click')
  return {
    ...opened,
    category,
    ui,
    find,
    tick: (index: number) => find('popup-option-Цвет').get(`[data-testid=filterOption-${index}] input`).setValue(),
    show: () => find('applyFiltersButton').text(),
    counted: async () => (await opened.storefront.getCalls('/elastic')).filter(({ path }) => path.includes('dynamic')),
  }
}

test('numbers follow what is ticked, and the listing takes them over', async () => {
  const page = await openFilters()
  expect(page.show()).toBe('Показать')
  await page.tick(0)
  await page.tick(1)
  await expect.poll(page.show).toMatch(/\(\d+\)$/)
  // Both ticks fall within the 250 ms that a refresh waits, so only the last one asks.
  expect(await page.counted()).toHaveLength(1)
  const { total } = page.category.filters.dynamicFiltersDataBySelected
  expect(page.find('filtersModal').get('[role=status]').text()).toContain(String(total))

  await page.find('applyFiltersButton').trigger('click')
  await expect.poll(() => page.router.currentRoute.value.path).toMatch(/cvet-.*cvet-/)
  expect(page.store.state.product.list.total).toBe(total)
  expect(page.ui.isVisibleFiltersModal).toBe(false)
  // Still one call: the counts belong to exactly what was ticked, so the listing uses them and
  // does not ask again.
  expect(await page.counted()).toHaveLength(1)
})

test('numbers that have not come, or belong to another choice, are asked for anew', async () => {
  const page = await openFilters()
  await page.tick(0)
  // Applied before the refresh has waited its 250 ms, so there are no counts to take over and the
  // one call has to supply them.
  await page.find('applyFiltersButton').trigger('click')
  await expect.poll(() => page.router.currentRoute.value.path).toContain('cvet-')
  expect(await page.counted()).toHaveLength(1)
  const { dynamicFiltersDataByChosen } = page.category.filters
  expect(dynamicFiltersDataByChosen.total).toBe(page.store.state.product.list.total)
})

test('whoever closes the filters changes nothing, also when the numbers come late', async () => {
  // The address already names a colour, so opening the listing makes the first call for counts and
  // the tick makes the second.
  const page = await openFilters(`${dresses}/cvet-chernyy`)
  const { chosen } = page.category.filters
  const { total } = page.category.filters.dynamicFiltersDataByChosen
  await page.storefront.addFault({ path: '/elastic/category', do: 'delay', ms: 200, times: 1 })
  await page.tick(0)
  // The second call must be under way before the window closes, or no answer would come late.
  await expect.poll(async () => (await page.counted()).length).toBe(2)
  await page.find('closeFiltersModalButton').trigger('click')
  expect(page.store.getters['ui/isCovered']).toBe(false)
  // Longer than the 200 ms delay, so the late answer has arrived before the store is checked.
  await new Promise(resolve => setTimeout(resolve, 300))
  await flushPromises()
  expect(page.category.filters.selected).toEqual(chosen)
  expect(page.category.filters.dynamicFiltersDataBySelected.total).toBe(total)
})
