/*
 * Takes two customers through the shop from finding a thing to paying for it, while the storefront
 * speaks another dialect. The extended `storefront` switches the dialect before the test begins
 * and looks through the recorded calls after it ends, so a flawed or unknown call fails the test
 * as well. `putIntoCart` and `order` hold the steps that both customers share. Between them, some
 * steps load a page afresh, where nothing kept in memory survives.
 */
import type { Page } from 'playwright-core'
import { expect } from 'vitest'
import { findProducts } from '../sample/assortment/findProducts'
import { test as base } from './browserTest'
import { tokenOfFirst } from './signInFirst'

/** The storefront uses other words, as a real one may. It also checks the app's calls, which must have no flaws. */
const test = base.extend('storefront', async ({ storefront, onTestFinished }) => {
  await storefront.speakOtherwise()
  onTestFinished(async () => {
    expect(await storefront.getFlaws()).toEqual([])
    expect(await storefront.getUnknownCalls()).toEqual([])
  })
  return storefront
})

/** Without this, the notice about cookies would cover buttons. */
const cookies = { 'cookie-policy-viewed': 'true' }
const atBank = (page: Page) => page.waitForURL('**/media/bank/**')

/**
 * Expects that a tap has just led towards a product. The new label of the button is awaited
 * because callers then leave by `goto`, which could cut off a call still under way.
 */
async function putIntoCart(page: Page) {
  await page.waitForURL('**/product/**')
  await page.getByTestId('addToCart').tap()
  await page.getByText('Перейти в корзину').first().waitFor()
}

/**
 * Expects the checkout with an address already chosen. It does not wait for what follows, since
 * that differs: the guest's two parcels are paid one by one, the customer's order goes straight to
 * the bank.
 */
async function order(page: Page) {
  await page.getByTestId('chosenAddressBlock').getByText('Тверская').waitFor()
  await page.getByTestId('payment-method-rbs').tap()
  await page.getByTestId('personalDetailAgreement').getByRole('checkbox').tap()
  await page.getByRole('button', { name: 'Оплатить', exact: true }).last().tap()
}

test('a guest finds things on the home page and by a search, likes one, and pays two parcels', async ({
  storefront,
  openPage,
}) => {
  await storefront.signIn({ phone: '+7 900 123-45-67', password: 'velvet-32' })
  const page = await openPage('/', { width: 390, cookies })
  await page.getByRole('button', { name: 'Женщинам' }).tap()
  const isThere = ({ sizes }: { sizes: { inWarehouse: number }[] }) => sizes.some(({ inWarehouse }) => inWarehouse)
  // The sample is asked directly, so the test knows a product of the category without reading the
  // page. A warehouse stock of 0 counts as not there.
  const { record } = findProducts({ categoryIds: [101], isHideOutOfStock: true, sort: 'new' }, 1).find(isThere)!
  await page.locator(`.product-segment a[href="/product/${record.url_key}"]`).first().tap()
  await page.getByTestId('addToWishlistInProduct').tap()
  await putIntoCart(page)
  await page.goto('/wishlist')
  await page.locator(`[data-testid^=wishlist-product-tile-] a[href*="${record.url_key}"]`).first().waitFor()

  await page.getByTestId('searchIconInHeader').tap()
  await page.getByTestId('searchPanelInput').fill('ботинки')
  await page.getByRole('list', { name: 'Найденные товары' }).getByRole('link').first().tap()
  await putIntoCart(page)
  await page.goto('/cart')
  await page.getByTestId('goToCheckoutButton').tap()
  const form = page.locator('dialog[open]')
  await form.getByLabel('Введите номер телефона').fill('9001234567')
  await form.getByLabel('Пароль *').fill('velvet-32')
  await page.keyboard.press('Enter')
  await page.waitForURL('**/checkout')
  await page.getByRole('button', { name: 'Самовывоз' }).tap()
  await page.getByTestId('pickupAddress-0').tap()
  await page.getByTestId('buttonChosePoint').tap()
  await order(page)
  // Both cards keep their places: once the parcel at index 0 is paid, the second is still found at
  // index 1.
  for (const index of [0, 1]) {
    await page.getByTestId('createdOrder').nth(index).getByRole('button', { name: 'Оплатить' }).tap()
    await atBank(page)
    await page.getByRole('button', { name: 'Оплатить' }).tap()
    await page.waitForURL('**/checkout/payment')
  }
  await page.getByRole('heading', { name: 'Ваш заказ полностью оплачен' }).waitFor()
})

// Vitest sets up a fixture when a test asks for it, so naming `storefront` makes sure of the
// dialect and of the check at the end.
test('a customer orders from a listing, sees the order among the others, and sends one back', async ({
  storefront: _,
  shop,
  openPage,
}) => {
  const page = await openPage('/catalog/zhenskaya-odezhda/platya', {
    width: 390,
    cookies,
    token: await tokenOfFirst(shop.url),
  })
  await page.locator('main a[href*="/product/"]').first().tap()
  await putIntoCart(page)
  await page.goto('/cart')
  await page.getByTestId('goToCheckoutButton').tap()
  await page.waitForURL('**/checkout')
  await order(page)
  await atBank(page)
  await page.getByRole('button', { name: 'Оплатить' }).tap()
  await page.waitForURL('**/checkout/payment/success')

  for (const [path, text] of Object.entries({
    account: '14.05.1990',
    loyalty: '230 000 руб.',
    reviews: 'История отзывов 6',
    requisites: 'Добавить новые реквизиты',
    promocodes: 'MINUS1000',
    'push-notifications': 'Новая коллекция уже здесь',
    'returns?tab=process': 'Возврат №R00000226',
  })) {
    await page.goto(`/customer/${path}`)
    await page.getByText(text).first().waitFor()
    // Finds references left undecoded in the visible text, such as `&nbsp;` or `&#171;`. A lone &
    // passes.
    expect(await page.locator('body').innerText(), 'character references').not.toMatch(/&#?\w+;/)
  }
  await page.goto('/customer/order-history')
  await page.getByRole('tab', { name: 'Текущие заказы (8)' }).waitFor()
  await page.goto('/customer/order-view/order_id/142')
  await page.getByTestId('create-return').tap()
  await page.getByTestId('return-item-0').waitFor()
})
