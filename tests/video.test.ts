/*
 * Checks a video component on a rendered page: when it loads, plays and pauses, and when its
 * poster shows instead. The `openVideo` fixture answers the media requests itself, notes them, and
 * returns small readers of the element's state. These ask the page anew at each call, so they can
 * be polled.
 */
import { readFile } from 'node:fs/promises'
import type { Page } from 'playwright-core'
import { expect } from 'vitest'
import type { OpenPageOptions } from './browserTest'
import { test as base } from './rendered/renderedTest'

const clip = await readFile('sample/videos/dress-slip-satin-plain-olive.webm')

const test = base.extend(
  'openVideo',
  ({ openRendered }) =>
    async ({ body = clip, ...options }: OpenPageOptions & { body?: string | Buffer } = {}) => {
      // Filled by the route below. While it is empty, the page hasn't asked for the clip.
      const requests: string[] = []
      async function prepare(page: Page) {
        await page.route('**/placeholder.png', route =>
          route.fulfill({ path: 'src/ui/media/defaultImagePlaceholder.png' }),
        )
        await page.route('**/media/**', route => {
          requests.push(route.request().url())
          return route.fulfill({ body, contentType: 'video/webm' })
        })
      }
      // The options come last, so a test that passes its own `prepare` replaces the routes above.
      const page = await openRendered('VideoPage', {}, { prepare, ...options })
      const video = page.locator('video')
      return {
        page,
        requests,
        video,
        isPaused: () => video.evaluate((video: HTMLVideoElement) => video.paused),
        time: () => video.evaluate((video: HTMLVideoElement) => video.currentTime),
        opacity: () => video.evaluate(video => getComputedStyle(video).opacity),
        events: () => page.evaluate(() => window.page.events),
      }
    },
)

test('a clip loads and plays when it comes into view, and goes on where it stopped', async ({ openVideo }) => {
  const { page, requests, video, isPaused, time, opacity, events } = await openVideo()
  // Out of view, the video is transparent and nothing has been requested.
  expect([await opacity(), requests]).toEqual(['0', []])

  await video.scrollIntoViewIfNeeded()
  await expect.poll(isPaused).toBe(false)
  await expect.poll(async () => [await opacity(), await events()]).toEqual(['1', ['video-loaded']])
  await page.evaluate(() => scrollTo(0, 0))
  await expect.poll(isPaused).toBe(true)
  const stoppedAt = await time()
  await video.scrollIntoViewIfNeeded()
  await expect.poll(isPaused).toBe(false)
  // A clip that started again from the beginning would be near 0 here.
  expect(await time()).toBeGreaterThanOrEqual(stoppedAt)
})

test('who wants little motion sees the first frame', async ({ openVideo }) => {
  const { page, video, isPaused, events } = await openVideo({ reducedMotion: 'reduce' })
  await video.scrollIntoViewIfNeeded()
  await expect.poll(events).toEqual(['video-loaded'])
  expect(await isPaused()).toBe(true)
  // The preference stops only the automatic start; an explicit call still plays.
  await page.evaluate(() => window.page.video.startVideo())
  expect(await isPaused()).toBe(false)
})

test('the poster shows in place of a clip that a phone refuses to play, and to load', async ({ openVideo }) => {
  const { page, video, opacity, events } = await openVideo({ expected: /NotAllowedError/ })
  // The latest route goes first, so this one wins over the fixture's and leaves the clip without
  // an answer.
  await page.route('**/media/**', () => {})
  await page.evaluate(() => {
    HTMLMediaElement.prototype.play = () => Promise.reject(new DOMException('', 'NotAllowedError'))
  })
  await video.scrollIntoViewIfNeeded()
  // The event comes although no clip has loaded, so whoever waits for it isn't kept waiting.
  await expect.poll(events).toEqual(['video-loaded'])
  expect(await opacity()).toBe('1')
})

test('the poster shows in place of a clip that fails', async ({ openVideo }) => {
  // These bytes arrive as `video/webm`, but no browser can decode them.
  const { video, opacity, events } = await openVideo({ body: 'no clip' })
  await video.scrollIntoViewIfNeeded()
  await expect.poll(events).toEqual(['video-loaded'])
  expect(await opacity()).toBe('1')
})
