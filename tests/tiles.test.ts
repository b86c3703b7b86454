/*
 * Checks rows and listings of product tiles in a browser: their layout at several widths, and
 * swiping, keyboard use, scroll position, pictures and videos. Tiles start asleep and get their
 * further pictures only after a first action, so tests that need those either call `wake` or begin
 * with a swipe. Where a test replaces answers of the network, its routes must be set before the
 * page asks, mostly through `prepare`.
 */
import type { Page } from 'playwright-core'
import { expect } from 'vitest'
import { test } from './browserTest'
import { checkAccess } from './checkAccess'
import { findShifts } from './findShifts'
import { swipe } from './swipe'

const listing = '/catalog/zhenskaya-odezhda/platya'
const tiles = (page: Page) => page.locator('.listing-tile')
/** Wakes the tiles, as the customer's first action does. Then each has its next picture, too. */
async function wake(page: Page) {
  await page.evaluate(() => dispatchEvent(new Event('scroll')))
  // The second picture is the sign that the tile is awake. It waits outside the visible slide, so
  // being attached has to be enough.
  await tiles(page).first().locator('.slide img').nth(1).waitFor({ state: 'attached' })
}
const home = { cookies: { homepageVariant: 'female' } }
/**
 * Whole pixels, so that fractions in the layout don't make equal places differ.
 */
const left = async (page: Page, selector: string) => Math.round((await page.locator(selector).first().boundingBox())!.x)

test.for([390, 768, 1440])(
  'at %i px rows of tiles stand still, fit and are open to everybody',
  async (width, { openPage }) => {
    const page = await openPage('/', { ...home, width })
    await page.waitForLoadState('networkidle')
    expect(await findShifts(page)).toEqual([])
    // Content that is too wide would make the document wider than the window, for example 400
    // instead of 390.
    expect(await page.evaluate(() => document.documentElement.scrollWidth)).toBe(width)

    await checkAccess(page, 'html')
  },
)

test('tiles stand where they stay while the rest of their row is still arriving', async ({ openPage }) => {
  const page = await openPage('/', { ...home, width: 768 })
  const lefts = async () => [
    await left(page, '.product-segment article'),
    await left(page, '.categories .carousel-row > *'),
  ]
  const before = await lefts()
  // `* ~ *` matches every child but the first. The first tile then stands alone, as when the
  // others haven't arrived, and its place must not depend on them.
  await page.evaluate(() => {
    for (const tile of document.querySelectorAll(':is(.product-segment, .categories) .carousel-row > * ~ *'))
      tile.remove()
  })
  expect(await lefts()).toEqual(before)
})

test('a swipe over the pictures shows the next one, a tap opens the product', async ({ openPage }) => {
  // Without this, the notice about cookies would cover the pictures.
  const page = await openPage(listing, { width: 390, cookies: { 'cookie-policy-viewed': 'true' } })
  const { x, y } = (await tiles(page).first().boundingBox())!
  // The index of the bar that has a class, which marks the picture shown; -1 if none has.
  const active = () =>
    tiles(page)
      .first()
      .locator('.bars i')
      .evaluateAll(bars => bars.findIndex(bar => bar.className))
  // The first swipe also wakes the tiles.
  for (const shown of [1, 2, 0]) {
    // The finger goes from 150 to 30 px within the tile, to the left. The third swipe leads from
    // the last picture round to the first.
    await swipe(page, [x + 150, y + 150], [-120, 0])
    await expect.poll(active).toBe(shown)
  }

  const link = await tiles(page).first().locator('a.name').getAttribute('href')
  await tiles(page).first().locator('img').first().tap()
  await page.waitForURL(`**${link}`)
})

test('the way back from a product ends at its tile', async ({ openPage }) => {
  const page = await openPage('/', { ...home, width: 390 })
  const scrolled = () => page.evaluate(() => Math.round(scrollY))
  const lastRow = page.locator('.product-segment').last()
  await lastRow.scrollIntoViewIfNeeded()
  const before = await scrolled()
  // At 0 the test would prove nothing, since a page that forgets its position also opens at the
  // top.
  expect(before).toBeGreaterThan(0)
  // A real click could first scroll the link into view and so change the position that is compared
  // below.
  await lastRow.getByRole('link').first().dispatchEvent('click')
  await page.waitForURL('**/product/**')
  await page.goBack()
  await expect.poll(scrolled).toBe(before)
})

