/*
 * Checks who may open the pages of a customer and the checkout, and where the others end up. The
 * tests sign in at the sample storefront for a token and hand it to the page; an empty or outdated
 * one stands for a visitor without a session. What counts is the address at which the page comes
 * to rest, and what is left in its localStorage.
 */
import type { Page } from 'playwright-core'
import { expect, inject } from 'vitest'
import { controls } from '../sample/controls'
import { test } from './browserTest'

const storefront = () => controls(inject('storefrontUrl'))
const pathOf = (page: Page) => new URL(page.url()).pathname

test.for(['/customer/account', '/customer/order-history'])(
  '%s opens for the customer, after a reload too',
  async (path, { openPage }) => {
    const { token } = await storefront().signIn()
    const page = await openPage(path, { token })
    await page.getByTestId('myAccount').waitFor()
    await page.reload()
    await page.getByTestId('myAccount').waitFor()
    expect(pathOf(page)).toBe(path)
  },
)

test('the checkout opens with what this device keeps of it, and without that leads to the cart', async ({
  openPage,
}) => {
  const { token } = await storefront().signIn()
  const cart = JSON.stringify({ quote_id: 7, items: [] })
  const page = await openPage('/checkout', {
    token,
    // An init script runs before the page's own scripts, so the cart is already stored when the
    // app starts.
    prepare: page => page.addInitScript(cart => localStorage.setItem('shop/checkout/chosen-cart', cart), cart),
  })
  await page.getByTestId('checkout-main').waitFor()

  const other = await openPage('/checkout', { token })
  await other.waitForURL(/\/cart$/)
})

test.for([
  ['a guest', '/customer/account', ''],
  ['a guest', '/checkout', ''],
  ['whose session is over', '/customer/order-history', 'outdated'],
  ['whose session is over', '/checkout', 'outdated'],
] as const)('%s is led away from %s', async ([, path, token], { openPage }) => {
  const page = await openPage(path, { token, expected: /401/ })
  // Matches the start page alone: the port must be followed by the last slash, so ":3000/" fits
  // and ":3000/cart" does not.
  await page.waitForURL(/:\d+\/$/)
  await page.getByRole('heading', { level: 1 }).waitFor({ state: 'attached' }) // the heading is there, but not visible
  expect(await page.evaluate(() => localStorage.getItem('shop/user/current-token'))).toBeNull()
})

test('a storefront that is away is no reason to turn a customer away', async ({ openPage }) => {
  const { token } = await storefront().signIn()
  const page = await openPage('/customer/account', {
    token,
    expected: /Failed to load/,
    // With times: 1 only the first request gets the 503, so the press on the retry button below
    // reaches the storefront.
    prepare: page => page.route('**/api/user/me?*', route => route.fulfill({ status: 503 }), { times: 1 }),
  })
  await page.getByRole('button', { name: 'Попробовать ещё раз' }).click()
  await page.getByTestId('myAccount').waitFor()
  expect(pathOf(page)).toBe('/customer/account')
})
