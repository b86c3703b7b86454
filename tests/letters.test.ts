/*
 * Follows the links that customers get in letters, one for a new password and one that confirms an
 * e-mail address. Each test makes the customer in the storefront, asks for the letter through the
 * page, and builds the link from the token or hash that the storefront holds. Several pages are
 * open at once, because the customer who asks, the one who follows the link and the one who comes
 * too late see different things. The steps have their order: a link can be built once its letter
 * has been requested.
 */
import type { Page } from 'playwright-core'
import { expect } from 'vitest'
import { test } from './browserTest'

const phone = '+7 (900) 123-45-67'
const email = 'anna.k@example.com'
const password = 'velvet-32'
/**
 * Cuts everything up to the port and keeps the path with its query, so a token left in the address
 * would show in a comparison.
 */
const addressOf = (page: Page) => page.url().replace(/^.*:\d+/, '')

test('a letter’s link sets a new password, once, and leaves the address', async ({ storefront, openPage }) => {
  const { token } = await storefront.signIn({ phone, email })
  // A 401 is expected because the sessions are dropped below while this page still holds its
  // token.
  const page = await openPage('/customer/account', { token, expected: /401/ })
  await page.getByTestId('userFirstName').waitFor()
  const guest = await openPage('/customer/account/reset-password')
  await guest.getByLabel('Введите электронную почту или телефон').fill(email)
  await guest.keyboard.press('Enter')
  await guest.getByText('вы получите письмо').waitFor()
  await storefront.forget('sessions') // the browser still knows its customer

  const link = `/customer/account/createpassword?id=${email}&token=${await storefront.getPasswordToken(email)}`
  async function setPassword(page: Page) {
    await page.getByLabel('Новый пароль', { exact: true }).fill(password)
    // The field can already be filled here, and by now the id and the token must be gone from the
    // address.
    expect(addressOf(page)).toBe('/customer/account/createpassword')
    await page.getByLabel('Подтвердите новый пароль').fill(password)
    await page.keyboard.press('Enter')
  }
  // Opens the link while it is still good and leaves the form waiting. The other page then uses
  // the link up, so this form is sent too late.
  const late = await openPage(link, { width: 390 })
  await late.getByLabel('Новый пароль', { exact: true }).waitFor()
  await page.goto(link)
  await setPassword(page)
  await page.getByRole('heading', { name: 'Мои данные' }).waitFor()

  await setPassword(late)
  await late.getByText('ссылки на изменение пароля истек').waitFor()
  // The address no longer carries the token, so after a reload there is nothing to set a password
  // with, and the login page comes instead.
  await late.reload()
  await late.waitForURL('**/customer/account/login')
  // A customer who is signed in needs no new password.
  await page.goto(link)
  await page.getByRole('heading', { name: 'Мои данные' }).waitFor()
})

test.for([
  ['signs in first', false],
  ['needs a new password for that', true],
] as const)('a letter’s link confirms the e-mail of who %s', async ([, isForgotten], { storefront, openPage }) => {
  // With "0" here the profile offers the button that sends the letter.
  const unconfirmed = [{ attribute_code: 'is_email_confirmed', value: '0' }]
  const { token, customer } = await storefront.signIn({ phone, email, password, custom_attributes: unconfirmed })
  const profile = await openPage('/customer/account', { token })
  await profile.getByRole('button', { name: 'Подтвердить' }).click()
  await profile.getByText('Письмо со ссылкой отправлено').waitFor()

  // The hash is read after the page has said that the letter is sent.
  const link = `/customer/account/confirm_email?hash=${await storefront.getConfirmationHash(email)}&id=${customer.id}`
  // Opened without a token, as by a guest, so the link leads to the login page first. Its query is
  // matched by the "?*" below.
  const page = await openPage(link)
  await page.waitForURL('**/customer/account/login?*')
  // Both ways meet again at a password field: one through a code sent to the phone, the other
  // straight from the phone number.
  if (isForgotten) {
    await page.getByText('Напомнить пароль').click()
    await page.getByLabel('Введите электронную почту или телефон').fill(phone)
    await page.keyboard.press('Enter')
    await page.getByLabel('Цифра 1').waitFor()
    // Types into whatever has the focus, which is why the first digit's field is awaited before.
    await page.keyboard.type((await storefront.getCode(phone))!)
  } else await page.getByLabel('Введите номер телефона').fill(phone)
  await page.getByLabel(isForgotten ? 'Новый пароль *' : 'Пароль *').fill(password)
  await page.keyboard.press('Enter')
  await page.getByText(`Почта ${email} успешно`).waitFor()
  expect(addressOf(page)).toBe('/customer/account/confirm_email')
  // The success message is shown on the link's own page, which then goes to the home page by
  // itself; the pattern allows nothing after the port but a slash.
  await page.waitForURL(/:\d+\/$/)

  // This page was opened before the confirmation and learns of it by asking the server again.
  await profile.reload()
  await profile.getByText('Почта подтверждена').waitFor()
})
