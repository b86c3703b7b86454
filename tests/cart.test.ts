/*
 * Takes carts through the cart page and, for a guest, on into the checkout. Each test makes a cart
 * on the shop's server with `makeCart` and hands it to the browser with `keepCart` before the page
 * opens, so the page loads with its lines already there. Where the server has to know a customer
 * or fail on demand, `storefront` is told so before the step that depends on it.
 */
import { expect } from 'vitest'
import { getProducts } from '../sample/assortment/products'
import { test } from './browserTest'
import { checkAccess } from './checkAccess'
import { findSize } from './fillCart'
import { findShifts } from './findShifts'
import { keepCart, makeCart } from './openCart'

const dress = findSize('zhenskaya-odezhda/platya')
const boots = findSize('zhenskaya-obuv/botinki')
const bag = findSize('zhenskie-aksessuary/sumki')

/** Without this, the notice about cookies would cover the button. */
const cookies = { 'cookie-policy-viewed': 'true' }

test.for([390, 768, 1200, 1440])(
  'thirty lines come without moving anything, %i px',
  async (width, { openPage, shop }) => {
    // Takes the first size of a product, and leaves the product out if there is no more than one
    // piece of that size. Thus the thirty lines belong to thirty products.
    const sizes = getProducts().flatMap(({ sizes }) => sizes.slice(0, 1).filter(({ inWarehouse }) => inWarehouse > 1))
    const childIds = sizes.slice(0, 30).map(({ id }) => ({ childId: id }))
    const cart = await makeCart(shop.url, childIds)
    const page = await openPage('/cart', { width, cookies, prepare: page => keepCart(page, cart) })
    // The numbers start at 0, so this is the last of the thirty lines.
    await page.getByTestId('available-product-29').waitFor()
    expect(await findShifts(page)).toEqual([])
    // Nothing sticks out sideways: the content is just as wide as the window.
    expect(await page.evaluate(() => document.documentElement.scrollWidth)).toBe(width)
    await checkAccess(page)
  },
)

test('a guest signs in on the way and finds the order in the checkout', async ({ storefront, shop, openPage }) => {
  await storefront.signIn({ phone: '+7 900 123-45-67', password: 'velvet-32' })
  const cart = await makeCart(shop.url, [dress, boots, bag])
  const page = await openPage('/cart', { width: 390, cookies, prepare: page => keepCart(page, cart) })
  // Takes the second line out of the order, and the next tap adds a piece to the first. Three
  // lines with one piece each become 3 - 1 + 1 = 3 pieces, which the button must show before its
  // sum is read.
  await page.getByTestId('available-product-checkbox').nth(1).getByRole('checkbox').tap()
  await page.getByTestId('increaseQty').first().tap()
  const button = page.getByTestId('goToCheckoutButton')
  await expect.poll(() => button.textContent()).toContain('3 товара')
  // The digits of a sum are grouped with no-break spaces, so these belong to the number. The
  // checkout has to show the same text.
  const [sum] = (await button.textContent())!.match(/[\d\u00a0]+ ₽/)!

  await button.tap()
  const form = page.locator('dialog[open]')
  await form.getByLabel('Введите номер телефона').fill('9001234567')
  await form.getByLabel('Пароль *').fill('velvet-32')
  await page.keyboard.press('Enter')
  await page.waitForURL('**/checkout')
  // Runs twice: the first round checks the checkout as reached from the cart, the second after a
  // reload, when the page has to get the sum anew.
  for (const _ of 'ab') {
    await page.getByTestId('grandTotal').getByText(sum).waitFor()
    await page.reload()
  }
})

test('the keyboard changes the cart, and what can’t be changed says why', async ({ storefront, shop, openPage }) => {
  const cart = await makeCart(shop.url, [dress, boots])
  const page = await openPage('/cart', { cookies, expected: /500/, prepare: page => keepCart(page, cart) })
  const more = page.getByTestId('increaseQty').first()
  await more.focus()
  await page.keyboard.press('Enter')
  await expect.poll(() => page.getByTestId('currentQty').first().textContent()).toBe('2')
  // The button is marked as disabled while a change is on its way, so the next press has to wait.
  // With `aria-disabled` it keeps the focus, which the real `disabled` could take away from
  // somebody at the keyboard.
  await expect.poll(() => more.getAttribute('aria-disabled')).toBe('false')
  expect(await more.evaluate(button => button === document.activeElement)).toBe(true)

  // Spoils just the next change of a quantity, so the removals below work again.
  await storefront.addFault({ path: '/api/ext/bx-basket/items-qty', do: 'fail', times: 1 })
  await page.keyboard.press('Enter')
  await page.locator('.notification.error').waitFor()
  // Read after the notice has come, when the failed change is over: the quantity is still what the
  // server last accepted.
  expect(await page.getByTestId('currentQty').first().textContent()).toBe('2')

  await page.getByTestId('removeProduct').first().click()
  await page.getByRole('dialog').getByRole('button', { name: 'Да' }).click()
  await page.getByText('был удалeн из корзины').waitFor()
  expect(await page.locator('.cart-product').count()).toBe(1)
  await page.getByTestId('clearCart').click()
  await page.getByTestId('clearCartModalSubmit').click()
  await page.getByRole('heading', { name: 'Ваша корзина пустая' }).waitFor()
})

test('the way to the top never lies on a button', async ({ shop, openPage }) => {
  const cart = await makeCart(shop.url, [dress, boots, bag])
  const page = await openPage('/cart', { width: 390, cookies, prepare: page => keepCart(page, cart) })
  const toTop = page.getByRole('button', { name: 'В начало страницы' })
  const apply = page.getByTestId('coupon-button')
  await apply.waitFor()
  /** Scrolls until the coupon's button is so many pixels above the lower edge of the window. */
  const show = (room: number) =>
    apply.evaluate((button, room) => scrollBy(0, button.getBoundingClientRect().bottom - innerHeight + room), room)

  await show(400)
  await toTop.waitFor()
  // Here the coupon's button comes down to the height of the round one, which has to give way, and
  // to return once there is room again.
  await show(170)
  await toTop.waitFor({ state: 'hidden' })
  await show(400)
  await toTop.waitFor()
})
