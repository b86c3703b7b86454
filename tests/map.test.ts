/*
 * Drives the shop in a real browser and checks its map: pins, balloons, the list of what is in
 * view, and how the page around the map behaves. Some tests open a workbench page through its own
 * base URL, the others open pages such as /shops. A typical test acts on a pin or a button and
 * then polls, because the map moves and the list follows it with a delay. Pins and buttons are
 * found by their accessible names, so the tests depend on the names in the sample data.
 */
import type { Locator, Page } from 'playwright-core'
import { expect, inject } from 'vitest'
import { test } from './browserTest'
import { builtFile } from './builtFile'
import { swipe } from './swipe'

const workbench = '/workbench?show=PointsMap'
/**
 * With a string, `exact` asks for the whole name, which keeps apart pins where one name contains
 * the other. It has no effect on a pattern, so /Северный причал/ still matches a part of the name.
 */
const pin = (page: Page, name: string | RegExp) =>
  page.getByTestId('yandexMap').getByRole('button', { name, exact: true })
const inView = (page: Page) => page.getByTestId('inView').getByRole('button')
/**
 * Gives null when the focused element has no aria-label of its own, even if it has visible text.
 */
const focused = (page: Page) => page.evaluate(() => document.activeElement!.getAttribute('aria-label'))

test('a shop is chosen on the map by keyboard', async ({ openPage }) => {
  const page = await openPage(workbench, { baseURL: inject('workbenchUrl') })
  await pin(page, /Северный причал/).focus()
  await page.keyboard.press('Enter')
  const balloon = page.getByRole('dialog', { name: 'ТРЦ «Северный причал»' })
  await balloon.waitFor()
  await expect.poll(() => focused(page)).toBe('ТРЦ «Северный причал»')
  // `and` keeps the buttons that match both locators. Comparing the whole array also proves that
  // exactly one entry is pressed.
  expect(await inView(page).and(page.locator('[aria-pressed=true]')).allTextContents()).toEqual([
    expect.stringContaining('Северный причал'),
  ])
  // The focus is in the balloon now, so Tab goes on from there and Enter presses what it reaches.
  // The output is read once, without polling, so it has to change along with the press.
  await page.keyboard.press('Tab')
  await page.keyboard.press('Enter')
  expect(await page.locator('output').last().textContent()).toBe('ТРЦ «Северный причал»')

  await page.keyboard.press('Escape')
  await balloon.waitFor({ state: 'detached' })
  // The balloon is detached by now, so this label can't come from it any more: the focus is
  // outside it again.
  expect(await focused(page)).toBe('ТРЦ «Северный причал»')
  expect(await page.locator('[data-testid=inView] [aria-pressed=true]').count()).toBe(0)
})

test('shops at one place are told apart, and their names stay text', async ({ openPage }) => {
  const page = await openPage(workbench, { baseURL: inject('workbenchUrl'), width: 390 })
  // The first name contains the second one, so both the pin and the dialog have to be matched
  // exactly. Otherwise the shorter name would fit the atelier, too.
  for (const name of ['Ателье в ТЦ «Семёновский пассаж»', 'ТЦ «Семёновский пассаж»']) {
    await pin(page, name).tap()
    await page.getByRole('dialog', { name, exact: true }).waitFor()
  }
  await pin(page, 'Показать 2 точки рядом').tap()
  await expect.poll(() => inView(page).count()).toBe(2)
  // If the name were drawn as HTML, the tags would vanish from the visible text, and the search
  // for the literal name below would find nothing.
  const name = 'ТЦ "Пятницкий" <b>у метро</b>'
  await pin(page, name).tap()
  await page.getByRole('dialog', { name }).getByText(name).waitFor()
})

test('a list beside the map opens its shops, and other points bring the map to them', async ({ openPage }) => {
  const page = await openPage(workbench, { baseURL: inject('workbenchUrl') })
  await inView(page).filter({ hasText: 'Белая дача' }).click()
  await page.getByRole('dialog', { name: /Белая дача/ }).waitFor()
  // Opening a shop from the list has to bring the map so close that this shop alone is left in
  // view.
  await expect.poll(() => inView(page).count()).toBe(1)
  await page.getByRole('button', { name: 'Пункты выдачи' }).click()
  await expect.poll(() => inView(page).count()).toBe(240)
  expect(await page.getByRole('dialog').count()).toBe(0)
  // Quick presses are added up, and the map still reacts afterwards.
  await page.getByRole('button', { name: 'Приблизить' }).evaluate(async (button: HTMLElement) => {
    // The loop runs inside the page, so the presses come about 60 ms apart and no round trip to
    // the test stretches the gaps. If presses got lost, too many of the 240 points could stay in
    // view.
    for (let press = 0; press < 4; press++) {
      button.click()
      await new Promise(resolve => setTimeout(resolve, 60))
    }
  })
  await expect.poll(() => inView(page).count()).toBeLessThan(100)
  // The last zoom and the change to the shops happen without a pause between them, so the change
  // meets a zoom that has just been asked for.
  await page.getByRole('button', { name: /^Магазины/ }).evaluate(async (shops: HTMLElement) => {
    const zoomIn = document.querySelector<HTMLElement>('[aria-label="Приблизить"]')!
    zoomIn.click()
    await new Promise(resolve => setTimeout(resolve, 60))
    zoomIn.click()
    shops.click()
  })
  await page.waitForTimeout(800) // if a zoom were still waiting, it would move the map again
  // The wait has to come first. A poll ends at the first match, so it could see 6 shops and pass
  // before a late zoom moved the map.
  await expect.poll(() => inView(page).count()).toBe(6)
})

