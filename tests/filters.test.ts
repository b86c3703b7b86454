/*
 * Checks the filters of a listing by touch, by keyboard and in what happens to the focus. A filter
 * counts as applied when the address has changed, such as to "/cvet-chernyy" or "?price=", so the
 * tests wait for that before they compare numbers or focus. Numbers and prices are read from the
 * page and not written down here, so the tests do not depend on how many products the sample has.
 */
import { devices } from 'playwright-core'
import { expect } from 'vitest'
import { test } from './browserTest'
import { checkAccess } from './checkAccess'

const dresses = '/catalog/zhenskaya-odezhda/platya'
const count = '[data-testid=productCountCategory]'

test('on a phone the numbers follow each tap', async ({ openPage }) => {
  const page = await openPage(dresses, { ...devices['Pixel 7'] })
  await page.getByTestId('filtersButton').tap()
  const filters = page.getByRole('dialog', { name: 'Фильтры' })
  await filters.getByRole('button', { name: 'Цвет' }).tap()
  await filters.getByRole('textbox').fill('чёр')
  await filters.getByRole('checkbox', { name: 'Чёрный' }).tap()
  const show = filters.getByRole('button', { name: /Показать \(\d+\)/ })
  await show.waitFor()
  // Keeps only the digits: "Показать (12)" gives "12". The same number must then stand in the
  // status and, after the filter is applied, above the listing.
  const number = (await show.innerText()).replace(/\D/g, '')
  expect(await filters.getByRole('status').innerText()).toContain(number)
  await checkAccess(page, 'html')

  await filters.getByRole('button', { name: 'Цена' }).tap()
  const fields = await filters.getByRole('spinbutton').all()
  const letters = fields.map(field => field.evaluate(element => getComputedStyle(element).fontSize))
  // The order of the fields does not matter here, but their count does: exactly two are expected,
  // for the lowest and the highest price.
  expect(await Promise.all(letters), 'an iPhone magnifies the page for smaller ones').toEqual(['16px', '16px'])

  await show.tap()
  await page.waitForURL('**/cvet-chernyy')
  await expect.poll(() => page.locator(count).innerText()).toContain(number)
})

test('with the keyboard a price is typed and moved, and applied', async ({ openPage }) => {
  // Without this, the notice about cookies would appear in the middle of the test.
  const page = await openPage(dresses, { cookies: { 'cookie-policy-viewed': 'true' } })
  const price = page.getByRole('button', { name: 'Цена' })
  await price.focus()
  // The first press also wakes the page.
  await page.keyboard.press('Enter')
  // The fields have to be there before Tab, or the focus would pass them by and the typing would
  // go elsewhere.
  await page.getByTestId('maximum-price-input').waitFor()
  await page.keyboard.press('Tab')
  await page.keyboard.type('9000')
  await page.keyboard.press('Enter')
  await page.keyboard.press('Tab')
  // Read before the arrow key changes it. If it is 15000, one ArrowLeft makes it 14999, and the
  // address must end in "price=9000-14999".
  const highest = Number(await page.getByTestId('maximum-price-input').locator('input').inputValue())
  await page.keyboard.press('Tab')
  await page.keyboard.press('Tab')
  await page.keyboard.press('ArrowLeft')
  await checkAccess(page, 'html')
  await page.keyboard.press('Tab')
  await page.keyboard.press('Enter')
  await page.waitForURL(`**?price=9000-${highest - 1}`)
  // Applying closes the list of prices, and the focus must be back on its button instead of lost
  // on the body.
  expect(await page.evaluate(() => document.activeElement?.textContent)).toContain('Цена')
})

test('the focus survives the buttons that go: the one below the header, and that of a filter', async ({ openPage }) => {
  const page = await openPage(`${dresses}/cvet-chernyy`, { width: 1440 })
  const focused = () => page.evaluate(() => document.activeElement?.textContent?.trim())
  // The press removes this very button, so the browser alone would leave the focus nowhere.
  await page.getByRole('button', { name: 'Убрать фильтр «Чёрный»' }).focus()
  await page.keyboard.press('Enter')
  await page.waitForURL('**/platya')
  expect(await focused()).toContain('Все фильтры')

  await page.goto(dresses)
  // Scrolls down to where the other button, named just "Фильтры", can be used.
  await page.getByTestId('product-tile-8').scrollIntoViewIfNeeded()
  await page.getByRole('button', { name: 'Фильтры', exact: true }).focus()
  await page.keyboard.press('Enter')
  await page.getByRole('dialog', { name: 'Фильтры' }).waitFor()
  await page.waitForTimeout(400) // the page reads its scroll position only after it has stopped
  await page.keyboard.press('Escape')
  await expect.poll(focused).toBe('Фильтры')
  // Back at the top, that button goes while it has the focus, which must move on to "Все фильтры".
  await page.evaluate(() => scrollTo(0, 0))
  await expect.poll(focused).toContain('Все фильтры')
})
