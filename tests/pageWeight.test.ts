/*
 * Keeps the shop light for a phone, in two ways. The first test fetches pages without a browser,
 * follows the imports of the scripts they name through the build's manifest and compares the
 * compressed sizes with fixed limits. The second opens a listing, lets everything finish loading,
 * then walks to the cart and expects that no step has to fetch an awaited script or stylesheet.
 * Both measure in KB of 1024 bytes after gzip.
 */
import { gzipSync } from 'node:zlib'
import { devices, type Page, type Request } from 'playwright-core'
import { expect } from 'vitest'
import { test } from './browserTest'
import { builtFile, readManifest } from './builtFile'

const phone = { ...devices['Pixel 7'], cookies: { 'cookie-policy-viewed': 'true' } }
const listing = '/catalog/zhenskaya-odezhda/platya'
const inKb = (size: number) => size / 1024

/**
 * The most that a page may load before it reacts, in KB after gzip. `html` is the page itself with its styles, `script`
 * the scripts that it names, with all that these import.
 */
test.for([
  { path: '/error', html: 20, script: 87 },
  { path: listing, html: 40, script: 87 },
  { path: '/', html: 21, script: 87 },
  { path: '/product/sample-plain', html: 35, script: 87 },
])('$path comes alive with no more than it may need', async ({ path, ...limits }, { shop }) => {
  const answer = await fetch(shop.url + path, { headers: { 'user-agent': phone.userAgent } })
  const page = await answer.text()
  // The names stand without a leading slash, as in the manifest, so they can be compared with its
  // `file` as they are.
  const named = [...page.matchAll(/"(assets\/\w+\.js)"/g)].map(match => match[1]!)
  const files = new Set<string>()
  const chunks = Object.values(readManifest())
  const manifest = readManifest()
  const add = (name: string) => {
    // Chunks may share imports or import one another. Skipping a known file counts it once and
    // ends a circle of imports.
    if (files.has(name)) return
    files.add(name)
    // `imports` lists keys of the manifest, not files, hence the second lookup. What is imported
    // dynamically stands elsewhere in Vite's manifest and does not count.
    for (const other of chunks.find(({ file }) => file === name)?.imports ?? []) add(manifest[other]!.file)
  }
  named.forEach(add)
  const scripts = await Promise.all([...files].map(async name => (await fetch(`${shop.url}/${name}`)).arrayBuffer()))
  const script = inKb(scripts.reduce((sum, text) => sum + gzipSync(text).length, 0))
  expect({ html: inKb(gzipSync(page).length), script }).toEqual({
    html: expect.toSatisfy(size => size <= limits.html, `at most ${limits.html}`),
    script: expect.toSatisfy(size => size <= limits.script, `at most ${limits.script}`),
  })
})

/** Whether the customer waits for this file. Trackers load later, and nobody waits for them. */
const isAwaited = (request: Request) =>
  ['script', 'stylesheet'].includes(request.resourceType()) &&
  !request.url().endsWith(builtFile('src/analytics/connectTrackers.ts'))

/** Waits until nothing has loaded for a second. */
async function untilSettled(page: Page, requests: Request[]) {
  // Starting at -1 makes the loop wait at least once, even if nothing was requested yet. With 3
  // requests at first and 5 a second later it waits again, and ends when a whole second has left
  // the count at 5.
  for (let count = -1; count < requests.length; ) {
    count = requests.length
    await page.waitForTimeout(1000)
  }
}

test('after a listing has loaded, the way to the cart waits for no script or stylesheet', async ({ openPage }) => {
  const requests: Request[] = []
  const page = await openPage(listing, { ...phone, prepare: page => page.on('request', asked => requests.push(asked)) })
  await untilSettled(page, requests)
  const scripts = requests.filter(request => request.resourceType() === 'script')
  const sizes = await Promise.all(
    scripts.map(async request => gzipSync(await (await request.response())!.body()).length),
  )
  expect(inKb(sizes.reduce((sum, size) => sum + size, 0))).toBeLessThan(300)

  // The order matters: each step starts on the screen where the one before it ended.
  const steps: [string, () => Promise<unknown>][] = [
    [
      'filters',
      async () => {
        await page.getByTestId('filtersButton').first().tap()
        await page.getByTestId('closeFiltersModalButton').tap()
      },
    ],
    [
      'search',
      async () => {
        await page.getByTestId('searchIconInHeader').first().tap()
        await page.getByTestId('closeSearchPanel').tap()
      },
    ],
    [
      'product',
      async () => {
        await page.getByTestId('product-tile-1').getByTestId('productLink').first().tap()
        await page.getByTestId('productName').first().waitFor()
      },
    ],
    [
      'size',
      async () => {
        await page.getByTestId('productSizes').locator('[aria-pressed=false]:not(.gone)').first().tap()
        await page.getByTestId('addToCart').first().tap()
        await page.locator('nav.tabs .count').waitFor()
      },
    ],
    [
      'cart',
      async () => {
        await page.locator('nav.tabs a[href$="/cart"]').dispatchEvent('click')
        await page.getByTestId('clearCart').waitFor()
      },
    ],
  ]
  for (const [name, step] of steps) {
    // The listener pushes into this very array, so it is emptied in place. `untilSettled` below
    // reads the same one.
    requests.length = 0
    await step()
    await untilSettled(page, requests)
    expect(
      requests.filter(isAwaited).map(request => new URL(request.url()).pathname),
      name,
    ).toEqual([])
  }
})
