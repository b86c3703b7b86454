/*
 * Walks the home page through a browser, as a guest on a first visit and as one whose
 * homepageVariant cookie already names an audience. The first two tests start without that cookie
 * and look at which tab ends up selected; the others mostly set it to reach the page's content
 * directly. Tests that switch JavaScript off look at what the server's HTML and styles give by
 * themselves. The locators above the tests search anew at each use, so the same one serves before
 * and after a reload or a tap.
 */
import type { Page } from 'playwright-core'
import { expect } from 'vitest'
import { test, untilAlive } from './browserTest'

const question = (page: Page) => page.getByRole('heading', { name: 'Укажи, для кого ты чаще всего покупаешь' })
const tab = (page: Page, name: string) => page.getByRole('tab', { name })
const heading = (page: Page, name: string) => page.getByRole('heading', { name })

test('the first visit asks for whom the shop is, and the next ones remember', async ({ openPage }) => {
  const page = await openPage('/', { width: 390 })
  await question(page).waitFor()
  // While the question is open the root element must not scroll. The style is polled because it
  // may come a moment after the heading.
  await expect.poll(() => page.evaluate(() => getComputedStyle(document.documentElement).overflow)).toBe('hidden')
  const choice = page.getByRole('button', { name: 'Мужчинам' })
  // The place is measured before the tap, since the button goes away together with the question.
  const { x, y } = (await choice.boundingBox())!
  await choice.tap()
  await question(page).waitFor({ state: 'detached' })
  // This tap goes to bare coordinates and hits whatever lies there once the question is gone. The
  // lines below then show that it neither changed the audience nor led to another page.
  await page.touchscreen.tap(x + 20, y + 20) // many customers tap twice
  await heading(page, 'Новая коллекция').waitFor()
  expect(await tab(page, 'Мужчинам').getAttribute('aria-selected')).toBe('true')
  expect(await page.evaluate(() => getComputedStyle(document.documentElement).overflow)).not.toBe('hidden')
  const cookie = (await page.context().cookies()).find(({ name }) => name === 'homepageVariant')
  // Cookies expire in seconds while Date.now() counts milliseconds, hence the division. 300 *
  // 86,400 is 300 days, so a cookie that ends with the session does not pass.
  expect([cookie?.value, cookie!.expires > Date.now() / 1000 + 300 * 86_400]).toEqual(['male', true])

  await page.reload()
  // count() looks once and does not wait, so zero would mean little if it were read before the
  // page's scripts had their turn.
  await untilAlive(page)
  expect(await question(page).count()).toBe(0)
  expect(await tab(page, 'Мужчинам').getAttribute('aria-selected')).toBe('true')
})

test('who leaves without a choice has the first audience', async ({ openPage }) => {
  const page = await openPage('/')
  await page.getByRole('link', { name: 'Магазины' }).first().click()
  await page.waitForURL('**/shops')
  await page.goBack()
  await heading(page, 'Только что приехали').waitFor()
  expect(await tab(page, 'Женщинам').getAttribute('aria-selected')).toBe('true')
})

test('the page comes whole, also without scripts, and another audience keeps its height', async ({ openPage }) => {
  const cookies = { homepageVariant: 'female' }
  const still = await openPage('/', { cookies, javaScriptEnabled: false })
  expect(await still.locator('.product-segment a').count()).toBeGreaterThan(10)
  expect(await still.locator('link[rel=canonical]').count()).toBe(1)

  const page = await openPage('/', { cookies, width: 390 })
  const last = page.locator('.product-segment').last()
  // Scrolls to the end before the route below exists, so requests caused by the scrolling are not
  // held back.
  await last.scrollIntoViewIfNeeded()
  await page.route('**/load-segments', async route => {
    await page.waitForTimeout(400)
    await route.continue()
  })
  const height = () => page.evaluate(() => document.documentElement.scrollHeight)
  // The answer is held for 400 ms and the height is read again after 100 ms, in the gap when the
  // old audience is left and the new one is not there yet.
  const before = await height()
  // A dispatched event does not scroll the tab into view, so the page stays at its end, where a
  // sudden loss of height would be felt.
  await tab(page, 'Детям').dispatchEvent('click')
  await page.waitForTimeout(100)
  // Leaves room for small differences: a page of 5000 pixels must stay higher than 4900.
  expect(await height()).toBeGreaterThan(before - 100)
  await heading(page, 'Любимое').waitFor()
})

test('a press on an arrow is the arrow’s before anything moves the slides', async ({ openPage }) => {
  const page = await openPage('/', { cookies: { homepageVariant: 'female' }, javaScriptEnabled: false })
  const takesPress = (arrow: Element) => {
    const { x, y } = arrow.getBoundingClientRect()
    // Both calls use the coordinates of the viewport. The arrow itself has to be the topmost
    // element there, so a slide lying over it gives false.
    return arrow === document.elementFromPoint(x + 20, y + 20)
  }
  expect(await page.locator('.main-slider .carousel-button-next').evaluate(takesPress)).toBe(true)
})

test('the strip counts down also while nobody touches the page', async ({ openPage }) => {
  const page = await openPage('/', { cookies: { homepageVariant: 'female' }, width: 390 })
  const strip = () => page.locator('.home-strip').textContent()
  const first = await strip()
  // Reads the text again and again without any input to the page, for up to 15 seconds, until it
  // differs from the first reading.
  await expect.poll(strip, { timeout: 15_000 }).not.toBe(first)
})

test('a long title makes its slide higher, and many slides have round dots', async ({ openPage, storefront }) => {
  const title = 'Вторая вещь со скидкой, третья в подарок. '.repeat(8)
  const banners = Array.from({ length: 15 }, (_, id) => ({ id, title, image: 'scenes/vecher.svg' }))
  const result = [{ id: 1, type: 'slider', banners }]
  // Despite its name, this fault answers with status 200 and the body given here, so the page gets
  // a single slider of 15 banners. Each title has 42 * 8 = 336 characters, enough for many lines
  // on a phone.
  await storefront.addFault({ path: '/elastic/segments/load-segments', do: 'fail', status: 200, body: { result } })
  for (const width of [390, 768]) {
    const page = await openPage('/', { cookies: { homepageVariant: 'female' }, width })
    const place = async (selector: string) => (await page.locator(selector).first().boundingBox())!
    const [slider, text] = [await place('.main-slider'), await place('.main-slider .title')]
    // The title has to lie within the slider from top to bottom; a slider of fixed height would
    // let it stick out.
    expect(text.y).toBeGreaterThanOrEqual(slider.y)
    expect(text.y + text.height).toBeLessThanOrEqual(slider.y + slider.height)
    // Shift is input that types and scrolls nothing. The bullets are awaited after it, one for
    // each banner.
    await page.keyboard.press('Shift')
    await expect.poll(() => page.locator('.carousel-bullet').count()).toBe(15)
    const dot = await place('.carousel-bullet')
    // Dots squeezed to fit their row would become narrower than they are high.
    expect(dot.width).toBe(dot.height)
  }
})