test('the keyboard meets each tile once, and the arrows', async ({ openPage }) => {
  const page = await openPage('/', home)
  const row = page.locator('.product-segment').first()
  const names = await row.getByRole('link').allTextContents()
  await row.getByRole('link').first().focus()
  // The first link has its focus from the script, so Tab is pressed once less than there are
  // links. An additional stop within a tile would shift all names after it.
  const met = names.slice(0, 1)
  for (const _ of names.slice(1)) {
    await page.keyboard.press('Tab')
    met.push(await page.evaluate(() => document.activeElement!.textContent!))
  }
  expect(met).toEqual(names)
  await row.locator('.carousel-row[style*=translate]').first().waitFor() // only an awake row lets the keyboard go back
  // Following the focus has moved the row along, so its first tile is far out to the left.
  await expect.poll(() => left(page, '.product-tile-mini')).toBeLessThan(-1000)
  // Two Tabs lead over both arrows to the second, and Shift+Tab returns to the first. Enter there
  // moves the row back, so the first tile's left edge grows.
  for (const _ of ['previous', 'next']) await page.keyboard.press('Tab')
  await page.keyboard.press('Shift+Tab')
  const before = await left(page, '.product-tile-mini')
  await page.keyboard.press('Enter')
  await expect.poll(() => left(page, '.product-tile-mini')).toBeGreaterThan(before)
})

test('what ends at a time shows by the clock of the server', async ({ openPage }) => {
  // By this clock, an offer of today is long over. A page that trusted the browser's time would
  // hide its end date.
  const prepare = (page: Page) => page.clock.setSystemTime('2099-01-01')
  const page = await openPage(listing, { prepare })
  await page.waitForLoadState('networkidle')
  expect(await page.getByText(/^до \d\d\.\d\d$/).count()).toBeGreaterThan(0)
})

test('a picture that is missing keeps nobody from the next one', async ({ openPage }) => {
  // The request succeeds, but its body can't be decoded as a picture.
  const prepare = (page: Page) => page.route('**/*-front.svg', route => route.fulfill({ body: 'no picture' }))
  const page = await openPage(listing, { prepare })
  await wake(page)
  const pictures = tiles(page).first().locator('.slide img')
  await expect.poll(() => pictures.count()).toBe(2)
  // An inline picture has taken the place of the broken one.
  expect(await pictures.first().getAttribute('src')).toMatch(/^data:/)
})

test('a video plays when its turn comes', async ({ openPage }) => {
  // The listing is reached from another page, within the app, so that the browser itself asks for
  // the products. A route can't change what a server asks for while it renders.
  const page = await openPage('/cart', { width: 390 })
  await page.route('**/load-products-for-catalog', async route => {
    const answer = await (await route.fetch()).json()
    const video = { video: 'video/{{size}}/dress-slip-satin-plain-olive.webm', videofile_actions: 'ready' }
    // The first product has the video as its cover. The second keeps one picture, so its video
    // comes after a single swipe.
    const [first, second] = answer.result.items
    Object.assign(first, video, { is_video_cover: true })
    Object.assign(second, video, { media_gallery: second.media_gallery.slice(0, 1), is_video_cover: false })
    await route.fulfill({ json: answer })
  })
  await page.evaluate(path => {
    const { __vue_app__: app } = document.querySelector('#app') as Element & { __vue_app__: import('vue').App }
    return app.config.globalProperties.$router.push(path)
  }, listing)
  const video = (tile: number) => tiles(page).nth(tile).locator('video')
  const isPlaying = (tile: number) => video(tile).evaluate((video: HTMLVideoElement) => !video.paused)
  await expect.poll(() => isPlaying(0)).toBe(true)

  // Before its turn, the second tile doesn't even have a video element.
  expect(await video(1).count()).toBe(0)
  const { x, y } = (await tiles(page).nth(1).boundingBox())!
  await swipe(page, [x + 150, y + 150], [-120, 0])
  await expect.poll(() => isPlaying(1)).toBe(true)
})

test('a picture stands where a video can’t be loaded', async ({ openPage }) => {
  const page = await openPage(listing, {
    expected: /Failed to load resource/,
    prepare: page => page.route('**/video/**', route => route.abort()),
  })
  await wake(page)
  const tile = tiles(page).filter({ has: page.getByTestId('videoStill') })
  const video = tile.first().locator('video')
  // The element's error is set once the load has failed; checking the poster earlier would say
  // nothing about the failure.
  await expect.poll(() => video.evaluate((video: HTMLVideoElement) => !!video.error)).toBe(true)
  expect(await video.getAttribute('poster'), 'nothing covers the picture').toBe(null)
})
