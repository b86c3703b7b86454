/*
 * Follows a customer through listings and search: the list that grows on a phone, the numbered
 * pages on a wide window, and the way back to both. A page holds 12 products, so the expected
 * counts are multiples of 12. `storefront` can spoil a single answer to the request for more
 * products, which shows how a list recovers. Two tests add up layout shifts, with a counter that
 * has to be installed before the page opens.
 */
import { devices, type Page } from 'playwright-core'
import { expect } from 'vitest'
import { test, untilAlive } from './browserTest'

const women = '/catalog/zhenskaya-odezhda'
const list = '/elastic/product/load-products-for-catalog'
const tiles = (page: Page) => page.locator('[data-testid^=product-tile-]')
/**
 * Finds the last tile anew on each call, so repeated calls keep moving down as the list grows.
 */
const toEnd = (page: Page) => tiles(page).last().scrollIntoViewIfNeeded()

test('on a phone the list grows, after a failure too, and is there again on the way back', async ({
  openPage,
  storefront,
}) => {
  const page = await openPage(women, devices['Pixel 7'])
  // Read without polling: the first 12 are there as soon as the page is open.
  expect(await tiles(page).count()).toBe(12)
  await toEnd(page)
  await expect.poll(() => tiles(page).count()).toBe(24)

  // Spoils one answer, so the button for another try gets a proper one, and 24 grows to 36.
  await storefront.addFault({ path: list, do: 'rubbish', times: 1 })
  await toEnd(page)
  const again = page.getByRole('button', { name: 'Попробовать ещё раз' })
  await again.click()
  await expect.poll(() => tiles(page).count()).toBe(36)
  const ids = await tiles(page).evaluateAll(found => found.map(tile => tile.getAttribute('data-productid')))
  // Trying again must neither repeat a page nor skip to a wrong one: 36 tiles are 36 different
  // products.
  expect(new Set(ids).size).toBe(36)

  const name = tiles(page).nth(12).getByTestId('productName')
  // Hovering scrolls the tile into view. Without it, the click would do so after the position was
  // noted, and the comparison at the end would fail.
  await name.hover()
  const place = await page.evaluate(() => scrollY)
  await name.click()
  await page.waitForURL('**/product/**')
  await page.goBack()
  await page.waitForURL(`**${women}`)
  await expect.poll(() => tiles(page).count()).toBe(36)
  expect(await page.evaluate(() => scrollY)).toBe(place)
})

/** Makes observers as late as on a busy phone, which reports several changes at once. */
const seeLate = (page: Page) =>
  page.addInitScript(() => {
    window.IntersectionObserver = class extends IntersectionObserver {
      constructor(tell: IntersectionObserverCallback, options?: IntersectionObserverInit) {
        const seen: IntersectionObserverEntry[] = []
        super((entries, observer) => {
          // The first change of a batch starts the timer, and later ones just join it. After 300
          // ms `splice` hands all of them over and leaves the batch empty, so the next change
          // starts a new timer.
          if (!seen.length) setTimeout(() => tell(seen.splice(0), observer), 300)
          seen.push(...entries)
        }, options)
      }
    }
  })

test('a list that has grown is as long again after another one, and stands where it stood', async ({
  openPage,
  storefront,
}) => {
  const page = await openPage(women, { ...devices['Pixel 7'], prepare: seeLate })
  for (const count of [24, 36]) {
    await toEnd(page)
    await expect.poll(() => tiles(page).count()).toBe(count)
    // Goes below the last tile, to the very end of the page. After the second round this brings
    // the fourth page, hence the 48 without another `toEnd`.
    await page.evaluate(() => scrollTo(0, document.body.scrollHeight))
  }
  await expect.poll(() => tiles(page).count()).toBe(48)
  // Number 30 is on the third page of the list, so its place exists just when the list is long
  // again.
  const name = tiles(page).nth(30).getByTestId('productName')
  await name.hover()
  const place = await page.evaluate(() => scrollY)

  await page.getByRole('button', { name: 'Открыть меню' }).click()
  await page.getByRole('dialog').getByRole('link', { name: 'Новинки' }).click()
  await page.waitForURL('**/novinki')
  // The other listing begins with its own first page and doesn't take over the length of this one.
  expect(await tiles(page).count()).toBe(12)
  await page.goBack()
  await page.waitForURL(`**${women}`)
  await expect.poll(() => tiles(page).count()).toBe(48)
  // Polled, because the page can't scroll that far down until enough tiles are back.
  await expect.poll(() => page.evaluate(() => scrollY)).toBe(place)

  // If so many products don't load at once, the list begins with its first page.
  await page.goForward()
  await page.waitForURL('**/novinki')
  await storefront.addFault({ path: list, do: 'rubbish', times: 1 })
  await page.goBack()
  await page.waitForURL(`**${women}`)
  // At least the first page; the list may already be growing again by the time it is counted.
  await expect.poll(() => tiles(page).count()).toBeGreaterThanOrEqual(12)
})

