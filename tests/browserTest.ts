import { randomUUID } from 'node:crypto'
import { type BrowserContextOptions, chromium, type Page } from 'playwright-core'
import { test as base, expect, inject } from 'vitest'
import { controls } from '../sample/controls'
import type { Fault } from '../sample/Shop'
import { startSite } from './startSite'

export interface OpenPageOptions extends BrowserContextOptions {
  /** Of the window; 1280 if left out. */
  width?: number
  /** Cookies of the site, by name. */
  cookies?: Record<string, string>
  /** Opens a shop whose storefront fails like this from the beginning. */
  faults?: Fault[]
  /** Complaints that belong to the test. */
  expected?: RegExp
  /** Prepares the page before it is opened. */
  prepare?: (page: Page) => unknown
}

/**
 * A test in a browser. `openPage` opens an address of the built shop as a new customer would, and waits until the page
 * answers to clicks. The test fails if a page complains: an error, a warning or a failed request.
 */
export const test = base
  .extend('quiet', { scope: 'file' }, [
    '--disable-background-networking',
    '--disable-component-update',
    '--disable-sync',
    '--disable-quic',
  ])
  .extend('browser', { scope: 'file' }, async ({ quiet }, { onCleanup }) => {
    const browser = await chromium.launch({ executablePath: inject('chromiumPath'), args: quiet })
    onCleanup(() => browser.close())
    return browser
  })
  .extend('openPage', async ({ browser }, { onCleanup }) => {
    const pages: Page[] = []
    const sites: Awaited<ReturnType<typeof startSite>>[] = []
    const complaints: string[] = []
    onCleanup(async () => {
      await Promise.all(pages.map(page => page.context().close()))
      await Promise.all(sites.map(site => site.close()))
      expect(complaints).toEqual([])
    })

    return async (path: string, settings: OpenPageOptions = {}) => {
      const { width = 1280, cookies = {}, faults, expected, prepare, ...options } = settings
      const failingSite = faults && (await startFailingSite(faults))
      if (failingSite) sites.push(failingSite)
      const baseURL = options.baseURL ?? failingSite?.url ?? inject('siteUrl')
      const isPhone = width < 600
      const context = await browser.newContext({
        baseURL,
        viewport: { width, height: 800 },
        isMobile: isPhone,
        hasTouch: isPhone,
        ...options,
      })
      await context.addCookies(Object.entries(cookies).map(([name, value]) => ({ name, value, url: baseURL })))
      const page = await context.newPage()
      pages.push(page)
      collectComplaints(page, text => expected?.test(text) || complaints.push(`${text} (${page.url()})`))
      await prepare?.(page)
      await page.goto(path)
      if (options.javaScriptEnabled !== false) await untilAlive(page)
      return page
    }
  })

async function startFailingSite(faults: Fault[]) {
  const storefrontUrl = `${inject('storefrontUrl')}/~${randomUUID()}`
  await Promise.all(faults.map(controls(storefrontUrl).addFault))
  return startSite(storefrontUrl)
}

export const untilAlive = (page: Page) => page.waitForFunction(() => '__vue_app__' in document.querySelector('#app')!)

function collectComplaints(page: Page, complain: (text: string) => unknown) {
  page.on('pageerror', error => complain(String(error)))
  page.on('console', message => {
    const { url } = message.location()
    // The browser also writes down the status of the page itself, which tells that an address is not there.
    const isPage = message.text().startsWith('Failed to load resource') && url === page.url()
    if (['warning', 'error'].includes(message.type()) && !isPage) complain(`${message.text()} ${url}`)
  })
}
