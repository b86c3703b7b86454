/*
 * Shows pictures in a real browser and checks what is seen, how often it was asked for and which
 * events come. `openPicture` sits between page and server: it records the requests for pictures,
 * spoils the first few if told to, and can hold back the app's scripts until the picture is
 * settled. `source` then sums up the image as a path or as `placeholder`, or gives 0 while nothing
 * is loaded, so that polling goes on.
 */
import { readFile } from 'node:fs/promises'
import type { Page } from 'playwright-core'
import { expect } from 'vitest'
import type { OpenPageOptions } from './browserTest'
import { test as base } from './rendered/renderedTest'

const file = await readFile('src/ui/media/defaultImagePlaceholder.png')

interface OpenPictureOptions extends OpenPageOptions {
  /** The number of requests that get no picture, but something else. */
  broken?: number
  /** The picture has loaded before the app starts. */
  isFirst?: boolean
}

const test = base.extend(
  'openPicture',
  ({ openRendered }) =>
    async (props: object, { broken = 0, isFirst = false, ...options }: OpenPictureOptions = {}) => {
      const requests: string[] = []
      async function prepare(page: Page) {
        await page.route('**/mobile-img/**', route => {
          // The current request is recorded first and counts itself. With `broken` at 1, the first
          // gives 1 > 1 and gets the text `no`, the second gives 2 > 1 and gets the picture.
          requests.push(new URL(route.request().url()).pathname)
          return route.fulfill(requests.length > broken ? { body: file, contentType: 'image/png' } : { body: 'no' })
        })
        if (!isFirst) return
        await page.route('**/*.js', async route => {
          // `complete` is also true for an image that has failed, so a failure too can come before
          // the app is there to hear of it.
          await page.waitForFunction(() => document.images[0]?.complete)
          await route.continue()
        })
      }
      const page = await openRendered('PicturesPage', props, { prepare, ...options })
      const image = page.locator('img')
      return {
        page,
        image,
        requests,
        /** The address from which the picture was loaded, once there is one. */
        source: async () => {
          const [source, width] = await image.evaluate((image: HTMLImageElement) => [
            image.currentSrc,
            image.naturalWidth,
          ])
          return width && (String(source).startsWith('data:') ? 'placeholder' : new URL(String(source)).pathname)
        },
      }
    },
)

const lazy = { image: '/catalog/product/a.jpg', width: 300, height: 450 }
const own = '/mobile-img/300/450/resize/catalog/product/a.jpg'

// The columns are the name, the props, the options, the source shown in the end and the number of
// requests. A failed picture is asked for once more; after the second failure the placeholder
// stands in, with no third request.
test.for<[string, object, OpenPictureOptions & { top?: string }, string, number]>([
  ['loads', lazy, { isFirst: true }, own, 1],
  ['loads late', lazy, { top: '5000px' }, own, 1],
  ['fails once', lazy, { broken: 1, isFirst: true }, own, 2],
  ['fails twice', lazy, { broken: 2 }, 'placeholder', 2],
  ['is urgent and fails', { ...lazy, isLazy: false }, { broken: 2, isFirst: true }, 'placeholder', 2],
  ['is missing', { ...lazy, image: '' }, {}, 'placeholder', 0],
])('a picture that %s', async ([, props, { top, ...options }, shown, asked], { openPicture }) => {
  const { page, image, source, requests } = await openPicture({ lazy: props, top }, options)
  expect(await image.boundingBox()).toMatchObject({ width: 300, height: 450 })
  if (top) {
    expect(requests).toEqual([])
    await image.scrollIntoViewIfNeeded()
  }
  await expect.poll(source).toBe(shown)
  await expect.poll(() => page.evaluate(() => window.page.events)).toEqual(['loaded'])
  expect(requests.length).toBe(asked)
})

const address = (name: string) => `/mobile-img/200/300/resize/${name}.jpg`
const picture = { image: { src: address('wide'), mobile: address('phone') }, alt: 'Белая рубашка' }

test('a picture follows the width of the window, with scripts off too', async ({ openPicture }) => {
  // 767 is the last width that gets the phone's picture, 768 the first that gets the wide one.
  const { page, image, source, requests } = await openPicture({ picture }, { width: 767 })
  await expect.poll(source).toBe(address('phone'))
  await page.setViewportSize({ width: 768, height: 800 })
  await expect.poll(source).toBe(address('wide'))
  expect(requests).toEqual([address('phone'), address('wide')])
  expect(await image.getAttribute('id')).toBe('Белая-рубашка')

  const reading = await openPicture({ picture }, { javaScriptEnabled: false })
  await expect.poll(reading.source).toBe(address('wide'))
})

const banner = { image: { src: '/mobile-img/600/200/resize/banner.jpg', mobile: address('phone') } }

// Both heights fit the proportions in the address at a width of 300: 600 by 200 gives 300 × 200 /
// 600 = 100, and 2 by 3 gives 300 × 3 / 2 = 450.
test.for([
  ['fails', banner, 2, 100],
  ['was never there', { image: { src: '/mobile-img/2/3/resize/catalog/product', mobile: '' } }, 0, 450],
] as const)('the placeholder stands in for a picture that %s', async ([, picture, broken, height], { openPicture }) => {
  const { page, image, source, requests } = await openPicture({ picture }, { broken })
  await expect.poll(source).toBe('placeholder')
  expect(Math.round((await image.boundingBox())!.height)).toBe(height)
  await expect.poll(() => page.evaluate(() => window.page.events)).toEqual(['image-loaded'])
  expect(requests.length).toBe(broken)
})