test('a map that does not load says so, and tries again', async ({ openPage }) => {
  const page = await openPage('/shops', {
    expected: /Failed to load resource/,
    // The first three requests for this built file are aborted, then the route expires. The
    // attempt after the button's press can therefore reach the server.
    prepare: page => page.route(builtFile('src/ui/map/createDrawnGround.ts'), route => route.abort(), { times: 3 }),
  })
  await page.getByText('Карта не загрузилась').waitFor()
  await page.getByRole('button', { name: 'Попробовать ещё раз' }).click()
  await page.getByTestId('yandexMap').getByRole('button').first().waitFor()
})

test.for([1440, 390])(
  'a shop that is chosen on the map is seen in the list beside it, at %i px',
  async (width, { openPage }) => {
    const page = await openPage('/shops', { width })
    await pin(page, 'ТРЦ «Белая дача»').click()
    const panel = page.getByRole('region', { name: /Выбор магазина/ })
    const card = panel.getByTestId('shop-card-mini').filter({ hasText: 'Белая дача' })
    // `boundingBox` gives null for a part that isn't visible, and then the read of `y` throws.
    const topOf = async (part: Locator) => (await part.boundingBox())!.y
    const bottomOf = async (part: Locator) => (await topOf(part)) + (await part.boundingBox())!.height
    // More than 40 px of the card must lie above the lower edge of the panel. With the edge at 800
    // and the card's top at 740 the difference is 60, which is enough; at 770 it is 30, and the
    // poll goes on.
    await expect.poll(async () => (await bottomOf(panel)) - (await topOf(card))).toBeGreaterThan(40)
    // A card that lies under the button's lower edge is not covered by it. One read is enough
    // here, since the poll above has waited for the list to scroll.
    expect(await topOf(card)).toBeGreaterThan(await bottomOf(panel.getByRole('button', { name: 'Услуги ателье' })))
  },
)

test('the map can go right after a turn of the wheel', async ({ openPage }) => {
  const page = await openPage('/dostavka-tovarov')
  await page.getByText('Самовывоз из магазина').click()
  await page.locator('.leaflet-container').waitFor()
  // Both events are sent in one call inside the page, so the map has no time to answer the wheel
  // before the choice removes it.
  await page.getByText('Курьерская доставка').evaluate(async (choice: HTMLElement) => {
    const map = document.querySelector('.leaflet-container')!
    map.dispatchEvent(new WheelEvent('wheel', { deltaY: -200, bubbles: true, cancelable: true }))
    choice.click()
    await new Promise(resolve => setTimeout(resolve, 100)) // the map would answer after 40 ms
  })
  expect(await page.locator('.leaflet-container').count()).toBe(0)
})

test('who has looked at a shop of another city finds those of theirs on the map', async ({ openPage }) => {
  const page = await openPage('/shops')
  await page.getByText('Списком').click()
  await page
    .getByRole('link', { name: /Казань$/ })
    .first()
    .click()
  await page.waitForURL('**/shops/*')
  await page.goBack()
  await page.getByText('На карте').click()
  await page.getByText('Найдено 5 магазинов').waitFor()
})

test('on a phone a pin shows its shop, also after the customer has been to the page of one', async ({ openPage }) => {
  const page = await openPage('/shops', { width: 390, cookies: { 'cookie-policy-viewed': 'true' } })
  await pin(page, 'ТРЦ «Северный причал»').tap()
  await page.getByRole('button', { name: 'Подробнее', exact: true }).tap()
  await page.waitForURL('**/shops/VL102')
  await page.goBack()
  await pin(page, 'ТРЦ «Белая дача»').tap()
  const card = page.getByRole('region', { name: 'ТРЦ «Белая дача»' })
  await card.waitFor()
  // The pin has to be in view, too.
  const bottomOf = async () => {
    const { y, height } = (await pin(page, 'ТРЦ «Белая дача»').boundingBox())!
    return y + height
  }
  await expect.poll(async () => (await card.boundingBox())!.y - (await bottomOf())).toBeGreaterThan(0)
})

test('on a phone a finger on the map scrolls the page, and on the floor plan, too', async ({ openPage }) => {
  const page = await openPage('/shops/VL101', { width: 390, cookies: { 'cookie-policy-viewed': 'true' } })
  await pin(page, 'ТЦ «Охотный дворик»').waitFor()
  for (const part of [page.getByTestId('yandexMap'), page.getByRole('img', { name: 'План магазина' })]) {
    await part.evaluate(element => element.scrollIntoView({ block: 'center' }))
    // Read after the part has been centred, so that the swipe's own scrolling is measured. From
    // 600, for example, the page has to get past 700.
    const before = await page.evaluate(() => scrollY)
    await swipe(page, [100, 500], [0, -200])
    await expect.poll(() => page.evaluate(() => scrollY)).toBeGreaterThan(before + 100)
  }
})
