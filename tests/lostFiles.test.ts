/*
 * Loses scripts, stylesheets or the whole connection on purpose and checks that the shop recovers
 * or tells the customer. Losses come in three strengths: a file that fails once has to be fetched
 * again unnoticed, one that keeps failing has to give a message, and an entry script that can not
 * start the page has to make it load anew. Routes that lose files are set in prepare when the
 * first load needs them, and after openPage when a later press does. The errors provoked this way
 * are listed in one pattern and passed to openPage as expected.
 */
import type { Page } from 'playwright-core'
import { expect } from 'vitest'
import { test } from './browserTest'
import { builtFile, readManifest } from './builtFile'
import { findSize } from './fillCart'
import { keepCart, keepCheckout, makeCart } from './openCart'
import { tokenOfFirst } from './signInFirst'

const dress = findSize('zhenskaya-odezhda/platya')
const titleOf = (page: Page) => page.getByRole('heading', { level: 1 }).textContent()
const expected = /Failed to (load|fetch)|ERR_|R0010|preload CSS|async component loader/

/** Lets the script of a source file fail the first few times that it is loaded. */
const lose = (page: Page, source: string, times: number) =>
  page.route(builtFile(source), route => route.abort('connectionreset'), { times })

/** Loses each script and stylesheet the first time that it is asked for: one on the line, the next behind a proxy. */
async function loseEachOnce(page: Page) {
  // Holds whole addresses, and each call of the function starts with an empty set, so every page
  // has its own losses.
  const lost = new Set<string>()
  // The extension has to end the address, so a request with a query after it is not matched and
  // goes through.
  await page.route(/\/assets\/\w+\.(js|css)$/, (route, request) => {
    if (lost.has(request.url())) return route.continue()
    lost.add(request.url())
    // The size already includes this file: the first makes it 1, which is odd, and breaks the
    // connection; the second makes it 2 and gets a 502.
    return lost.size % 2 ? route.abort('connectionreset') : route.fulfill({ status: 502 })
  })
}

test.for(['/brands', '/shops', '/catalog/zhenskaya-odezhda/platya', '/index.html#'])(
  '%s opens although each of its files is lost once',
  async (path, { openPage }) => {
    // The server draws the page for a desktop. On a phone's width, all of it wakes at once.
    const page = await openPage(path, { expected, prepare: loseEachOnce, width: 390 })
    // A stylesheet that has not loaded has no sheet. One that is disabled is left out of account,
    // since it need not be loaded.
    const hasStyles = () =>
      page.evaluate(() =>
        [...document.querySelectorAll<HTMLLinkElement>('link[rel=stylesheet]')].every(
          link => link.disabled || link.sheet,
        ),
      )
    await expect.poll(hasStyles).toBe(true)
    // The type stays "navigate", which shows that the page got its files back without loading
    // itself anew. The next test expects the opposite.
    expect(await page.evaluate(() => performance.getEntriesByType('navigation')[0])).toMatchObject({ type: 'navigate' })
  },
)

test.for([
  { title: 'its files are gone from the server', type: 'fetch', answer: { status: 404 } },
  // While a test intercepts requests, Chromium has no cache.
  { title: 'without a cache, the script is lost when it comes for the second time', type: 'script', answer: undefined },
])('a page that can not start loads anew: $title', async ({ type, answer }, { openPage }) => {
  // Allows one loss. After the reload the same file comes through; without this the page would
  // fail again each time.
  let isLost = false
  const prepare = (page: Page) =>
    page.route(builtFile('index.html'), (route, request) => {
      // The entry file can be asked for by a fetch as well as by a script element, and each case
      // loses it for one of the two.
      if (isLost || request.resourceType() !== type) return route.continue()
      isLost = true
      return answer ? route.fulfill(answer) : route.abort('connectionreset')
    })
  const page = await openPage('/brands', { expected, prepare })
  expect(await page.evaluate(() => performance.getEntriesByType('navigation')[0])).toMatchObject({ type: 'reload' })
})

test('each press from the cart to the order is answered although each file for it is lost once', async ({
  storefront,
  shop,
  openPage,
}) => {
  // The customer exists in the storefront, but the page gets no token, so signing in is one of the
  // steps on the way to the order.
  await storefront.signIn({ phone: '+7 900 123-45-67', password: 'velvet-32', firstname: 'Анна', lastname: 'Королёва' })
  const cart = await makeCart(shop.url, [dress])
  const page = await openPage('/cart', {
    savesData: true,
    width: 390,
    cookies: { 'cookie-policy-viewed': 'true' },
    expected,
    // The cart has to be stored and the losses in place before the page opens, or its first files
    // would arrive untouched.
    prepare: page => Promise.all([keepCart(page, cart), loseEachOnce(page)]),
  })
  // From here each control is pressed once. Nothing is repeated for a lost file, so a press that
  // was swallowed would leave the next step waiting for something that never comes.
  await page.getByTestId('goToCheckoutButton').tap()
  await page.getByLabel('Введите номер телефона').fill('9001234567')
  await page.getByLabel('Пароль *').fill('velvet-32')
  await page.keyboard.press('Enter')
  await page.getByRole('button', { name: 'Самовывоз' }).tap()
  await page.getByTestId('pickupAddress-0').tap()
  await page.getByTestId('buttonChosePoint').tap()
  await page.getByTestId('payment-method-cashondelivery').tap()
  await page.getByTestId('personalDetailAgreement').getByRole('checkbox').tap()
  await page.getByRole('button', { name: 'Оформить', exact: true }).last().tap()
  await page.getByText('Ваш заказ успешно создан').waitFor()
})

