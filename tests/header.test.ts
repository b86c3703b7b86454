/*
 * Checks the header at the widths of a phone, a tablet and a desktop: first as the server draws
 * it, then as its counters, menus and side menu come to life. Since parts of it wake at different
 * times, many steps poll until the page has reacted. Positions are measured in the browser itself,
 * through bounding boxes and layout shifts, and navigation is judged by the path of the address.
 */
import type { Page } from 'playwright-core'
import { expect } from 'vitest'
import { test } from './browserTest'

const header = (page: Page) => page.locator('#default-header')
interface Moved {
  node: Node | null
  previousRect: DOMRect
  currentRect: DOMRect
}
const pathOf = (page: Page) => new URL(page.url()).pathname

test.for([
  [390, ['/kazan/', '/wishlist', '/cart']],
  [768, ['/kazan/shops', '/kazan/catalog/muzhskaya-odezhda', '/kazan/', '/wishlist', '/cart']],
  [1440, ['/kazan/shops', '/kazan/catalog/muzhskaya-odezhda', '/kazan/', '/wishlist', '/cart']],
] as const)(
  'at %i px the header has its links and its room before any script',
  async ([width, links], { openPage }) => {
    // With scripts off, what is measured is the server's HTML and CSS alone.
    const page = await openPage('/kazan/brands', { width, javaScriptEnabled: false })
    for (const link of links) expect(await header(page).locator(`a[href="${link}"]`).isVisible(), link).toBe(true)
    const { bottom, top } = await page.evaluate(() => ({
      bottom: document.querySelector('#default-header')!.getBoundingClientRect().bottom,
      top: document.querySelector('h1')!.getBoundingClientRect().top,
    }))
    // The page's heading must start at or below the header's lower edge, so the header has its
    // room from the start and covers nothing.
    expect(top).toBeGreaterThanOrEqual(bottom)
  },
)

test.for([390, 768, 1440])(
  'at %i px counters and icons move nothing in the header',
  async (width, { openPage, storefront }) => {
    const { token } = await storefront.signIn()
    const page = await openPage('/shops', { width, token })
    // Waits until the cart's counter has loaded, so that the shifts it may cause are already
    // recorded.
    await expect.poll(() => page.getByTestId('microcartLoader').count()).toBe(0)
    const distance = await page.evaluate(
      () =>
        new Promise<number>(resolve => {
          new PerformanceObserver(list => {
            const header = document.querySelector('#default-header')!
            const moved = (list.getEntries() as (PerformanceEntry & { sources: Moved[] })[])
              .flatMap(({ sources }) => sources)
              .filter(({ node }) => header.contains(node))
            // Only sideways movement counts: a part that goes from x = 700 to x = 705 gives 5. The
            // 0 in front covers the case that nothing in the header moved, where Math.max() alone
            // would give -Infinity.
            resolve(Math.max(0, ...moved.map(({ previousRect: from, currentRect: to }) => Math.abs(to.x - from.x))))
          }).observe({ type: 'layout-shift', buffered: true })
          // Answers 0 if no shift was reported within half a second. If the observer has answered
          // before, this changes nothing, as a promise settles only once.
          setTimeout(resolve, 500, 0)
        }),
    )
    // Texts may be a little wider before the font has loaded.
    expect(distance).toBeLessThan(8)
  },
)

test('links that the header has no room for come by the wheel', async ({ openPage }) => {
  const page = await openPage('/brands', { width: 768 })
  const links = header(page).getByRole('navigation', { name: 'Покупателям' })
  // Squeezes the row to about 100 px, so that its links surely do not fit, whatever the font.
  await links.evaluate(row => {
    row.style.flex = '0 1 100px'
  })
  // Turns the wheel and returns how many pixels are still hidden on the right: with 500 px of
  // links in a row of 100 px, scrolled by 400 px, that is 0. It turns the wheel again at each
  // poll, since the first turns may come before the header is awake.
  const hidden = async () => {
    await links.hover()
    await page.mouse.wheel(0, 2000)
    return links.evaluate(row => Math.round(row.scrollWidth - row.clientWidth - row.scrollLeft))
  }
  await expect.poll(hidden).toBe(0)
})

