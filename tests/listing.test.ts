/*
 * Checks the lists of products: categories with filters, sorting and pages, and the wishlist. Many
 * tests compare two views of one listing, such as with and without scripts, before and after
 * "back", or before and during a load. Others slow down, drop or never answer chosen requests,
 * through faults in the storefront or routes in the browser, to hold the page in a state that
 * otherwise passes too quickly to see. A route for the first load goes into prepare; one for later
 * requests is set after openPage.
 */
import { devices, type Page, type Route } from 'playwright-core'
import { expect } from 'vitest'
import type { ProductListReply } from '@/data/records/product'
import { test } from './browserTest'
import { builtFile } from './builtFile'
import { openShop } from './openShop'

const dresses = '/catalog/zhenskaya-odezhda/platya'
const count = '[data-testid=productCountCategory]'
/**
 * Direct children only: a banner that stands among the products, not one above the listing.
 */
const banner = '[data-testid=productListing] > .banner'

test('an address is its listing, also without scripts', async ({ openPage }) => {
  const path = `${dresses}/cvet-chernyy?price=5000-20000&sort_type=price_rule&sort_dir=asc`
  const page = await openPage(path, { javaScriptEnabled: false })
  const alive = await openPage(path)
  // Runs of white space become one space, so line breaks that differ between the two pages do not
  // matter.
  const text = async (shown: typeof page) => (await shown.locator('#app').innerText()).replace(/\s+/g, ' ')
  // The first digit may not be 0, so an empty listing fails here.
  expect(await page.locator(count).innerText()).toMatch(/^[1-9]/)
  expect(await text(alive)).toContain((await text(page)).slice(0, 200))
  const about = page.locator('[data-testid^=product-tile-] .about').first()
  // A padding of 0px would mean that the tiles came without their stylesheet.
  expect(await about.evaluate(part => getComputedStyle(part).paddingTop), 'styles of the tiles').not.toBe('0px')
})

test('a banner among the products has its place before its script is there', async ({ openPage }) => {
  const page = await openPage('/catalog/zhenskaya-odezhda', { ...devices['Pixel 7'], javaScriptEnabled: false })
  const boxes = await page
    .locator(banner)
    .evaluateAll(found => found.map(({ clientWidth, clientHeight }) => [clientWidth, clientHeight]))
  expect(boxes.length).toBeGreaterThan(1)
  // Scripts are off, so the square has to come from the markup and styles: a banner 412 pixels
  // wide must be 412 high.
  for (const [width, height] of boxes) expect(height).toBe(width)
})

test('"back" from a product finds the products that were there', async ({ openPage, storefront }) => {
  const page = await openPage(`${dresses}?p=2`)
  // The locator is evaluated anew each time. After "back" it means the fifth product then on the
  // page, and its link is compared with the one kept here.
  const product = page.locator('[data-testid=productLink]').nth(4)
  const name = await product.getAttribute('href')
  await product.click()
  await page.waitForURL('**/product/**')
  // Counted on the product's page, before going back. The same number afterwards means that the
  // listing was drawn again without another request.
  const asked = (await storefront.getCalls('/elastic/product/load-products')).length
  await page.goBack()
  await page.waitForURL('**?p=2')
  expect(await product.getAttribute('href')).toBe(name)
  expect(await storefront.getCalls('/elastic/product/load-products')).toHaveLength(asked)
})

test('on a phone, who left a listing with the first tap finds the products of the next category', async ({
  openPage,
}) => {
  const page = await openPage(dresses, { ...devices['Pixel 7'] })
  const names = () => page.getByTestId('productListing').getByTestId('productName').allInnerTexts()
  // This tap is the first thing the customer does on the page, before anything else could have
  // woken the listing.
  await page.getByTestId('productLink').first().tap()
  await page.waitForURL('**/product/**')
  await page.goBack()
  await page.locator('a[href="/catalog/zhenskaya-odezhda"]').last().dispatchEvent('click')
  await page.waitForURL('**/zhenskaya-odezhda')
  // Read as soon as the address has changed, then compared with what a fresh load of the same
  // address shows. Products left over from the dresses would differ.
  const found = await names()
  await page.reload()
  expect(found).toEqual(await names())
})

/** Troubles that the first tap on a tile has to survive. */
const hindrances = {
  'opens the product as the tile shows it, before any answer': (page: Page) =>
    page.route('**/elastic/product/**', () => {}),
  'goes on though the tile’s script was lost': (page: Page) =>
    page.route(builtFile('src/catalog/tiles/ListingProductTile.vue'), route => route.abort(), { times: 1 }),
}
test.for(Object.entries(hindrances))('the first tap on a tile %s', async ([, prepare], { openPage }) => {
  // ERR_FAILED is what the browser reports for a route aborted without a reason, as in the second
  // case.
  const page = await openPage(dresses, { ...devices['Pixel 7'], savesData: true, expected: /ERR_FAILED/, prepare })
  const tile = page.getByTestId('product-tile-0')
  const name = await tile.getByTestId('productName').innerText()
  await tile.getByTestId('productLink').tap()
  await page.waitForURL('**/product/**')
  // In the first case no product request is ever answered, so this name has to come from what the
  // listing already knew.
  expect(await page.getByTestId('productName').first().innerText()).toBe(name)
})

test('filters that the server could not wait for come in the browser', async ({ openPage, storefront }) => {
  const path = '/elastic/category/load-filters-aggregations'
  // Delays the first request by four seconds and lets later ones through.
  await storefront.addFault({ path, do: 'delay', ms: 4000, times: 1 })
  const page = await openPage(dresses)
  // The first call is the server's, which it gives up waiting for; the second is the browser's
  // own.
  await expect.poll(async () => (await storefront.getCalls(path)).length).toBe(2)
  await expect.poll(() => page.locator(count).innerText()).toMatch(/^[1-9]/)
})

