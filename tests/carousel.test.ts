/*
 * Runs a carousel in a real browser page and checks where its slides stand, which events it sends
 * and how it takes touch, mouse and keyboard. `visit` opens the page, wakes the carousel with a
 * key press, waits for its first event and empties the event log, so a test starts with a carousel
 * that is ready and a log that is empty. Tests about what happens before that moment use
 * `openRendered` and add `controls` themselves. Positions are read from the layout, so they hold
 * for whatever way the row is moved.
 */
import type { Page } from 'playwright-core'
import { expect } from 'vitest'
import { test as base } from './rendered/renderedTest'
import { swipe } from './swipe'

/**
 * Derived from `controls`, so a helper added there is known on the page that `visit` returns.
 */
type CarouselPage = Page & Awaited<ReturnType<typeof controls>>
/**
 * Tests that give no number of slides count on five: from slide 3 the row goes to 4 and then round
 * to 0.
 */
const one = { slidesPerView: 1, loop: true }
const phone = { width: 390 }

const controls = async (page: Page) => ({
  // The name and the arguments travel to the browser as data, so functions and elements can't be
  // passed. A result comes back the same way, and a promise is awaited first.
  call: (name: string, ...given: unknown[]) =>
    page.evaluate(([name, given]) => window.page.carousel[name](...given), [name, given] as const),
  /** The events that the carousel has sent since the last call. */
  events: () => page.evaluate(() => window.page.events.splice(0).join(' ')),
  /** The numbers of the slides in view from left to right, once the row has stopped. */
  shown: () =>
    page.evaluate(() => {
      // A slide counts when its left edge lies inside the carousel, with 2 px to spare for
      // rounding. One that is cut off on the right still counts: 1000 px with slides of 300 px
      // shows four, at 0, 300, 600 and 900.
      const { left, right } = document.querySelector('.carousel')!.getBoundingClientRect()
      const slides = [...document.querySelectorAll('.slide')]
        .map(slide => [slide.getBoundingClientRect().x, slide.querySelector('b')!.textContent] as const)
        .filter(([x]) => x > left - 2 && x < right - 2)
        .sort(([a], [b]) => a - b)
      // Sorting by place rather than by order in the document lets a loop read as "20", the last
      // slide followed by the first. If no slide begins at the left edge, the row is under way or
      // stands between two slides, and the answer is "moving", so polling goes on.
      return slides[0] && slides[0][0] < left + 2 ? slides.map(([, number]) => number).join('') : 'moving'
    }),
})

/**
 * The window is 1000 px wide unless the options say otherwise, and the sums in these tests build
 * on that width.
 */
const test = base.extend('visit', ({ openRendered }) => async (props: object, options: object = {}) => {
  const page = await openRendered('CarouselPage', props, { width: 1000, ...options })
  await page.keyboard.press('Shift') // the customer's first action, which starts the carousel
  await page.waitForFunction(() => window.page.events.includes('carousel-inited'))
  const carousel: CarouselPage = Object.assign(page, await controls(page))
  // Drops "carousel-inited" and whatever came with it, so that the first reading in a test holds
  // just what the test caused.
  await carousel.events()
  return carousel
})