/** Adds up how far things move by themselves. */
async function watchShifts(page: Page) {
  // Runs in each new document before the page's own scripts, so the sum starts at 0 there.
  // `buffered` also brings the shifts from before the observer began.
  await page.addInitScript(() => {
    const seen = { shift: 0 }
    Object.assign(window, { seen })
    new PerformanceObserver(all => {
      for (const entry of all.getEntries()) seen.shift += (entry as unknown as { value: number }).value
    }).observe({ type: 'layout-shift', buffered: true })
  })
}
const shiftOf = (page: Page) => page.evaluate(() => (window as unknown as { seen: { shift: number } }).seen.shift)

test('on a phone nothing moves while a page arrives in pieces', async ({ openPage }) => {
  async function prepare(page: Page) {
    await watchShifts(page)
    // Slows the network down before the page is opened: 200,000 bytes a second is 1.6 Mbit/s. This
    // works through Chromium's own protocol.
    const connection = await page.context().newCDPSession(page)
    const speed = { latency: 150, downloadThroughput: 200_000, uploadThroughput: 90_000 }
    await connection.send('Network.emulateNetworkConditions', { offline: false, ...speed })
  }
  const page = await openPage(`${women}/platya`, { ...devices['Pixel 7'], prepare })
  // Leaves time for late pieces, which could still push something after the page has opened.
  await page.waitForTimeout(1000)
  expect(await shiftOf(page)).toBeLessThan(0.01)
})

test('"back" right after a reload leads to the other listing, whole', async ({ openPage }) => {
  const page = await openPage(`${women}/palto`, devices['Pixel 7'])
  // A locator looks for its element at each use, so the same one reads the picture of whichever
  // listing is shown.
  const picture = tiles(page).locator('img').first()
  const before = await picture.getAttribute('src')
  await page.getByTestId('categoryNeighbors').getByRole('link', { name: 'Платья' }).tap()
  await page.getByRole('heading', { name: 'Платья женские' }).waitFor()
  await page.evaluate(() => localStorage.clear()) // as for a newcomer, whose page sleeps until it is used
  await page.reload()
  await untilAlive(page)
  await page.goBack()
  await page.getByRole('heading', { name: 'Пальто женские' }).waitFor()
  // The heading alone could change while the tiles of the other listing stayed; the picture shows
  // that the products are back too.
  expect(await picture.getAttribute('src')).toBe(before)
})

test('nothing moves when a listing comes alive, and pages are links', async ({ openPage }) => {
  const page = await openPage(`${women}/platya`, { prepare: watchShifts })
  await page.mouse.move(300, 300) // wakes the tiles
  await page.waitForTimeout(1000)
  expect(await shiftOf(page)).toBeLessThan(0.01)

  const first = await tiles(page).first().getAttribute('data-productid')
  await page.getByRole('link', { name: 'Следующая страница' }).click()
  await page.waitForURL('**?p=2')
  // The address alone proves little: the products have to be others as well.
  expect(await tiles(page).first().getAttribute('data-productid')).not.toBe(first)
  const current = page.getByRole('navigation', { name: 'Страницы' }).locator('[aria-current]')
  // Exactly one link is marked as current, and it is that of the second page.
  expect(await current.evaluateAll(links => links.map(link => link.ariaLabel))).toEqual(['Страница 2'])
  expect(await page.getByTestId('categoryTitle').innerText()).toContain('страница - 2')
})

test('a search that filters and category left empty runs without them', async ({ openPage }) => {
  const page = await openPage('/catalogsearch/result/cvet-chernyy?q=пальто&price=1-2&cat=110')
  // The colour is part of the path, while price and category are in the query, so both places are
  // checked.
  await page.waitForURL(url => !/price|cat=/.test(url.search) && !url.pathname.includes('cvet'))
  await expect.poll(() => tiles(page).count()).toBeGreaterThan(0)
})