test('so do banners among the products', async ({ openPage, storefront }) => {
  // With one delay to spend, the browser's later request for the banners is answered at once.
  await storefront.addFault({ path: '/elastic/banner-slider', do: 'delay', ms: 4000, times: 1 })
  const page = await openPage('/catalog/zhenskaya-odezhda')
  await page.locator(banner).first().waitFor()
})

test('of quick taps the last one counts, also while the code of listings is loading', async ({ openPage }) => {
  const page = await openPage(dresses)
  // Holds each stylesheet for a second. The tap on page 3 comes 300 ms after the one on page 2, so
  // the first is still waiting for its files when the second is made.
  await page.route('**/*.css', async route => {
    await page.waitForTimeout(1000)
    await route.continue()
  })
  await page.getByRole('link', { name: 'Страница 2' }).click()
  await page.waitForTimeout(300)
  await page.getByRole('link', { name: 'Страница 3' }).click()
  await page.waitForURL('**?p=3')
  await expect.poll(() => page.getByTestId('categoryTitle').innerText()).toContain('страница - 3')
  // Lets handlers that are still waiting finish; otherwise they would try to continue a request
  // after the page has closed.
  await page.unrouteAll({ behavior: 'wait' })
})

test.for([
  ['/catalog/zhenskaya-odezhda', 'banners among the products', devices['Pixel 7']],
  ['/catalog/detskaya-odezhda', 'a banner above them', { width: 1280 }],
  [`${dresses}/cvet-chernyy`, 'a title that fills its line', { width: 768 }],
] as const)('nothing moves while the next listing loads: %s, with %s', async ([path, , device], { openPage }) => {
  const page = await openPage(path, device)
  // The tops are measured from the viewport, so a jump of the scroll position shows as well as a
  // change of layout. The footer stands for the height of everything above it.
  const places = () =>
    page
      .locator('[data-testid^=product-tile-], #footer')
      .evaluateAll(found => found.map(element => Math.round(element.getBoundingClientRect().top)))
  const before = await places()
  await page.route('**/load-products-for-catalog', () => {}) // never answers
  // A real click would scroll the link into view and so move the very places that are compared.
  await page.locator('main nav a[href^="/catalog/"]').first().dispatchEvent('click')
  // Waits until the page shows that it is loading; before that, equal places would prove nothing.
  await page.locator('main .reloading').waitFor()
  expect(await places()).toEqual(before)
})

test('on a phone the next products come where the listing ended, also for who stands at the footer', async ({
  openPage,
}) => {
  const page = await openPage(dresses, { width: 390 })
  const tiles = page.locator('[data-testid^=product-tile-]')
  await page.locator('#footer').scrollIntoViewIfNeeded()
  await page.evaluate(() => scrollTo(0, document.body.scrollHeight))
  await expect.poll(() => tiles.count()).toBeGreaterThan(12)
  // Looks at what is on the screen at a fixed point. Tiles count from 0 and the first twelve end
  // at 11, so 12 or 13 means that the customer stands where the listing went on, while 24 would be
  // too far.
  await expect
    .poll(() => page.evaluate(() => document.elementFromPoint(100, 400)?.closest('li')?.dataset.testid))
    .toMatch(/^product-tile-1/)
})

test('who has flung a listing to its end before its scripts came waits for no touch', async ({ openPage }) => {
  // Holds the first script until the document is parsed and scrolled to its end. This works with
  // scripts that do not block the parser; one that did would keep readyState at "loading", and the
  // wait would not end.
  const flingFirst = async (page: Page, route: Route) => {
    await page.waitForFunction(() => document.readyState !== 'loading')
    await page.evaluate(() => scrollTo(0, document.body.scrollHeight))
    await route.continue()
  }
  // With times: 1 the first script alone is held, and the rest load as usual.
  const prepare = (page: Page) => page.route(/\.js$/, route => flingFirst(page, route), { times: 1 })
  const page = await openPage(dresses, { ...devices['Pixel 7'], prepare })
  // The thirteenth tile, the first that is not among the first twelve. It has to come without any
  // touch or further scrolling.
  await page.getByTestId('product-tile-12').waitFor()
})

test('each product of the wishlist is on one of its pages', async ({ openPage }) => {
  // 14 products make two pages, 12 on the first and 2 on the second.
  const body = { categoryIds: [], size: 14 }
  const { items } = await openShop().call<ProductListReply>('/elastic/product/load-products-for-catalog', { body })
  const list = items.map(item => ({ product_id: item.configurable_children![0].id, store_id: '1', qty: 1 }))
  // An init script runs before the page's own scripts on each navigation, so the list is in
  // localStorage before the shop reads it, also after the goto below.
  const prepare = (page: Page) =>
    page.addInitScript(kept => localStorage.setItem('shop/wishlist/default-wishlist', kept), JSON.stringify(list))
  const page = await openPage('/wishlist', { width: 1440, prepare })
  const tiles = page.locator('[data-testid^=wishlist-product-tile-]')
  await expect.poll(() => tiles.count()).toBe(12)
  await page.getByRole('link', { name: 'Страница 2' }).click()
  await expect.poll(() => tiles.count()).toBe(2)
  // A page beyond the end must lead to the last one that exists, here the second.
  await page.goto('/wishlist?p=999')
  await page.waitForURL('**/wishlist?p=2')
  await expect.poll(() => tiles.count()).toBe(2)
})