// The last value is the left edge of the first slide in whole pixels. Two of five: a slide is
// (1000 - 4 × 10) / 5 = 192 wide, two with their gap take 394, and (1000 - 394) / 2 = 303. Two of
// 200 px with a gap of 8 take 408, which leaves 296 on each side. Twelve of 200 px are wider than
// the window, so they start at 0.
test.for([
  ['slides of their own width', { slide: '150px', slides: 12, arrows: true, bullets: true }, 0],
  ['three in view', { options: { slidesPerView: 3, spaceBetween: 10 }, slides: 7 }, 0],
  ['by window width, looping', { options: one, breakpoints: { 768: { slidesPerView: 2, spaceBetween: 1 } } }, 0],
  ['two of five, centred', { options: { slidesPerView: 5, spaceBetween: 10 }, slides: 2, centre: true }, 303],
  ['two of their own width, centred', { slide: '200px', gap: '8px', slides: 2, centre: true }, 296],
  ['too many to centre', { slide: '200px', slides: 12, centre: true }, 0],
  ['none', { slides: 0, arrows: true, bullets: true }, undefined],
] as const)('what the server drew stands still: %s', async ([, props, x], { openRendered, visit }) => {
  // Measures what follows the carousel too: it would shift if the height changed when the script
  // takes over.
  const places = (page: Page) =>
    page.evaluate(() =>
      [...document.querySelectorAll('.slide, .below')].map(slide => {
        const { x, y, width, height } = slide.getBoundingClientRect()
        return [x, y, width, height].map(length => Number(length.toFixed(2)))
      }),
    )
  // Without JavaScript the page stays as the server drew it, which gives the places to compare
  // with.
  const drawn = await places(await openRendered('CarouselPage', props, { width: 1000, javaScriptEnabled: false }))
  // With no slides, just the element below is left, so there is no first slide to measure.
  expect(drawn.length > 1 ? Math.floor(drawn[0][0]) : undefined).toBe(x)
  expect(await places(await visit(props))).toEqual(drawn)
})

test('the window width decides how many slides are in view, and the slide stays', async ({ visit }) => {
  const page = await visit({ options: one, breakpoints: { 768: { slidesPerView: 2, spaceBetween: 1 } }, slides: 3 })
  // The last argument is 0, so the row is in place at once and can be read without polling. The
  // same goes for the other moves with 0.
  await page.call('scrollToSlide', 2, 0)
  expect(await page.shown()).toBe('20')
  // One pixel below the breakpoint a single slide is in view; at exactly 768 there are two again.
  // Slide 2 stays the first in view both times.
  await page.setViewportSize({ width: 767, height: 800 })
  await expect.poll(page.shown).toBe('2')
  await page.setViewportSize({ width: 768, height: 800 })
  await expect.poll(page.shown).toBe('20')
})

test('methods go to real slides, with events unless asked not to', async ({ visit }) => {
  const page = await visit({ options: { ...one, initialSlide: 3 } })
  expect(await page.shown()).toBe('3')
  // Each row starts from where the one before it ended, so their order matters. The second passes
  // the end of the loop, from 4 to 0, without a sound; the third goes back over the same seam.
  for (const [name, given, shown, events] of [
    ['slideNext', [0], '4', 'transition-start slide-change:4'],
    ['slideNext', [0, false], '0', ''],
    ['slidePrev', [0], '4', 'transition-start slide-change:4'],
    ['scrollToSlide', [2, 0], '2', 'transition-start slide-change:2'],
  ] as const) {
    await page.call(name, ...given)
    expect([await page.shown(), await page.events()]).toEqual([shown, events])
  }
  // The previous index is the slide that was left last, 4, and not the neighbour of slide 2.
  expect(await page.call('getPreviousIndex')).toBe(4)
  await page.call('slideNext')
  // Without a duration the row takes its usual time, so this has to poll.
  await expect.poll(page.shown, { timeout: 500 }).toBe('3')

  // With an `on` of their own in the options, the events don't reach the page's log.
  const own = await visit({ options: { ...one, on: {} } })
  await own.call('slideNext', 0)
  expect(await own.events()).toBe('')
})

test.for([
  ['its own', { arrows: true }],
  ["the owner's", { ownArrows: true }],
] as const)('arrows and bullets move the row: %s', async ([, arrows], { visit }) => {
  const page = await visit({ slides: 12, slide: '300px', bullets: true, ...arrows })
  const ends = () => page.locator('.navigation-arrows').getAttribute('class')
  expect(await ends()).toContain('carousel-start')
  await page.locator('.demo-button-next').click()
  await expect.poll(page.shown).toBe('1234')
  // At the end the row has moved 12 × 300 - 1000 = 2600 px, and no slide begins at the left edge.
  // `shown` would say "moving", so the class tells that the end is reached.
  await page.locator('.carousel-bullet').last().click()
  await expect.poll(ends).toContain('carousel-end')
  await page.locator('.demo-button-prev').click()
  // Read as 8, 9, 10, 11: one step back from the end puts slide 8 at the left edge, at 2400 px.
  await expect.poll(page.shown).toBe('891011')
  expect(await page.locator('.carousel-bullet-active').count()).toBe(1)
})

