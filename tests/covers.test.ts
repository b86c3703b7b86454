import type { Page } from 'playwright-core'
import { expect } from 'vitest'
import { test } from './browserTest'

const listing = '/catalog/zhenskaya-odezhda/platya'
const pathOf = (page: Page) => new URL(page.url()).pathname
const isHeld = (page: Page) => page.evaluate(() => document.documentElement.classList.contains('no-scroll'))

const onPhones = ['Открыть меню', 'Открыть панель поиска', 'Сортировка', 'Фильтры']
const onDesktops = ['Открыть панель поиска', 'Все фильтры', 'Москва']

test.for([
  [390, onPhones],
  [1440, onDesktops],
] as const)(
  'at %i px "back" closes what lies over the page, and only the next one leaves it',
  async ([width, names], { openPage }) => {
    const page = await openPage('/catalog', { width })
    await page.locator(`a[href$="${listing}"]`).first().click()
    await page.waitForURL(`**${listing}`)
    await page.evaluate(() => scrollTo(0, 200))
    for (const name of names) {
      await page.getByRole('button', { name }).first().click()
      await expect.poll(() => isHeld(page), { message: name }).toBe(true)
      await page.goBack()
      await expect.poll(() => isHeld(page), { message: name }).toBe(false)
      expect([pathOf(page), await page.evaluate(() => scrollY)], name).toEqual([listing, 200])
    }

    await page
      .getByRole('button', { name: names.at(-1) })
      .first()
      .click()
    await page.goBack()
    await expect.poll(() => isHeld(page)).toBe(false)
    await page.goBack()
    await expect.poll(() => pathOf(page)).toBe('/catalog')
  },
)

test('on the first page of a visit a phone’s "back" is heard, too', async ({ openPage }) => {
  const page = await openPage(listing, { width: 390 })
  await page.getByRole('button', { name: 'Фильтры' }).tap()
  const filters = page.getByRole('dialog', { name: 'Фильтры' })
  await filters.waitFor()
  // Without the page's own listeners, Escape is to the browser what "back" is on a phone.
  await page.evaluate(() => addEventListener('keydown', event => event.stopImmediatePropagation(), true))
  await page.keyboard.press('Escape')
  await filters.waitFor({ state: 'detached' })
  expect(await isHeld(page)).toBe(false)
})