test('what is below a category opens by mouse, by a first tap and by keyboard', async ({ openPage }) => {
  const page = await openPage('/kazan/')
  const women = page.getByTestId('header-navigation-0')
  const dresses = women.getByRole('link', { name: 'Платья' })
  // Hovers anew at each try, because a pointer that came before the header was awake may have gone
  // unnoticed. The second movement checks that the list stays open while the pointer travels on.
  await expect
    .poll(async () => {
      await women.getByRole('link').first().hover()
      await page.mouse.move(300, 75)
      return dresses.isVisible()
    })
    .toBe(true)
  await page.mouse.move(600, 700)
  await expect.poll(() => dresses.isVisible()).toBe(false)

  const button = women.getByRole('button')
  await button.focus()
  await page.keyboard.press('Enter')
  await expect.poll(() => dresses.isVisible()).toBe(true)
  await page.keyboard.press('Tab')
  // Escape is pressed with the focus inside the list. It has to close the list and give the focus
  // back to the button, or the keyboard would be left on a hidden link.
  await page.keyboard.press('Escape')
  expect(await dresses.isVisible()).toBe(false)
  expect(await button.evaluate(element => element === document.activeElement)).toBe(true)
  await page.keyboard.press('Enter')
  await dresses.press('Enter')
  await expect.poll(() => pathOf(page)).toBe('/kazan/catalog/zhenskaya-odezhda/platya')
  expect(await dresses.isVisible()).toBe(false)

  const tablet = await openPage('/', { width: 900, hasTouch: true })
  const men = tablet.getByTestId('header-navigation-1')
  const link = men.getByRole('link').first()
  // When a part is awake, its elements have a symbol under which Vue keeps their listeners.
  await expect.poll(() => link.evaluate(element => Object.getOwnPropertySymbols(element).length)).toBeGreaterThan(0)
  // On a touch screen there is no hovering, so the first tap only opens the list and the address
  // stays. The second tap on the same link follows it.
  await link.tap()
  await expect.poll(() => men.getByRole('link', { name: 'Куртки' }).isVisible()).toBe(true)
  expect(pathOf(tablet)).toBe('/')
  await link.tap()
  await expect.poll(() => pathOf(tablet)).toBe('/catalog/muzhskaya-odezhda')
})

test('the side menu leads to a category and closes; a customer reads the last message there and signs out', async ({
  openPage,
  storefront,
}) => {
  const { token } = await storefront.signIn()
  const page = await openPage('/kazan/', { width: 390, token, cookies: { homepageVariant: 'female' } })
  const menu = page.getByRole('dialog', { name: 'Меню' })
  const open = () => page.getByRole('button', { name: 'Открыть меню' }).click()
  await open()
  await menu.getByRole('button', { name: 'Женщины' }).click()
  await menu.getByRole('button', { name: 'Обувь' }).click()
  await menu.getByRole('link', { name: 'Туфли' }).click()
  await expect.poll(() => pathOf(page)).toBe('/kazan/catalog/zhenskaya-obuv/tufli')
  // Counts elements instead of asking for visibility: the closed menu must be gone from the page.
  await expect.poll(() => menu.count()).toBe(0)

  await open()
  const message = menu.getByText('Новая коллекция уже здесь')
  await message.waitFor()
  await menu.getByRole('button', { name: 'Закрыть сообщение' }).click()
  await expect.poll(() => message.count()).toBe(0)
  await page.keyboard.press('Escape')
  await expect.poll(() => menu.count()).toBe(0)

  await open()
  // The menu is built anew when it opens, so this shows that the closed message is remembered
  // outside of it.
  expect(await message.count()).toBe(0)
  await menu.getByTestId('myAccountSidebarButton').click()
  await menu.getByRole('button', { name: 'Выйти со всех устройств' }).click()
  await page.getByRole('button', { name: 'Да', exact: true }).click()
  await page.getByText('Выполнен выход со всех устройств').waitFor()
  await expect.poll(() => pathOf(page)).toBe('/')
  // Signing out must also remove the token from the device, or the next visit would start with it.
  await expect.poll(() => page.evaluate(() => localStorage.getItem('shop/user/current-token'))).toBe(null)
})

test('the question before a sign-out lies over the side menu, also where the start page was the first', async ({
  openPage,
  storefront,
}) => {
  const { token } = await storefront.signIn()
  const page = await openPage('/', { width: 390, token, cookies: { homepageVariant: 'female' } })
  await page.getByRole('button', { name: 'Открыть меню' }).click()
  const menu = page.getByRole('dialog', { name: 'Меню' })
  await menu.getByTestId('myAccountSidebarButton').click()
  await menu.getByRole('button', { name: 'Выйти со всех устройств' }).click()
  // Playwright presses only what nothing else covers, so this fails if the menu lies over the
  // question. Refusing must leave the menu open.
  await page.getByRole('button', { name: 'Нет', exact: true }).click()
  expect(await menu.isVisible()).toBe(true)
})