test('a loop leaves the components in its slides alone', async ({ visit }) => {
  const page = await visit({ options: one, slides: 3, bullets: true })
  // Gives the first slide a state of its own, which must outlast the rounds and the new slides
  // below.
  await page.locator('.tap').first().click()
  for (const shown of ['1', '2', '0', '1']) {
    await page.call('slideNext', 0)
    expect(await page.shown()).toBe(shown)
  }
  await page.evaluate(() => window.page.set({ slides: 5 }))
  await expect.poll(() => page.locator('.carousel-bullet').count()).toBe(5)
  // Exactly five, in their order: a loop that worked with copies of slides would show more here.
  expect(await page.locator('.slide b').allTextContents()).toEqual(['0', '1', '2', '3', '4'])
  expect(await page.locator('.tap').first().textContent()).toBe('1')
})

test('a finger moves the row sideways and the page up and down', async ({ visit }) => {
  const page = await visit({ options: one }, phone)
  await swipe(page, [300, 100], [-150, 0])
  await expect.poll(page.shown).toBe('1')
  // Mostly upwards with a slight slant: the page has to scroll, and the 20 px sideways must not
  // turn the slide.
  await swipe(page, [200, 150], [-20, -100])
  await expect.poll(() => page.evaluate(() => scrollY)).toBeGreaterThan(50)
  expect(await page.shown()).toBe('1')
})

test('the first swipe on a page counts, though nothing was ready to follow it', async ({ openRendered }) => {
  // Opened without `visit`, whose key press would have woken the carousel before the finger came.
  const page = await openRendered('CarouselPage', { options: one, nested: true }, phone)
  const { shown } = await controls(page)
  await swipe(page, [300, 280], [-150, 0])
  await expect.poll(shown).toBe('1')
})

test('thumbnails beside a carousel work from the first tap on', async ({ openRendered }) => {
  const page = await openRendered('CarouselPage', { options: one }, phone)
  const { call, shown } = await controls(page)
  // Called on a carousel that nothing has woken yet; the move must not get lost.
  await call('scrollToSlide', 2)
  await expect.poll(shown).toBe('2')
})

// A slide and its gap take 72 + 12 = 84 px, so a snapping row rests at a multiple of 84, such as
// 336. A free one may rest at any pixel, and a grid of 1 lets every whole number through.
test.for([
  ['snapping', {}, 84],
  ['free', { freeMode: true }, 1],
] as const)('a swipe passes several narrow slides: %s', async ([, options, grid], { visit }) => {
  const page = await visit({ slides: 40, slide: '72px', gap: '12px', options }, phone)
  await swipe(page, [350, 100], [-300, 0], { ms: 600 })
  // Lets the momentum run out. `shown` can't tell when, as a free row may rest between two slides.
  await page.waitForTimeout(1500)
  const way = await page.evaluate(() => -document.querySelector('.slide')!.getBoundingClientRect().x)
  expect(way).toBeGreaterThan(290)
  expect(Math.round(way) % grid).toBe(0)
})

test('a carousel inside a slide takes its own swipes, and a tap gets through', async ({ visit }) => {
  const page = await visit({ options: { slidesPerView: 1 }, nested: true }, phone)
  const left = (selector: string) => async () => Math.round((await page.locator(selector).first().boundingBox())!.x)
  // At a height of 100 the finger is on the inner carousel, which moves by one window width, 390
  // px. At 280, further down, it moves the outer one.
  await swipe(page, [200, 100], [-120, 0])
  await expect.poll(left('.picture')).toBe(-390)
  expect(await page.shown()).toBe('0')
  await swipe(page, [200, 280], [-150, 0])
  await expect.poll(page.shown).toBe('1')
  await page.waitForTimeout(500)
  await page.locator('.tap').nth(1).tap()
  expect(await page.locator('.tap').nth(1).textContent()).toBe('1')
})

