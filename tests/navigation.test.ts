/*
 * Walks through the shop by links, the back button and reloads, and checks the address, the title,
 * the focus and the scroll position after each walk. `follow` moves within the running app, while
 * `goBack` and `reload` act on the browser's own history, so the tests cover how the two fit
 * together. Some tests hold back or fail requests to catch a page half way; those routes must be
 * set before the step they disturb.
 */
import type { Page, Route } from 'playwright-core'
import { expect } from 'vitest'
import { test, untilAlive } from './browserTest'
import { builtFile } from './builtFile'

/** Opens a page as a link inside the shop does. */
const follow = (page: Page, path: string) =>
  page.evaluate(async path => {
    // Vue leaves the app on the element it is mounted on, so this works once the app has started.
    // The call waits until the navigation has ended, and a rejected one doesn't fail the test
    // here.
    const { __vue_app__: app } = document.querySelector('#app') as Element & { __vue_app__: import('vue').App }
    await app.config.globalProperties.$router.push(path).catch(() => {})
  }, path)
const pathOf = (page: Page) => new URL(page.url()).pathname
const titleOf = (page: Page) => page.getByRole('heading', { level: 1 }).textContent()

test('each step back leads one page back', async ({ openPage }) => {
  const page = await openPage('/kazan/brands')
  await follow(page, '/novaya-kollekciya') // asks the storefront whether the editors have such a page
  await follow(page, '/spb/shops') // opens in the customer's own city
  expect(pathOf(page)).toBe('/kazan/shops')
  // Two steps back pass two pages, so the address that was changed to /kazan/shops must not leave
  // an entry of its own in the history.
  for (const path of ['/novaya-kollekciya', '/kazan/brands']) {
    await page.goBack()
    await expect.poll(() => pathOf(page)).toBe(path)
  }
})

test('a link to the page that still shows takes "back" back, also for a reload', async ({ openPage }) => {
  const dresses = '/catalog/zhenskaya-odezhda/platya'
  const page = await openPage('/brands')
  await follow(page, '/catalog/zhenskaya-odezhda/palto')
  await follow(page, dresses)
  // A handler that neither answers nor continues leaves the request hanging. The address can then
  // be that of the coats while the dresses still show, which is the state the next link has to
  // cope with.
  await page.route('**/load-products-for-catalog', () => {}) // the page before never comes
  await page.goBack({ waitUntil: 'commit' })
  await follow(page, dresses)
  await expect.poll(() => pathOf(page)).toBe(dresses)
  await page.unroute('**/load-products-for-catalog')
  await page.goBack()
  await expect.poll(() => titleOf(page)).toContain('Пальто')
})

test('a page whose script is gone from the server opens all the same', async ({ openPage }) => {
  const page = await openPage('/', { savesData: true, expected: /Failed to (load|fetch)/ })
  // Set after the first page has opened, so it concerns a script that the browser has not fetched
  // by then.
  await page.route(builtFile('src/cart/Cart.vue'), route => route.fulfill({ status: 404 }))
  await follow(page, '/cart')
  await expect.poll(() => titleOf(page)).toBe('Корзина')
})

test('who reads on before the scripts have come stays at that place', async ({ openPage }) => {
  // Holds a script back until the document has been parsed and scrolled, and then lets it go. With
  // `times: 1` below, this happens to the first script; the others load as usual.
  const readOn = async (page: Page, route: Route) => {
    await page.waitForFunction(() => document.readyState !== 'loading')
    await page.evaluate(() => scrollTo(0, 300))
    await route.continue()
  }
  const delay = (page: Page) => page.route(/\.js$/, route => readOn(page, route), { times: 1 })
  const page = await openPage('/', { width: 390, cookies: { homepageVariant: 'female' }, prepare: delay })
  // The position must stay as it is, so a poll would pass at once. The wait gives the app time to
  // start and move the page if it were going to.
  await page.waitForTimeout(300)
  expect(await page.evaluate(() => scrollY)).toBe(300)
})

test('"back" right after a reload opens the page before, though the app has not started yet', async ({ openPage }) => {
  const page = await openPage('/brands')
  await follow(page, '/shops')
  await page.route(/\.js$/, () => {}) // the scripts never arrive
  // The load can't finish without the scripts, so waiting for more than the commit would end in a
  // timeout.
  await page.reload({ waitUntil: 'commit' })
  await page.waitForFunction(() => document.readyState !== 'loading')
  await page.unroute(/\.js$/)
  // Going back leaves this document. The timer lets the call return first, so that it isn't cut
  // off in the middle.
  await page.evaluate(() => void setTimeout(() => history.back()))
  await expect.poll(() => titleOf(page)).toBe('Бренды')
  expect(pathOf(page)).toBe('/brands')
})

test('another page says its name, and the keyboard begins there; other filters keep the focus', async ({
  openPage,
}) => {
  const page = await openPage('/shops')
  const focused = () => page.evaluate(() => document.activeElement?.tagName)
  const told = () => page.getByRole('status').filter({ hasText: 'Платья' }).count()
  await page.getByRole('link').first().focus()
  await follow(page, '/catalog/zhenskaya-odezhda/platya')
  await expect.poll(told).toBe(1)
  await expect.poll(focused).toBe('MAIN')
  await page.getByRole('link').first().focus()
  await follow(page, '/catalog/zhenskaya-odezhda/platya/cvet-chernyy')
  // Unlike the move to MAIN above, a focus that stays can't be waited for, so the check comes
  // after a pause.
  await page.waitForTimeout(300)
  expect(await focused()).toBe('A')
})

// The first entry is there for the test's title; the second is the page that is opened in between.
test.for([
  ['sorted', '/catalog/zhenskaya-odezhda/platya?sort_type=price_rule&sort_dir=asc'],
  ['left for a product', '/product/sample-plain'],
] as const)(
  '"back" finds the place in a long listing that was %s on the first page of a visit',
  async ([, next], { openPage }) => {
    const page = await openPage('/catalog/zhenskaya-odezhda/platya', { width: 390 })
    const tile = page.getByTestId('product-tile-20')
    await page.locator('#footer').scrollIntoViewIfNeeded()
    await tile.scrollIntoViewIfNeeded()
    const place = await page.evaluate(() => scrollY)
    await follow(page, next)
    // The page has to reach the top before the step back. Otherwise the last poll could match the
    // old position before anything had moved.
    await expect.poll(() => page.evaluate(() => scrollY)).toBe(0)
    await page.goBack()
    await expect.poll(() => page.evaluate(() => scrollY)).toBe(place)
  },
)

test('"back" after a reload finds the place on the home page', async ({ openPage }) => {
  const page = await openPage('/', { width: 390, cookies: { homepageVariant: 'female' } })
  await page.locator('#footer').scrollIntoViewIfNeeded()
  const place = await page.evaluate(() => scrollY)
  await follow(page, '/product/sample-plain')
  // The reload drops whatever the app held in memory, so the place on the home page has to come
  // from something that outlives it.
  await page.reload()
  await untilAlive(page)
  await page.goBack()
  await expect.poll(() => page.evaluate(() => scrollY)).toBe(place)
})
