import { randomUUID } from 'node:crypto'
import { type BrowserContextOptions, chromium, type Page } from 'playwright-core'
import { test as base, expect, inject } from 'vitest'
import { userTokenKey } from '@/data/storage/userKeys'
import { controls } from '../sample/controls'
import { startSite } from './startSite'

export interface OpenPageOptions extends BrowserContextOptions {
  /** Of the window; 1280 if left out. */
  width?: number
  /** Cookies of the site, by name. */
  cookies?: Record<string, string>
  /** Of the customer who opens the page, from the controls' `signIn`. */
  token?: string
  /** The customer's browser saves data: scripts then come when they are asked for. */
  savesData?: boolean
  /** Complaints that belong to the test. */
  expected?: RegExp
  /** Prepares the page before it is opened. */
  prepare?: (page: Page) => unknown
}

/**
 * What Chromium does without: this list replaces Playwright's own, so it names that, too. The suggestions of its address
 * bar are two pages in each window, and cost a slow machine as much as the shop.
 */
const needless = [
  'WebUIOmniboxPopup,WebUIOmniboxAimPopup,WebUIOmniboxFullPopup',
  'AvoidUnnecessaryBeforeUnloadCheckSync,DestroyProfileOnBrowserClose,HttpsUpgrades,HttpsFirstBalancedModeAutoEnable',
  'LensOverlay,MediaRouter,PaintHolding,SuppressFullscreenFromUnfocusedView,ThirdPartyStoragePartitioning',
  'AvoidCorsURLLoaderRestartOnRedirect,OptimizationHints,NetworkTimeServiceQuerying,AimEnabled,PreconnectToSearch',
]

/**
 * A test in a browser. `openPage` opens an address of the built shop as a new customer would, and waits until the page
 * answers to clicks. The test fails if a page complains: an error, a warning or a failed request.
 *
 * All tests share one shop. A test that asks for `storefront` gets a shop of its own, a second later, with the controls
 * of its storefront: it can sign customers in, read the calls and order faults.
 */
export const test = base
  .extend('quiet', { scope: 'file' }, [
    '--disable-background-networking',
    '--disable-component-update',
    '--disable-sync',
    '--disable-quic',
    `--disable-features=${needless}`,
  ])
  .extend('browser', { scope: 'file' }, async ({ quiet }, { onCleanup }) => {
    const browser = await chromium.launch({ executablePath: inject('chromiumPath'), args: quiet })
    onCleanup(() => browser.close())
    return browser
  })
  .extend('shop', () => ({ url: inject('siteUrl'), log: [] as string[] }))
  /** Of the server, and the folder of its build, for a shop of its own. */
  .extend('settings', (): NodeJS.ProcessEnv => ({}))
  .extend('build', 'dist')
  .extend('storefront', async ({ shop, settings, build }, { onCleanup }) => {
    const storefrontUrl = `${inject('storefrontUrl')}/~${randomUUID()}`
    const site = await startSite(storefrontUrl, settings, build)
    onCleanup(site.close)
    Object.assign(shop, site)
    return controls(storefrontUrl)
  })
  .extend('openPage', async ({ browser, shop, onTestFinished }, { onCleanup }) => {
    const pages: Page[] = []
    const complaints: string[] = []
    onCleanup(async () => {
      await Promise.all(pages.map(page => page.context().close()))
    })
    // Not while cleaning up: what fails there keeps the shop and its storefront for the next try.
    onTestFinished(() => expect(complaints).toEqual([]))

    return async (path: string, settings: OpenPageOptions = {}) => {
      const { width = 1280, cookies = {}, token, savesData, expected, prepare, ...options } = settings
      const baseURL = options.baseURL ?? shop.url
      const isPhone = width < 600
      const context = await browser.newContext({
        baseURL,
        viewport: { width, height: 800 },
        isMobile: isPhone,
        hasTouch: isPhone,
        ...(token && {
          storageState: {
            cookies: [],
            origins: [{ origin: baseURL, localStorage: [{ name: userTokenKey, value: token }] }],
          },
        }),
        ...options,
      })
      // They come when a page is five seconds old, load the whole build, and what they load can't be intercepted.
      if (options.serviceWorkers !== 'allow')
        await context.addInitScript(() => Reflect.deleteProperty(Navigator.prototype, 'serviceWorker'))
      if (savesData)
        await context.addInitScript(() => Object.defineProperty(navigator, 'connection', { value: { saveData: true } }))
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

/** Takes away what the oldest browsers that the build is for don't have. For `prepare`. */
export const makeOld = (page: Page) =>
  page.addInitScript(() => {
    Reflect.deleteProperty(Element.prototype, 'checkVisibility')
    Reflect.deleteProperty(URL, 'canParse')
    Reflect.deleteProperty(window, 'requestIdleCallback')
  })

/** Waits until the page answers to clicks, and its fonts move nothing any more. */
export async function untilAlive(page: Page) {
  await page.waitForFunction(() => '__vue_app__' in document.querySelector('#app')!)
  await page.evaluate(async () => {
    document.body.getBoundingClientRect() // asks for the fonts of what has just been drawn
    await document.fonts.ready
  })
}

function collectComplaints(page: Page, complain: (text: string) => unknown) {
  page.on('pageerror', error => complain(String(error)))
  page.on('console', message => {
    const { url } = message.location()
    // The browser also writes down the status of the page itself, which tells that an address is not there.
    const isPage = message.text().startsWith('Failed to load resource') && url === page.url()
    if (['warning', 'error'].includes(message.type()) && !isPage) complain(`${message.text()} ${url}`)
  })
}