test('a click tells its element; a drag with the mouse is no click', async ({ visit }) => {
  const page = await visit({ options: { slidesPerView: 1 } })
  await page.mouse.move(900, 150)
  await page.mouse.down()
  await page.mouse.move(200, 150, { steps: 5 }) // more than half a slide, so it counts even if it is slow
  await page.mouse.up()
  await expect.poll(page.shown).toBe('1')
  // No "click-slide" although the button went down and up on the carousel. Reading also empties
  // the log for the real click below.
  expect(await page.events()).toBe('transition-start slide-change:1')
  await page.mouse.click(500, 150)
  expect(await page.events()).toBe('click-slide:slide')
})

test('the row follows the keyboard', async ({ visit }) => {
  const page = await visit({ slides: 12, slide: '300px' })
  // Four slides fit at first, 0 to 3, so the focus moves on to slides that are out of view.
  for (let n = 0; n < 6; n++) await page.keyboard.press('Tab')
  await expect.poll(page.shown).toContain('5')
  // Browsers scroll a box by themselves to show what has the focus. Together with the row's own
  // movement that would shift the slides twice.
  expect(await page.evaluate(() => document.querySelector('.carousel')!.scrollLeft)).toBe(0)
})

test('autoplay needs no customer, goes round and rests under the pointer', async ({ openRendered }) => {
  const props = { options: { slidesPerView: 1, autoplay: { delay: 200 }, speed: 0 }, slides: 3 }
  const page = await openRendered('CarouselPage', props, { width: 1000 })
  const { shown } = await controls(page)
  // Each slide stands for just 200 ms, so the polling is far quicker than that. Seeing 2 and then
  // 0 proves that the row goes round.
  await expect.poll(shown, { interval: 20 }).toBe('2')
  await expect.poll(shown, { interval: 20 }).toBe('0')
  await page.mouse.move(500, 100)
  const rest = await shown()
  // Longer than two delays, so a row that didn't rest would have moved.
  await page.waitForTimeout(500)
  expect(await shown()).toBe(rest)

  // For customers who want less motion the row stays at its first slide.
  const calm = await openRendered('CarouselPage', props, { width: 1000, reducedMotion: 'reduce' })
  await calm.waitForTimeout(500)
  expect(await (await controls(calm)).shown()).toBe('0')
})

test('slides that change their width are measured again', async ({ visit }) => {
  const page = await visit({ slides: 8, slide: '100px', bullets: true })
  // Eight slides of 100 px fit into 1000 px, so there is one place to go. At 300 px they take
  // 2400, which leaves 1400 to travel: five steps, the last one shorter, and so six places.
  expect(await page.locator('.carousel-bullet').count()).toBe(1)
  await page.addStyleTag({ content: '.slide { width: 300px !important }' })
  await expect.poll(() => page.locator('.carousel-bullet').count()).toBe(6)
})

test('a carousel can go at any moment and come back', async ({ visit }) => {
  const page = await visit({ options: one })
  // Options change before the carousel exists, and after it is gone.
  const log = await page.evaluate(async () => {
    const { events, set } = window.page
    const wait = () => new Promise(resolve => setTimeout(resolve, 50))
    // Looks the carousel up on each call, since a new one takes its place whenever it is shown
    // again.
    const call = (name: string, ...given: unknown[]) => window.page.carousel?.[name](...given)
    await set({ isShown: false })
    await set({ isShown: true })
    const early = call('getActiveIndex')
    await set({ isShown: false })
    await wait()
    // Still 0: the carousel that was shown for a moment went before it could report that it was
    // ready.
    const told = events.length
    await set({ isShown: true })
    await wait()
    call('slideNext', 0)
    return [early, told, ...events, call('getRealIndex')].join(' ')
  })
  // In order: the index of the short-lived carousel, the events it sent, the events of the last
  // one, and the slide where that one stands.
  expect(log).toBe('0 0 carousel-inited transition-start slide-change:1 1')
})
