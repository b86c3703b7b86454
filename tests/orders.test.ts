/*
 * Drives the order pages of a signed-in customer in a browser. Two tests make the page and the
 * storefront disagree, once through a lost answer and once through a second tab, and check that
 * the page finds its way back to the true state. The third swaps the answers on their way to the
 * page for thirty long-named things and measures the layout. `expected` carries the status that a
 * test provokes itself.
 */
import type { Page } from 'playwright-core'
import { expect } from 'vitest'
import { test } from './browserTest'
import { checkAccess } from './checkAccess'
import { tokenOfFirst } from './signInFirst'

const press = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).click()

test('an order is followed, cancelled once though the answer is lost, and counted anew', async ({
  storefront,
  shop,
  openPage,
}) => {
  const page = await openPage('/customer/order-history', {
    token: await tokenOfFirst(shop.url),
    width: 390,
    expected: /504/,
  })
  // The number in the tab's name is part of the check: one order cancelled must turn 7 into 6
  // below.
  await page.getByRole('tab', { name: 'Текущие заказы (7)' }).waitFor()
  await page.getByTestId('go-into-order-history-card').first().tap()
  await page.getByRole('heading', { name: 'Статус заказа' }).waitFor()
  await press(page, 'Условия возврата')
  await press(page, 'Вещь с дефектом')
  await checkAccess(page, 'dialog[open]')
  await page.keyboard.press('Escape')

  const path = '/api/ext/bx-user/cancel-order'
  // The fault is spent after one call, so a repeated cancellation would get through and be
  // counted. The single call found below shows that the app did not send it twice.
  await storefront.addFault({ path, do: 'lose', status: 504, times: 1 })
  await press(page, 'Отменить заказ')
  await press(page, 'Да')
  await page.getByText('скоро будет отменен').waitFor()
  await page.getByText('Отменён').first().waitFor()
  expect(await page.getByRole('button', { name: /Оплатить заказ|Отменить заказ/ }).count()).toBe(0)
  expect(await storefront.getCalls(path)).toHaveLength(1)

  await page.getByRole('link', { name: 'К списку заказов' }).tap()
  await page.getByRole('tab', { name: 'Текущие заказы (6)' }).waitFor()
  await page.getByRole('tab', { name: 'Завершенные заказы (31)' }).waitFor()
})

test('an order is open in two tabs: what was paid in one can’t be paid in the other', async ({
  storefront: _,
  shop,
  openPage,
}) => {
  const path = '/customer/order-view/order_id/150'
  const page = await openPage(path, { token: await tokenOfFirst(shop.url), expected: /400/ })
  await page.getByRole('button', { name: 'Оплатить заказ' }).waitFor()

  // A page of the same context shares cookies and storage with the first, so it is opened without
  // a token. The first tab is not reloaded and still offers the payment.
  const other = await page.context().newPage()
  await other.goto(path)
  await press(other, 'Оплатить заказ')
  await other.waitForURL('**/media/bank/**')
  await press(other, 'Оплатить')
  await other.waitForURL('**/checkout/payment/success')
  await other.getByText('VL00000150').waitFor()

  await press(page, 'Оплатить заказ')
  await page.getByText('Ваш заказ № VL00000150 оплачен').waitFor()
  await page.getByRole('button', { name: 'Оплатить заказ' }).waitFor({ state: 'detached' })
})

test('thirty things with long names fit each screen, in an order and on their way back', async ({
  storefront: _,
  shop,
  openPage,
}) => {
  // 74 letters without a space leave no ordinary place to break the line, and the character
  // references must come out as « and ».
  const name = `${'Платьесдлиннымрукавомизшерстянойткани'.repeat(2)} &laquo;Тишина&raquo;`
  const fill = (order: { items: object[] }) => {
    order.items = Array.from({ length: 30 }, (_, id) => ({ ...order.items[0], item_id: id + 1, name }))
  }
  const page = await openPage('/customer/order-view/order_id/142', {
    token: await tokenOfFirst(shop.url),
    prepare: page =>
      page.route(/orders\/liteData|get-new-request-form-info/, async route => {
        const response = await route.fetch()
        const json = await response.json()
        Object.values<{ items: object[] }>(json.result.orders ?? json.result.items).forEach(fill)
        await route.fulfill({ response, json })
      }),
  })
  async function checkWidths() {
    // Counting starts at 0, so this is the thirtieth name: measuring waits until all the things
    // are drawn.
    await page.getByText('«Тишина»').nth(29).waitFor()
    for (const width of [390, 768, 1024, 1440]) {
      await page.setViewportSize({ width, height: 800 })
      // Anything above 0 would mean that the page can be scrolled sideways.
      expect(await page.evaluate(() => document.documentElement.scrollWidth - innerWidth), `${width} px`).toBe(0)
      const title = page.getByRole('heading', { name: '«Тишина»' }).first()
      await expect.poll(async () => (await title.boundingBox())?.width, { message: `${width} px` }).toBeGreaterThan(130)
    }
    await checkAccess(page)
  }
  await checkWidths()
  await page.getByTestId('create-return').click()
  await checkWidths()
})
