/*
 * Walks through registration and password sign-in as a customer does, in a real browser. The
 * `storefront` fixture is the other end: it holds the customer and the one-time code, and lists
 * the calls it received, so the tests can compare what was typed with what was sent.
 */
import type { Page } from 'playwright-core'
import { expect } from 'vitest'
import { userTokenKey } from '@/data/storage/userKeys'
import { getProducts } from '../sample/assortment/products'
import { test } from './browserTest'

/**
 * The tests type this number as `8 900 123 45 67` and `9001234567`; the registration has to send
 * it in this notation.
 */
const phone = '+7 (900) 123-45-67'
const password = 'velvet-32'
const pathOf = (page: Page) => new URL(page.url()).pathname

test('a new customer registers over a product and reads a text on the way', async ({ storefront, openPage }) => {
  const product = `/product/${getProducts()[0].record.url_key}`
  const page = await openPage(product, { width: 390 })
  const form = page.locator('dialog[open]')
  await page.evaluate(() => scrollTo(0, 900)) // shows the tab bar
  await page.getByRole('button', { name: 'Личный кабинет' }).tap()
  await form.getByText('Еще не зарегистрированы?').tap()
  await form.getByLabel('Телефон').fill('8 900 123 45 67')
  await page.keyboard.press('Enter')
  await form.getByLabel('Цифра 1').waitFor()
  // The keys go to whatever has the focus, so the first digit's field must have taken it by
  // itself.
  await page.keyboard.type((await storefront.getCode(phone))!)
  await page.keyboard.press('Enter')

  await form.getByLabel('Имя').fill('алёна')
  await form.getByLabel('Фамилия').fill('Римская-Корсакова')
  await form.getByText('Женский').tap()
  await form.getByLabel('Дата рождения').fill('05.03.1991')
  await form.getByLabel('Эл. почта').fill('alyona@example.com')
  const link = form.getByRole('link', { name: 'пользовательское соглашение' })
  await link.tap()
  await page.getByRole('dialog', { name: 'Пользовательское соглашение' }).getByText('Публичная оферта').waitFor()
  await page.keyboard.press('Escape')
  // Escape may close only the text. The form below it stays, with the focus back on the link and
  // the name still filled in.
  await expect.poll(() => link.evaluate(link => link === document.activeElement)).toBe(true)
  expect(await form.getByLabel('Имя').inputValue()).toBe('Алёна')

  const terms = form.locator('#terms')
  expect(await terms.isChecked()).toBe(false)
  await terms.check()
  await form.getByRole('button', { name: 'Зарегистрироваться' }).tap()
  await page.getByRole('button', { name: 'Хорошо' }).tap()
  await expect.poll(() => page.locator('dialog').count()).toBe(0)
  expect(pathOf(page)).toBe(product)
  // The call carries converted values: 05.03.1991 becomes 1991-03-05. A second call would fail the
  // comparison, too.
  expect(await storefront.getCalls('/api/user/join-loyalty-program')).toMatchObject([
    { body: { firstname: 'Алёна', dob: '1991-03-05', gender: 2, phone_number: phone } },
  ])
})

test('a customer signs in, is still there after a reload, and signs out, in all tabs', async ({
  storefront,
  openPage,
}) => {
  await storefront.signIn({ phone, password })
  const page = await openPage('/customer/account/login')
  // Both tabs share one browser context and so its storage. Nobody touches this one again: it has
  // to follow the first by itself.
  const other = await page.context().newPage()
  await other.goto('/customer/account/login')
  await page.getByLabel('Введите номер телефона').fill('9001234567')
  await page.getByLabel('Пароль *').fill(password)
  await page.keyboard.press('Enter')
  await page.waitForURL('**/customer/account')
  await page.reload()
  await page.getByTestId('myAccount').waitFor()
  expect(pathOf(page)).toBe('/customer/account')
  await other.waitForURL('**/customer/account')

  // Customers who are signed in don't get the sign-in page.
  await page.goto('/customer/account/login')
  await page.waitForURL('**/customer/account')

  const logout = page.getByTestId('logout-accountButton')
  const icon = page.getByRole('button', { name: 'Открыть личный кабинет' })
  // Each hover is a pixel further (10, 11 … 39, 0, 1 …), so the pointer really moves, also if the
  // first moves came before the page listened.
  for (let x = 10; !(await logout.isVisible()); x++) await icon.hover({ position: { x: x % 40, y: 10 } })
  await logout.click()
  await expect.poll(() => page.evaluate(key => localStorage.getItem(key), userTokenKey)).toBeNull()
  // Matches just the start page: nothing follows the slash after the port.
  await page.waitForURL(/:\d+\/$/)
  await other.waitForURL(/:\d+\/$/)
  await page.goto('/customer/account')
  await page.waitForURL(/:\d+\/$/)
})