test('what is lost again and again says so, and the next press works', async ({ shop, openPage }) => {
  const page = await openPage('/registration', { expected, savesData: true })
  // Set after the page has opened, since this script is loaded by the press. Three requests in a
  // row fail, and the first press ends in the message; from the fourth on the script comes
  // through, and the same button works.
  await lose(page, 'src/data/modules/user/user.signIn.ts', 3)
  await page.getByLabel('Телефон').fill('9001234567')
  await page.getByTestId('getConfirmCodeButton').click()
  await page.getByText('Произошла сетевая ошибка').waitFor()
  await page.getByTestId('getConfirmCodeButton').click()
  await page.getByLabel('Цифра 1').waitFor()

  // Here the losses go into prepare, because the list of returns loads with the page and not with
  // a press.
  const prepare = (page: Page) => lose(page, 'src/data/modules/returns/returns.list.ts', 3)
  const token = await tokenOfFirst(shop.url)
  const returns = await openPage('/customer/returns?tab=process', { expected, token, prepare })
  await returns.getByText('Возвраты не загрузились').waitFor()
  await returns.getByRole('button', { name: 'Попробовать ещё раз' }).click()
  await returns.getByRole('link', { name: 'Подробнее о возврате' }).first().waitFor()
})

test('without a connection a tap on a link keeps the shop on the screen', async ({ openPage }) => {
  const page = await openPage('/brands', { expected, savesData: true })
  // The code for notices loads with the customer's first action.
  await page.mouse.move(300, 300)
  // The notice shows that the code for notices has arrived. Without a connection it could no
  // longer be fetched, and the message below depends on it.
  await page.getByText('Использование файлов Cookie').waitFor()
  await page.context().setOffline(true)
  await page.locator('#app a[href="/shops"]').first().click()
  await page.getByText('Страница не открылась').waitFor()
  // The old page is still there with its title, instead of the browser's own error page.
  expect(await titleOf(page)).toBe('Бренды')

  await page.context().setOffline(false)
  // The same link has to work again on the same page, without a reload in between.
  await page.locator('#app a[href="/shops"]').first().click()
  await expect.poll(() => new URL(page.url()).pathname).toBe('/shops')
})

test('content blockers, which go by words in addresses, find none in those of scripts, styles and pictures', () => {
  // Entries without stylesheets or assets get empty lists, so each entry gives at least its own
  // file.
  const files = Object.values(readManifest()).flatMap(({ file, css = [], assets = [] }) => [file, ...css, ...assets])
  // Guards the next line, which an empty or nearly empty manifest would pass without proving
  // anything.
  expect(files.length).toBeGreaterThan(200)
  expect(files.filter(file => /track|metri|gtm|analytic|banner|push/i.test(file))).toEqual([])
})

test.for([
  {
    path: '/checkout',
    prepare: (page: Page, url: string, token: string) => keepCheckout(page, url, token, [dress]),
    // Pairs of a button and what it has to bring up. Locators search at each use, so the pairs
    // stay valid across the reload that ends each round.
    find: (page: Page) =>
      [
        [page.getByRole('button', { name: 'Оформить' }).first(), page.getByText('Не выбран способ доставки').first()],
        [page.getByRole('button', { name: 'Доставка' }), page.getByText('Узнайте об условиях обслуживания')],
        [page.getByRole('button', { name: 'Покупатель' }), page.getByRole('heading', { name: 'Получатель' })],
      ] as const,
  },
  {
    path: '/cart',
    prepare: async (page: Page, url: string) => keepCart(page, await makeCart(url, [dress])),
    // The outcome is the login dialog, which is why the cart is opened without a token.
    find: (page: Page) =>
      [[page.getByTestId('accountButton').last(), page.getByRole('dialog', { name: 'Вход' })]] as const,
  },
])(
  '$path: a press without a connection says so, and counts once that is back',
  async ({ path, prepare, find }, { shop, openPage }) => {
    // The checkout alone needs a signed-in customer; for the cart, prepare gets an empty string
    // that it does not use.
    const token = path === '/checkout' ? await tokenOfFirst(shop.url) : undefined
    const page = await openPage(path, {
      savesData: true,
      width: 390,
      token,
      cookies: { 'cookie-policy-viewed': 'true' },
      expected,
      prepare: page => prepare(page, shop.url, token ?? ''),
    })
    const lostScripts: string[] = []
    // Listens once the page is open, so what counts is scripts lost during the presses below.
    page.on('requestfailed', request => request.resourceType() === 'script' && lostScripts.push(request.url()))
    const toast = page.getByText('Произошла сетевая ошибка')
    for (const [button, outcome] of find(page)) {
      await button.waitFor()
      // In the cart, the code for notices loads with the customer's first action.
      if (path === '/cart') await page.mouse.move(200, 300)
      // Whatever the page loads by itself has to be finished before the connection goes, or it
      // would be counted as a lost script.
      await page.waitForLoadState('networkidle')
      await page.context().setOffline(true)
      await button.tap()
      await toast.waitFor()
      await page.context().setOffline(false)
      await page.getByRole('button', { name: 'OK' }).tap()
      // The message has to be gone before the second tap, so that it can not lie over the button.
      await toast.waitFor({ state: 'detached' })
      await button.tap()
      await outcome.waitFor()
      // Each pair starts on a fresh page, so code that an earlier press loaded does not help the
      // next one.
      await page.reload()
    }
    // A press without a connection must not even try to import its script.
    expect(lostScripts, 'browsers would not ask for them again').toEqual([])
  },
)
