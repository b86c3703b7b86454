import { type BrowserContextOptions, chromium, type Page } from 'playwright-core'
import { test as base, expect, inject } from 'vitest'

export interface OpenPageOptions extends BrowserContextOptions {
  /** Of the window; 1280 if left out. */
  width?: number
  /** Cookies of the site, by name. */
  cookies?: Record<string, string>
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
    const complaints: string[] = []
    onCleanup(async () => {
      await Promise.all(pages.map(page => page.context().close()))
      expect(complaints).toEqual([])
    })

    return async (path: string, { width = 1280, cookies = {}, prepare, ...options }: OpenPageOptions = {}) => {
      const baseURL = options.baseURL ?? inject('siteUrl')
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
      collectComplaints(page, complaints)
      await prepare?.(page)
      await page.goto(path)
      if (options.javaScriptEnabled !== false) await untilAlive(page)
      return page
    }
  })

export const untilAlive = (page: Page) => page.waitForFunction(() => '__vue_app__' in document.querySelector('#app')!)

function collectComplaints(page: Page, complaints: string[]) {
  page.on('pageerror', error => complaints.push(String(error)))
  page.on('console', message => {
    const { url } = message.location()
    // The browser also writes down the status of the page itself, which tells that an address is not there.
    const isPage = message.text().startsWith('Failed to load resource') && url === page.url()
    if (['warning', 'error'].includes(message.type()) && !isPage) complaints.push(`${message.text()} (${url})`)
  })
}
