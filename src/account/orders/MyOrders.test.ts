/*
 * Tests the customer's list of orders, whose tab, page and page size come from the address. The
 * tests change the address, the storefront's answers or its clock, and then poll the cards and the
 * chosen tab, since answers arrive some time after the action.
 */
import { openApp } from '@tests/openApp'
import { signInFirst } from '@tests/signInFirst'
import { expect, test } from 'vitest'
import MyOrders from './MyOrders.vue'

/**
 * The request behind the order cards; tests add faults to it and count its calls.
 */
const path = '/api/ext/bx-user/get/customers/orders/liteData'

/**
 * Returns `drawList` as a function, so that a test can add faults before the component mounts and
 * sends its first requests.
 */
async function openList(query = '') {
  const app = await openApp({ path: '/shops' })
  await signInFirst(app)
  await app.router.push(`/customer/order-history${query}`)
  return { ...app, drawList: () => app.mount(MyOrders) }
}
type List = ReturnType<Awaited<ReturnType<typeof openList>>['drawList']>
const cardsOf = (list: List) => list.findAll('[data-testid^=order-history-card-]')
/**
 * Gives an empty wrapper if no tab is chosen, so `exists()` has to be asked before `text()` where
 * that can happen.
 */
const tabOf = (list: List) => list.find('[role=tab][aria-selected=true]')
/**
 * Compares only the beginning, since a tab's text can end with its number, as in 'Все заказы
 * (37)'.
 */
const choose = (list: List, name: string) =>
  list
    .findAll('[role=tab]')
    .find(tab => tab.text().startsWith(name))!
    .trigger('click')

test('the address alone says which orders show, also when answers come in the wrong order', async () => {
  const { router, storefront, drawList } = await openList()
  const list = drawList()
  await expect.poll(() => cardsOf(list).length).toBe(7)
  await expect.poll(() => tabOf(list).text()).toBe('Текущие заказы (7)')

  // Slows down one answer, the one for the finished orders, so that it comes after the answer for
  // the tab chosen next.
  await storefront.addFault({ path, do: 'delay', ms: 300, times: 1 })
  await choose(list, 'Завершенные')
  await expect.poll(() => router.currentRoute.value.query.filter).toBe('complete_orders')
  await choose(list, 'Все')
  await expect.poll(() => cardsOf(list).length).toBe(10)
  expect(router.currentRoute.value.query).toEqual({ filter: 'all_orders', page: '1', pageSize: '10' })
  // With 37 orders at ten a page, page 4 holds the last 7.
  await list.get('[aria-label="Страница 4"]').trigger('click')
  await expect.poll(() => cardsOf(list).length).toBe(7)
  // Outlasts the delay, so that the late answer has had its chance to replace the cards.
  await new Promise(resolve => setTimeout(resolve, 300))
  expect(cardsOf(list)).toHaveLength(7)
  expect(tabOf(list).text()).toBe('Все заказы (37)')

  // Choosing a page adds an entry to the browser's history, so going back leads from page 4 to
  // page 1 of the same tab.
  router.back()
  await expect.poll(() => cardsOf(list).length).toBe(10)
  expect(list.get('[aria-current=page]').text()).toBe('1')
})

// Page 99 of 37 orders leads to the last page, 4. `limit=5` stands in for a left out `pageSize`,
// so page 2 of 7 orders holds 2. An unknown filter still shows a full page, but chooses no tab;
// `constructor` is among them because plain objects inherit that name.
test.for([
  ['?page=99&filter=all_orders', 7, 'Все заказы (37)', '4'],
  ['?page=0&filter=all_orders', 10, 'Все заказы (37)', '1'],
  ['?page=2&limit=5', 2, 'Текущие заказы (7)', '2'],
  ['?filter=x&status=x&count=1', 10, undefined, '1'],
  ['?filter=constructor', 10, undefined, '1'],
  ['?filter=items_mobile', 1, undefined, undefined],
] as const)('%s shows what there is', async ([query, count, tab, page]) => {
  const { storefront, drawList } = await openList(query)
  const list = drawList()
  await expect.poll(() => cardsOf(list).length).toBe(count)
  await expect.poll(() => (tabOf(list).exists() ? tabOf(list).text() : undefined)).toBe(tab)
  const current = list.find('[aria-current=page]')
  expect(current.exists() ? current.text() : undefined).toBe(page)
  // A `status` written into the address must not be passed on to the storefront.
  expect((await storefront.getCalls(path)).every(({ query }) => !query.status?.includes('x'))).toBe(true)
})

test('orders that do not load are not taken for none; the numbers may fail alone', async () => {
  const { storefront, drawList } = await openList()
  await storefront.addFault({ path: '/api/ext/bx-user/counts-by-filter', do: 'fail', status: 400, times: 1 })
  await storefront.addFault({ path, do: 'fail', status: 400, times: 1 })
  const list = drawList()
  await expect.poll(() => list.find('[role=alert]').exists()).toBe(true)
  expect(list.text()).not.toContain('Заказов пока нет')
  await expect.poll(() => tabOf(list).text()).toBe('Текущие заказы')
  // The list's request also asks for the numbers while there are none, so one press repairs both.
  await list.get('[role=alert] button').trigger('click')
  await expect.poll(() => cardsOf(list).length).toBe(7)
  await expect.poll(() => tabOf(list).text()).toBe('Текущие заказы (7)')
})

test('the tab counts anew when orders have gone on', async () => {
  const { storefront, drawList } = await openList()
  const list = drawList()
  await expect.poll(() => tabOf(list).text()).toBe('Текущие заказы (7)')
  // Within the hour one order moves on: 7 current and 30 finished become 6 and 31.
  await storefront.passMinutes(60)
  // The answer's total of 31 no longer fits the stored 30, and that difference starts the new
  // count.
  await choose(list, 'Завершенные')
  await expect.poll(() => tabOf(list).text()).toBe('Завершенные заказы (31)')
  await expect.poll(() => list.get('[role=tab]').text()).toBe('Текущие заказы (6)')
})

test('who comes back to the tab finds the orders as they are now; the old ones stay until then', async () => {
  const { storefront, drawList } = await openList('?filter=all_orders')
  const list = drawList()
  const first = () => list.get('[data-testid^=order-history-card-]').text()
  await expect.poll(() => list.text()).toContain('Ждём оплату')
  await storefront.passMinutes(60)
  // The first refresh fails, and must leave the old orders in place; the second one brings the new
  // status.
  await storefront.addFault({ path, do: 'fail', status: 400, times: 1 })
  const comeBack = () => document.dispatchEvent(new Event('visibilitychange'))
  const asked = (await storefront.getCalls(path)).length
  comeBack()
  // Makes sure that the first return has used up the single fault before the second one begins.
  await expect.poll(async () => (await storefront.getCalls(path)).length).toBe(asked + 1)
  comeBack()
  expect(first()).toContain('Ждём оплату')
  await expect.poll(first).toContain('Отменён')
  await expect.poll(() => list.get('[role=tab]').text()).toBe('Текущие заказы (6)')
})

test('purchases in shops show what was bought, named readably', async () => {
  const { drawList } = await openList('?filter=items_from_stock')
  const list = drawList()
  await expect.poll(() => list.findAll('article').length).toBe(7)
  // Only the shape of the date is checked, but the number and the plural form for 2 are exact.
  expect(list.text()).toMatch(/Заказ №77749 от \d\d\.\d\d\.\d{4}, 2 товара/)
  expect(list.text()).toContain('Палантин шерстяной')
  expect(list.text()).toContain('Детское платье из вискозы в клетку «Тишина»')
})
