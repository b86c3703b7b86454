import { randomUUID } from 'node:crypto'
import { type BrowserContextOptions, chromium, type Page } from 'playwright-core'
import { test as base, expect, inject } from 'vitest'
import { userTokenKey } from '@/data/storage/userKeys'
import { controls } from '../sample/controls'
import { startSite } from './startSite'

export interface OpenPageOptions extends BrowserContextOptions {
  /** Width of the window; 1280 if left out. */
  width?: number
  /** Cookies of the site, by name. */
  cookies?: Record<string, string>
  /** Signs the customer in. The storefront's controls give the token by `signIn`. */
  token?: string
  /** The browser saves data: scripts load only when they are needed. */
  savesData?: boolean
  /** Errors and warnings that the test expects. */
  expected?: RegExp
  /** Prepares the page before it is opened. */
  prepare?: (page: Page) => unknown
}

/**
 * Features of Chromium that are switched off. The list replaces Playwright's own, so it contains that, too. The
 * suggestions of the address bar, for one, are two more pages in each window, which cost a slow machine as much as the
 * shop.
 */
const needless = [
  'WebUIOmniboxPopup,WebUIOmniboxAimPopup,WebUIOmniboxFullPopup',
  'AvoidUnnecessaryBeforeUnloadCheckSync,DestroyProfileOnBrowserClose,HttpsUpgrades,HttpsFirstBalancedModeAutoEnable',
  'LensOverlay,MediaRouter,PaintHolding,SuppressFullscreenFromUnfocusedView,ThirdPartyStoragePartitioning',
  'AvoidCorsURLLoaderRestartOnRedirect,OptimizationHints,NetworkTimeServiceQuerying,AimEnabled,PreconnectToSearch',
]

/**
 * A test in a browser. `openPage` opens an address of the built shop as a new customer would, and waits until the page
 * reacts to clicks. If a page has an error, a warning or a failed request, the test fails.
 *
 * All tests share one shop. A test that uses `storefront` gets its own shop, which takes a second more, and the
 * controls of its storefront: they sign customers in, list the calls and order faults.
 */
export const test = base
  .extend('quiet', { scope: 'file' }, [
    '--disable-background-networking',
    '--disable-component-update',
    '--disable-sync',
    '--disable-quic',
    // Remembers for good that an `import()` has failed, as most customers' browsers do.
    '--disable-blink-features=ModuleMapDoNotCacheFailedFetch',
    `--disable-features=${needless}`,
  ])
  .extend('browser', { scope: 'file' }, async ({ quiet }, { onCleanup }) => {
    const browser = await chromium.launch({ executablePath: inject('chromiumPath'), args: quiet })
    onCleanup(() => browser.close())
    return browser
  })
  .extend('shop', () => ({ url: inject('siteUrl'), log: [] as string[] }))
  /** For a test's own shop: the settings of its server, and the folder of its build. */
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
    // Checked before the clean-up: after a failure there, a retry would get the same shop and storefront.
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
      // Service workers start after five seconds and load the whole build, in requests that can't be intercepted.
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

/** Removes what the oldest supported browsers don't have. To be used in `prepare`. */
export const makeOld = (page: Page) =>
  page.addInitScript(() => {
    Reflect.deleteProperty(Element.prototype, 'checkVisibility')
    Reflect.deleteProperty(URL, 'canParse')
    Reflect.deleteProperty(window, 'requestIdleCallback')
    // Their clicks don't tell whether a mouse or a finger has pressed.
    addEventListener('click', click => Object.defineProperty(click, 'pointerType', { value: undefined }), true)
  })

/** Waits until the page reacts to clicks and its fonts have loaded, so that nothing moves any more. */
export async function untilAlive(page: Page) {
  await page.waitForFunction(() => '__vue_app__' in document.querySelector('#app')!)
  await page.evaluate(async () => {
    document.body.getBoundingClientRect() // makes the browser load the fonts of what was just drawn
    await document.fonts.ready
  })
}

function collectComplaints(page: Page, complain: (text: string) => unknown) {
  page.on('pageerror', error => complain(String(error)))
  page.on('console', message => {
    const { url } = message.location()
    // The browser also reports the status of the page itself, which a missing page has to have.
    const isPage = message.text().startsWith('Failed to load resource') && url === page.url()
    if (['warning', 'error'].includes(message.type()) && !isPage) complain(`${message.text()} ${url}`)
  })
}
