/*
 * Checks the choice of a pickup point at the checkout. Two sizes are picked from the sample so
 * that one shop has the first and lacks the second; `openMap` puts them into a guest's cart, signs
 * the guest in on the way to the checkout and stops when the map shows its first button. The tests
 * then choose that shop on a narrow and a wide screen, or flood the list with points.
 */
import type { Page } from 'playwright-core'
import { expect } from 'vitest'
import { getProducts } from '../sample/assortment/products'
import { test as base } from './browserTest'
import { checkAccess } from './checkAccess'
import { keepCart, makeCart } from './openCart'

const shop = 'ТРЦ «Северный причал»'
const sizes = getProducts()
  .filter(
    ({ record, categories }) => record.price_rule! > 3000 && categories.some(({ slug }) => slug.includes('odezhda')),
  )
  .flatMap(({ sizes }) => sizes)
  .filter(({ inWarehouse }) => inWarehouse > 3)
const isInShop = ({ inShops }: (typeof sizes)[number]) => inShops.includes('VL102')
/**
 * The first line is in stock in the shop, the second is not, and both are plentiful in the
 * warehouse. That gives the 1 thing to take along and the 1 `.missing` expected below. If the
 * sample lost either kind, this line would throw.
 */
const lines = [sizes.find(isInShop)!, sizes.find(size => !isInShop(size))!].map(({ id }) => ({ childId: id }))

const cookies = { 'cookie-policy-viewed': 'true' }

/** Opens the map of pickup points, for a guest who has signed in on the way. */
const test = base.extend(
  'openMap',
  ({ storefront, shop: site, openPage }) =>
    async (width: number, prepare: (page: Page) => unknown = () => {}) => {
      await storefront.signIn({ lastname: 'Королёва', phone: '+7 900 123-45-67', password: 'velvet-32' })
      const cart = await makeCart(site.url, lines)
      const page = await openPage('/cart', { width, cookies, prepare: page => keepCart(page, cart) })
      // Called once the cart is open, but before the checkout asks for its points, so a route set
      // here still catches that answer.
      await prepare(page)
      await page.getByTestId('goToCheckoutButton').click()
      const form = page.locator('dialog[open]')
      await form.getByLabel('Введите номер телефона').fill('9001234567')
      await form.getByLabel('Пароль *').fill('velvet-32')
      await page.keyboard.press('Enter')
      await page.waitForURL('**/checkout')
      await page.getByTestId('shipping-method-pickup').click()
      await page.getByTestId('yandexMap').getByRole('button').first().waitFor()
      return page
    },
)

test.for([390, 1440])(
  'an order is fetched from a shop that lacks a part of it, %i px',
  async (width, { storefront, openMap }) => {
    const page = await openMap(width)
    await checkAccess(page, '.pickup-modal')

    await page.getByTestId('yandexMap').getByRole('button', { name: shop }).click()
    // Narrow screens show the chosen point with its parts first; from 768 px on, one button
    // approves it.
    if (width < 768) {
      await page.getByText('Забрать: 1 товар').waitFor()
      await page.getByRole('button', { name: 'Привезем под заказ со склада' }).tap()
      expect(await page.getByTestId('preselected-pickup-point').locator('.missing').count()).toBe(1)
      await checkAccess(page, '.pickup-modal')
      await page.getByTestId('buttonChosePoint').tap()
    } else await page.getByTestId('approvePickupPoint').click()

    await page.getByTestId('chosenAddressBlock').getByText('Ленинградское ш., 16').waitFor()
    await expect.poll(() => storefront.getCalls('/api/ext/bx-user/get/monocart')).toHaveLength(1)
  },
)

test('of thousands of points the list draws as many as are looked at', async ({ openMap }) => {
  const page = await openMap(1440, page =>
    page.route('**/pickup-points-info*', async route => {
      const response = await route.fetch()
      const { result } = await response.json()
      const [point] = result.stocks
      const stocks = Array.from({ length: 3000 }, (_, index) => ({ ...point, source_code: `point-${index}` }))
      await route.fulfill({ response, json: { result: { stocks } } })
    }),
  )
  const rows = page.getByTestId(/^pickupAddress-/)
  await expect.poll(() => rows.count()).toBe(30)
  // The last of the 30 rows drawn comes into view, which makes the list draw 30 more, not the
  // whole 3000.
  await rows.last().scrollIntoViewIfNeeded()
  await expect.poll(() => rows.count()).toBe(60)
})
