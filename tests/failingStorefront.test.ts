/*
 * Checks what a customer sees when the storefront fails, answers late or sends rubbish. Each test
 * adds a fault for a path before it opens the page, so that the fault already meets the first
 * requests. Then it looks for a heading, a retry button or content that arrives later.
 */
import { expect } from 'vitest'
import type { Fault } from '../sample/Shop'
import { test } from './browserTest'

/**
 * The path is left out because the test below sets the same one for every fault. Only the delay
 * still leads to the heading of the page itself, as two seconds are waited out.
 */
const faults: (Omit<Fault, 'path'> & { heading: string })[] = [
  { do: 'fail', heading: 'Страница не загрузилась' },
  { do: 'lose', heading: 'Страница не загрузилась' },
  { do: 'rubbish', heading: 'Страница не загрузилась' },
  { do: 'delay', ms: 2_000, heading: 'Адреса магазинов «Вельмора»' },
]

test.for(faults)(
  'the shop opens while its storefront answers with $do',
  async ({ heading, ...fault }, { storefront, openPage }) => {
    await storefront.addFault({ path: '/', ...fault })
    const page = await openPage('/shops', { expected: /Failed to load resource/ })
    await page.getByRole('heading', { level: 1, name: heading }).waitFor()
  },
)

test('the browser asks for the menus that the server did not get', async ({ storefront, openPage }) => {
  const menu = '/es/cms-block/identifier/vl_header'
  // Only the first call fails. That is the server's while it draws the page, and the second is the
  // browser's own, hence the two calls expected below.
  await storefront.addFault({ path: menu, do: 'fail', times: 1 })
  await openPage('/brands')
  await expect.poll(async () => (await storefront.getCalls(menu)).length).toBe(2)
})

test('a product that does not load leaves a phone its header and tabs', async ({ storefront, openPage }) => {
  await storefront.addFault({ path: '/elastic/product/load-product-page', do: 'fail' })
  const page = await openPage('/product/sample-plain', { width: 390, expected: /Failed to load resource/ })
  const menu = page.getByRole('button', { name: 'Открыть меню' })
  await menu.waitFor()
  // A trial checks that the link could be tapped, that is visible and not covered, without tapping
  // it and leaving the page.
  await page.getByRole('link', { name: 'Главная страница' }).last().tap({ trial: true })
  // The fault has no limit of times, so it has to go before the retry, or that would fail as well.
  await storefront.reset()
  await page.getByRole('button', { name: 'Попробовать ещё раз' }).tap()
  await page.getByTestId('product-page').waitFor()
  await menu.waitFor({ state: 'hidden' })
})

/** Here, the server waits no longer than it does by default. */
const impatient = test.extend('settings', { RENDER_TIMEOUT: '3000' })

impatient.for(['/product/sample-plain', '/catalog/zhenskaya-odezhda/platya'])(
  '%s: what the server had to draw without its data comes alive as it was drawn, and then shows what has come',
  async (path, { storefront, openPage }) => {
    await storefront.addFault({ path: '/', do: 'delay', ms: 700 })
    const page = await openPage(path)
    await page.waitForLoadState('networkidle')
    // Real movements of the mouse and wheel, as a customer makes them, come before the footer is
    // looked for.
    await page.mouse.move(30, 300)
    await page.mouse.wheel(0, 100)
    await page.locator('#footer').scrollIntoViewIfNeeded()
    await page.getByRole('navigation', { name: 'Разделы сайта' }).getByRole('link').first().waitFor()
  },
)
