import type { Page, Route } from 'playwright-core'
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
async function lose(page: Page, source: string, times = 1) {
  const lost = { count: 0 }
  const abort = (route: Route) => {
    lost.count++
    return route.abort('connectionreset')
  }
  await page.route(builtFile(source), abort, { times })
  return lost
}

test.for([
  ['the app itself', '/brands', 'index.html'],
  ['the script of the page', '/shops', 'src/content/shops/OurAddressesPage.vue'],
  ['the script that prepares a page', '/index.html#', 'src/app/startUnrendered.ts'],
  ['the main part of a listing', '/catalog/zhenskaya-odezhda/platya', 'src/catalog/Brand.vue'],
] as const)('lost once on the way, %s is asked for again', async ([, path, source], { openPage }) => {
  let lost = { count: 0 }
  const prepare = async (page: Page) => {
    lost = await lose(page, source)
  }
  // The server draws the page for a desktop. On a phone's width, all of it wakes at once.
  await openPage(path, { expected, prepare, width: 390 })
  expect(lost.count).toBe(1)
})

test('a press is answered although the script for it is lost once on the way', async ({ openPage }) => {
  const page = await openPage('/brands', { expected, savesData: true, width: 390 })
  const lost = await lose(page, 'src/account/signIn/LoginPage.vue')
  await page.getByTestId('accountButton').last().tap()
  await page.getByLabel('Введите номер телефона').waitFor()
  expect(lost.count).toBe(1)
})

test('what is lost again and again says so, and the next press works', async ({ shop, openPage }) => {
  const page = await openPage('/registration', { expected, savesData: true })
  await lose(page, 'src/data/modules/user/user.signIn.ts', 3)
  await page.getByLabel('Телефон').fill('9001234567')
  await page.getByTestId('getConfirmCodeButton').click()
  await page.getByText('Произошла сетевая ошибка').waitFor()
  await page.getByTestId('getConfirmCodeButton').click()
  await page.getByLabel('Цифра 1').waitFor()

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
  await page.getByText('Использование файлов Cookie').waitFor()
  await page.context().setOffline(true)
  await page.locator('#app a[href="/shops"]').first().click()
  await page.getByText('Страница не открылась').waitFor()
  expect(await titleOf(page)).toBe('Бренды')

  await page.context().setOffline(false)
  await page.locator('#app a[href="/shops"]').first().click()
  await expect.poll(() => new URL(page.url()).pathname).toBe('/shops')
})

test('content blockers, which go by words in addresses, find none in those of scripts, styles and pictures', () => {
  const files = Object.values(readManifest()).flatMap(({ file, css = [], assets = [] }) => [file, ...css, ...assets])
  expect(files.length).toBeGreaterThan(200)
  expect(files.filter(file => /track|metri|gtm|analytic|banner|push/i.test(file))).toEqual([])
})

test.for([
  {
    path: '/checkout',
    prepare: (page: Page, url: string, token: string) => keepCheckout(page, url, token, [dress]),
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
    find: (page: Page) =>
      [[page.getByTestId('accountButton').last(), page.getByRole('dialog', { name: 'Вход' })]] as const,
  },
])(
  '$path: a press without a connection says so, and counts once that is back',
  async ({ path, prepare, find }, { shop, openPage }) => {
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
    page.on('requestfailed', request => request.resourceType() === 'script' && lostScripts.push(request.url()))
    const toast = page.getByText('Произошла сетевая ошибка')
    for (const [button, outcome] of find(page)) {
      await button.waitFor()
      // In the cart, the code for notices loads with the customer's first action.
      if (path === '/cart') await page.mouse.move(200, 300)
      await page.waitForLoadState('networkidle')
      await page.context().setOffline(true)
      await button.tap()
      await toast.waitFor()
      await page.context().setOffline(false)
      await page.getByRole('button', { name: 'OK' }).tap()
      await toast.waitFor({ state: 'detached' })
      await button.tap()
      await outcome.waitFor()
      await page.reload()
    }
    expect(lostScripts, 'Firefox would not ask for them again').toEqual([])
  },
)
