import { gzipSync } from 'node:zlib'
import { devices, type Page, type Response } from 'playwright-core'
import { expect } from 'vitest'
import { test } from './browserTest'
import { findSize } from './fillCart'
import { keepCart, keepCheckout, makeCart } from './openCart'
import { tokenOfFirst } from './signInFirst'

/** The start page of a customer who has chosen an audience before. */
const returning = '/?again'

/**
 * What a page may load at the first visit, on a phone and until it has settled: KB of script (as gzip), of the page with
 * its styles and of fonts (as sent), and the number of requests. A new page adds its row.
 */
test.for([
  // What they weigh today. The fonts are two weights of text and the icons.
  { path: '/error', script: 64, html: 13, fonts: 33, requests: 12 },
  { path: '/catalog/zhenskaya-odezhda/platya', script: 71, html: 26, fonts: 33, requests: 40 },
  { path: '/', script: 72, html: 14, fonts: 33, requests: 25 },
  { path: returning, script: 69, html: 24, fonts: 33, requests: 30 },
  { path: '/product/sample-plain', script: 71, html: 24, fonts: 33, requests: 30 },
  { path: '/checkout/payment/success', script: 74, html: 15, fonts: 37, requests: 30 },
  { path: '/cart', script: 107, html: 31, fonts: 45, requests: 56, things: ['platya', 'bryuki'] },
  { path: '/checkout', script: 118, html: 20, fonts: 45, requests: 76, things: ['platya'], isSignedIn: true },
  // Of these, some 20 are what a customer who is signed in costs on any page. The account may never need more than 100.
  { path: '/customer/account', script: 100, html: 20, fonts: 45, requests: 65, isSignedIn: true },
  { path: '/customer/loyalty', script: 96, html: 20, fonts: 45, requests: 65, isSignedIn: true },
  { path: '/customer/returns', script: 97, html: 20, fonts: 45, requests: 60, isSignedIn: true },
  { path: '/customer/reviews', script: 92, html: 20, fonts: 45, requests: 60, isSignedIn: true },
  { path: '/customer/order-history', script: 93, html: 20, fonts: 45, requests: 70, isSignedIn: true },
  { path: '/customer/order-view/order_id/146', script: 98, html: 20, fonts: 45, requests: 70, isSignedIn: true },
])('$path loads no more than it may', async ({ path, things = [], isSignedIn, ...limits }, { openPage, shop }) => {
  // On a busy machine the menus may come too late for the first page; later ones find them in the server's memory.
  await fetch(shop.url + path)
  const sizes = things.map(kind => findSize(`zhenskaya-odezhda/${kind}`))
  const token = isSignedIn ? await tokenOfFirst(shop.url) : undefined
  const cart = sizes.length && !token && (await makeCart(shop.url, sizes))
  const answers: Response[] = []
  const prepare = async (page: Page) => {
    page.on('response', answer => answers.push(answer))
    await page.addInitScript(keepFooterAway)
    if (cart) await keepCart(page, cart)
    if (token && sizes.length) await keepCheckout(page, shop.url, token, sizes)
    await page.addInitScript(keepLateWorkAway)
  }
  const cookies = path === returning ? { homepageVariant: 'female' } : undefined
  const page = await openPage(path, { ...devices['Pixel 7'], prepare, token, cookies })
  for (let count = 0; count < answers.length; ) {
    count = answers.length
    await page.waitForTimeout(2000)
  }

  const files = await Promise.all(answers.map(weigh))
  const sum = (kind: string) => files.reduce((sum, file) => sum + (file.kind === kind ? file.size / 1024 : 0), 0)
  const loaded = { script: sum('script'), html: sum('document'), fonts: sum('font'), requests: files.length }
  const excess = Object.entries(loaded).filter(([name, size]) => size > limits[name as keyof typeof limits])
  expect(excess, files.map(file => Object.values(file).join(' ')).join('\n')).toEqual([])
})

/** Its script comes when the customer does: on a short page that is at once. */
function keepFooterAway() {
  const styles = new CSSStyleSheet()
  styles.replaceSync('#footer { margin-top: 3000px }')
  document.adoptedStyleSheets = [styles]
}

/** What the app puts off by five seconds or more: a busy machine would see some of it, another one none. */
function keepLateWorkAway() {
  const { setTimeout: start } = window
  const startSoon = (work: TimerHandler, pause = 0, ...values: unknown[]) =>
    pause < 5000 ? start(work, pause, ...values) : 0
  Object.assign(window, { setTimeout: startSoon })
}

async function weigh(answer: Response) {
  const kind = answer.request().resourceType()
  const { responseBodySize } = await answer.request().sizes()
  const size = kind === 'script' ? gzipSync(await answer.body()).length : responseBodySize
  return { kind, size, path: new URL(answer.url()).pathname }
}
