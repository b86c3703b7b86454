/*
 * Goes through pages with the keyboard and checks where the focus lands and whether it can be
 * seen. One group of tests reads the focused element after arrows, Tab, Enter and Escape; the
 * other compares its box with the bars and notices that stay on the screen. Most pages open with
 * the shared cookies, while the tests of the cookie notice leave them out so that it appears.
 */
import { devices, type Page } from 'playwright-core'
import { expect } from 'vitest'
import { test } from './browserTest'
import { findSize } from './fillCart'
import { keepCart, makeCart } from './openCart'
import { tokenOfFirst } from './signInFirst'

/**
 * Keeps two things from getting in the way of the focus: the notice about cookies and the home
 * page's question about the audience.
 */
const cookies = { 'cookie-policy-viewed': 'true', homepageVariant: 'female' }
/** Enough products for a cart that scrolls. */
const things = ['platya', 'palto', 'kurtki', 'zhakety', 'bryuki'].map(kind => findSize(`zhenskaya-odezhda/${kind}`))
/**
 * Gives null when the focused element has no test id, as when the focus has fallen back to the
 * body.
 */
const focused = (page: Page) => page.evaluate(() => document.activeElement!.getAttribute('data-testid'))

test('the arrows reach each audience of the home page', async ({ openPage }) => {
  const page = await openPage('/', { cookies })
  await page.getByRole('tab', { name: 'Женщинам' }).focus()
  for (const name of ['Мужчинам', 'Детям']) {
    await page.keyboard.press('ArrowRight')
    await page.getByRole('tab', { name, selected: true }).waitFor()
    // The focus is read after the new audience's content has come, because drawing that content
    // could take the focus away from the tab.
    await page.waitForLoadState('networkidle')
    expect(await page.evaluate(() => document.activeElement!.textContent!.trim())).toBe(name)
  }
})

test('on a phone the cart’s button comes right after the sizes', async ({ openPage }) => {
  const page = await openPage('/product/sample-plain', { cookies, ...devices['Pixel 7'] })
  // Starts at the last of the sizes, so the count of Tab presses does not depend on how many sizes
  // the product has.
  await page.getByTestId('productSizes').locator('[aria-pressed]').last().focus()
  await page.keyboard.press('Tab') // goes to the link to the size table
  await page.keyboard.press('Tab')
  expect(await focused(page)).toBe('addToCart')
})

test('who closes a list by Escape, or chooses in it, goes on at its button', async ({ openPage, shop }) => {
  const page = await openPage('/catalog/zhenskaya-odezhda/platya', { cookies, token: await tokenOfFirst(shop.url) })
  const sorting = page.getByTestId('buttonSortCatalog')
  for (const key of ['Escape', 'Enter']) {
    // press() focuses the button first, so each round opens the list from the keyboard, whichever
    // way the last round closed it.
    await sorting.press('Enter')
    await page.getByTestId('sortItem-new:asc').focus()
    await page.keyboard.press(key)
    await expect.poll(() => focused(page)).toBe('buttonSortCatalog')
  }
  // The first click must open the list and the second close it. If the loop above had left it
  // open, the first would read "false".
  for (const isOpen of ['true', 'false']) {
    await sorting.click()
    expect(await sorting.getAttribute('aria-expanded')).toBe(isOpen)
  }
  await page.getByTestId('accountButton').first().focus()
  // Nothing is clicked here: the focus on the account button has to be enough to bring up the list
  // with this item.
  await page.getByTestId('myOrders-accountButton').focus()
  await page.keyboard.press('Escape')
  expect(await focused(page)).toBe('accountButton')
  expect(await page.getByTestId('myOrders-accountButton').count()).toBe(0)
})

test('Escape closes the notice about cookies, unless it is meant for something else', async ({ openPage }) => {
  const page = await openPage('/brands')
  const notice = page.getByRole('region', { name: 'Использование файлов Cookie' })
  await notice.waitFor()
  await page.getByTestId('accountButton').first().focus()
  await page.keyboard.press('Escape')
  // The focus is on the account button, outside the notice, so this Escape is not for the notice.
  // Below, the focus is on its own close button and the same key must close it.
  expect(await notice.count()).toBe(1)
  await page.getByTestId('closeCookieButton').focus()
  await page.keyboard.press('Escape')
  expect(await notice.count()).toBe(0)
})

test('the notice about cookies covers nothing that has the focus, nor the page’s end', async ({ openPage }) => {
  const page = await openPage('/brands')
  const notice = page.getByRole('region', { name: 'Использование файлов Cookie' })
  await notice.waitFor()
  const last = page.locator('footer a').last()
  await last.focus()
  // The lower edge of the footer's last link. If it ends at 720, the notice has to begin at 720 or
  // further down; the poll gives the page time to make room.
  const bottom = async () => (await last.boundingBox())!.y + (await last.boundingBox())!.height
  await expect.poll(async () => (await notice.boundingBox())!.y - (await bottom())).toBeGreaterThanOrEqual(0)
})

test('nothing that stays below the cart’s header covers what has the focus', async ({ openPage, shop }) => {
  const page = await openPage('/cart', {
    cookies,
    prepare: async page => keepCart(page, await makeCart(shop.url, things)),
  })
  // The walk begins at this button and goes backwards, so elements come into view from above,
  // where the bars could cover them.
  await page.getByTestId('clearCart').focus()
  const isCovered = () =>
    page.evaluate(() => {
      const { top } = document.activeElement!.getBoundingClientRect()
      const bars = [...document.querySelectorAll('.cart-strip, .monocart-errors')]
      // Takes the lowest edge of the bars and allows one pixel for rounding. With bars down to
      // 120, a top of 119 counts as visible and 118 as covered. Without bars the maximum is
      // -Infinity, and nothing is covered.
      return Math.max(...bars.map(bar => bar.getBoundingClientRect().bottom)) > top + 1
    })
  // Ends as soon as Shift+Tab has taken the focus out of the list of products.
  while (await page.evaluate(() => !!document.activeElement!.closest('[data-testid="multi-products"]'))) {
    expect(await isCovered()).toBe(false)
    await page.keyboard.press('Shift+Tab')
  }
})

test('the home page’s strip covers nothing that has the focus', async ({ openPage }) => {
  const page = await openPage('/', { cookies })
  const link = page.locator('.product-segment a').first()
  const { y, height } = (await page.locator('.home-strip').boundingBox())!
  // Puts the link under the strip on purpose, its top 5 pixels below the strip's top. With the
  // link at 900 and the strip at 60 the page scrolls by 835, and the link stands at 65. The focus
  // then has to bring it out.
  await link.evaluate((link, y) => scrollBy(0, link.getBoundingClientRect().y - y), y + 5)
  await link.focus()
  expect((await link.boundingBox())!.y).toBeGreaterThan(y + height - 1)
})
