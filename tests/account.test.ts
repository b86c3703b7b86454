/*
 * Browser tests of the customer's account: its menu on narrow and wide screens, deleting an
 * address, saving a birthday, and the explanation of bonuses. Tests that take `storefront` get a
 * shop of their own, sign a customer in there and open the page with that token. The last one uses
 * the shared shop and gets its token from `tokenOfFirst`.
 */
import { devices, type Locator } from 'playwright-core'
import { expect } from 'vitest'
import { test } from './browserTest'
import { tokenOfFirst } from './signInFirst'

// By this, the server draws the page for a phone. The page itself notices its width only a moment after the start.
const { userAgent } = devices['Pixel 7']

test('on phones the account is a menu, and each page leads back to it', async ({ storefront, openPage }) => {
  const { token } = await storefront.signIn()
  // A width below 600 makes `openPage` turn touch on, without which `tap` throws.
  const page = await openPage('/customer', { token, width: 390, userAgent })
  await page.getByRole('link', { name: 'Промокоды' }).tap()
  await page.getByRole('heading', { name: 'Скидка 10%' }).waitFor()
  // `count` doesn't wait, so it has to come after the heading that shows the page has arrived.
  expect(await page.getByRole('navigation', { name: 'Меню личного кабинета' }).count()).toBe(0)
  await page.getByRole('heading', { name: 'Мои промокоды' }).tap()
  await page.getByRole('link', { name: 'Уведомления' }).tap()
  await page.getByText('посмотрите платья').waitFor()
  await page.goBack()
  await page.getByRole('link', { name: 'Промокоды' }).waitFor()
})

test('on wide screens the menu stands beside the page and knows which one it is', async ({ storefront, openPage }) => {
  const { token } = await storefront.signIn()
  const page = await openPage('/customer/returns/7', { token })
  const menu = page.getByRole('navigation', { name: 'Меню личного кабинета' })
  const current = menu.locator('[aria-current]')
  await expect.poll(() => current.allInnerTexts()).toEqual(['Возврат товаров'])
  await menu.getByRole('link', { name: 'Мои промокоды' }).click()
  await page.getByRole('heading', { name: 'Мои промокоды' }).click()
  // Read at once: the click on the heading has already waited for the new page.
  expect(new URL(page.url()).pathname).toBe('/customer/promocodes')
  await expect.poll(() => current.allInnerTexts()).toEqual(['Мои промокоды'])
})

test('who deletes an address by keyboard goes on among the others', async ({ storefront, openPage }) => {
  const person = { firstname: 'Анна', lastname: 'Королёва', telephone: '79000000001' }
  // Two addresses, so that one is left to receive the focus.
  const { token } = await storefront.signIn({ addresses: [71, 72].map(id => ({ ...person, id })) })
  const page = await openPage('/customer/address', { token })
  await page.locator('[data-testid=removeAddress]:enabled').first().press('Enter')
  await page.getByTestId('removeAddressSubmit').press('Enter')
  await page.locator('[data-testid=editingAddress]:focus').waitFor()
  expect(await page.getByTestId('editingAddress').count()).toBe(1)
})

test('a birthday of which a part is missing is not saved; one that was deleted is', async ({
  storefront,
  openPage,
}) => {
  const { token } = await storefront.signIn({ dob: '1990-03-10' })
  const page = await openPage('/customer/account', { token })
  const day = page.getByLabel('Дата рождения')
  const save = () => page.getByTestId('saveProfileData').click()
  // `press` focuses the field first; Backspace then empties one part of the date and leaves it
  // incomplete.
  await day.press('Backspace')
  await save()
  await page.getByText('Выберите корректный день').waitFor()
  // Each arrow moves on to the next part: with two more emptied, the whole date is gone, and the
  // message with it.
  for (const key of ['ArrowRight', 'Backspace', 'ArrowRight', 'Backspace']) await page.keyboard.press(key)
  await page.getByText('Выберите корректный день').waitFor({ state: 'hidden' })
  await save()
  await page.getByText('Данные пользователя успешно обновлены').waitFor()
  const saved = await storefront.getCalls('/api/user/change-me')
  // One entry for two saves: the incomplete date was never sent.
  expect(saved.map(({ body }) => (body as { customer: { dob: string } }).customer.dob)).toEqual([''])
})

test('who turns the phone while bonuses are explained can ask again', async ({ shop, openPage }) => {
  const page = await openPage('/customer/loyalty', { token: await tokenOfFirst(shop.url), width: 390, userAgent })
  const isShown = (text: Locator) => expect.poll(() => text.isVisible())
  const help = page.getByRole('button', { name: 'О бонусных рублях' })
  const text = page.locator('.loyalty-bottom-block').first()
  // The page starts at 390, so each round really changes the width: to 800, to 390, to 800 again.
  for (const width of [800, 390, 800]) {
    await help.tap()
    // Without this check, a text that never opened would pass the one below.
    await isShown(text).toBe(true)
    await page.setViewportSize({ width, height: 800 })
    await isShown(text).toBe(false)
  }
})
