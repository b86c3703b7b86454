import { expect } from 'vitest'
import { test } from './browserTest'

test('on phones the account is a menu, and each page leads back to it', async ({ storefront, openPage }) => {
  const { token } = await storefront.signIn()
  const page = await openPage('/customer', { token, width: 390 })
  await page.getByRole('link', { name: 'Промокоды' }).tap()
  await page.getByRole('heading', { name: 'Скидка 10%' }).waitFor()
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
  expect(new URL(page.url()).pathname).toBe('/customer/promocodes')
  await expect.poll(() => current.allInnerTexts()).toEqual(['Мои промокоды'])
})
