/*
 * Checks how menus, panels and dialogs that cover the page work together with the browser's
 * history. While one is open, the root element has the class no-scroll, and the tests poll for it
 * to learn whether a cover has opened or closed. After a cover closes, the address and the scroll
 * position have to be what they were before.
 */
import { devices, type Page, type Route } from 'playwright-core'
import { expect } from 'vitest'
import { test } from './browserTest'
import { builtFile } from './builtFile'

const listing = '/catalog/zhenskaya-odezhda/platya'
const pathOf = (page: Page) => new URL(page.url()).pathname
const openCover = (page: Page, name: string) => page.getByRole('button', { name }).first().click()
/**
 * Polls, because the class changes some time after the press or the step in history. The message
 * names the cover that failed when several are tried in a row.
 */
const untilHeld = (page: Page, isHeld: boolean, message = '') =>
  expect
    .poll(() => page.evaluate(() => document.documentElement.classList.contains('no-scroll')), { message })
    .toBe(isHeld)

test.for([
  [
    'on a phone',
    devices['Pixel 7'],
    '/catalog/novinki',
    ['Открыть меню', 'Открыть панель поиска', 'Фильтры', 'Сортировка'],
  ],
  ['at 1440 px', { width: 1440 }, listing, ['Открыть панель поиска', 'Все фильтры', 'Москва']],
] as const)(
  '%s "back" closes what lies over the page, and only the next one leaves it',
  async ([, device, path, names], { openPage }) => {
    const page = await openPage('/catalog', device)
    await page.locator(`a[href$="${path}"]:visible`).first().click()
    await page.waitForURL(`**${path}`)
    // A position other than the top, so that a cover that loses it is noticed: at 0 the comparison
    // below would prove nothing.
    await page.evaluate(() => scrollTo(0, 200))
    for (const name of names) {
      await openCover(page, name)
      await untilHeld(page, true, name)
      await page.goBack()
      await untilHeld(page, false, name)
      // One comparison for both values, so a failure shows whether the page was left, scrolled, or
      // both.
      expect([pathOf(page), await page.evaluate(() => scrollY)], name).toEqual([path, 200])
    }
    await page.goBack()
    // The address changes before the page does, so this waits for the page.
    await page.getByRole('heading', { name: 'Каталог', exact: true }).waitFor()
    expect(pathOf(page)).toBe('/catalog')

    // Any other navigation closes the panel, too.
    await openCover(page, 'Открыть панель поиска')
    await untilHeld(page, true)
    // The step back has left an entry ahead in the history, so this navigates without pressing
    // anything under the open panel.
    await page.goForward()
    await expect.poll(() => pathOf(page)).toBe(path)
    await untilHeld(page, false)
  },
)

test.for([
  ['Наличие в магазинах', 'src/product/availability/CheckAvailabilityModal.vue'],
  ['Забронировать в магазине', 'src/product/reservation/DeliveryOptionsModal.vue'],
] as const)('only "back" gives up "%s" while it is still loading', async ([name, file], { openPage }) => {
  const page = await openPage(listing, { width: 390, savesData: true })
  await page.locator('.listing-tile a').first().click()
  await page.waitForURL('**/product/*')
  // The handler is the promise's own resolve, so the request for the dialog's code is neither
  // answered nor passed on until request.continue() below.
  const asked = new Promise<Route>(resolve => page.route(`**${builtFile(file)}`, resolve))
  await openCover(page, name)
  const request = await asked
  await page.getByRole('progressbar').waitFor()
  await page.locator('.overlay').click() // an impatient second press, while the dialog is loading
  await untilHeld(page, true)
  await page.goBack()
  await untilHeld(page, false)
  await request.continue()
  // Gives the late code time to arrive. A dialog that ignored the step back would open now and be
  // counted below.
  await page.waitForTimeout(500)
  // For "/product/some-dress" the split gives "", "product" and "some-dress", so index 1 tells
  // that the page is still a product's.
  expect([pathOf(page).split('/')[1], await page.locator('dialog[open]').count()]).toEqual(['product', 0])
})

test('on the first page of a visit a phone’s "back" is heard, too', async ({ openPage }) => {
  const page = await openPage(listing, { width: 390 })
  await openCover(page, 'Фильтры')
  await page.getByRole('dialog', { name: 'Фильтры' }).waitFor()
  // The page must not hear the key, so that the browser handles it, as it handles "back" on a phone.
  await page.evaluate(() => addEventListener('keydown', event => event.stopImmediatePropagation(), true))
  await page.keyboard.press('Escape')
  await untilHeld(page, false)
})

test('what closes leaves the page where it was, also for who wants no motion', async ({ openPage }) => {
  const page = await openPage(listing, { reducedMotion: 'reduce' })
  await page.evaluate(() => scrollTo(0, 1500))
  await openCover(page, 'Открыть панель поиска')
  await untilHeld(page, true)
  await page.keyboard.press('Escape')
  await untilHeld(page, false)
  expect(await page.evaluate(() => scrollY)).toBe(1500)
})
