/*
 * Checks the footer, whose script starts only when the customer scrolls near it. Until then it is
 * plain HTML from the server, so the tests look at what it shows while asleep, after it wakes, and
 * where scripts are turned off. Its links and fields have to be right in each of these states.
 */
import type { Page } from 'playwright-core'
import { expect } from 'vitest'
import { test } from './browserTest'

/** Puts the footer far below, so that its script loads only when the customer scrolls there. */
const keepAway = (page: Page) =>
  page.addInitScript(() => {
    // Adopted by the document itself, so it needs no head element, which does not exist yet when
    // an init script runs.
    const styles = new CSSStyleSheet()
    styles.replaceSync('#footer { margin-top: 3000px }')
    document.adoptedStyleSheets = [styles]
  })

test('a footer that wakes after a change of city leads there, and keeps what was typed into it', async ({
  openPage,
}) => {
  const page = await openPage('/shops', { prepare: keepAway })
  // The browser may fill in forms by itself, without anybody scrolling there.
  await page.evaluate(() => {
    // Setting the properties directly fires no input or change event, so the app can learn of
    // these values only by reading the fields when the footer wakes.
    document.querySelector<HTMLInputElement>('#footer [type="email"]')!.value = 'anna@mail.ru'
    document.querySelector<HTMLInputElement>('#female')!.checked = true
  })
  await page.getByRole('button', { name: /Ваш город/ }).click()
  await page.getByTestId('city-kazan').click()
  await page.waitForURL('**/kazan/shops')
  const brands = page.locator('#footer').getByRole('link', { name: 'Бренды' })
  expect(await brands.getAttribute('href')).toBe('/brands') // the footer is still asleep

  await page.locator('#footer').scrollIntoViewIfNeeded()
  // Once awake, the link must have the prefix of the city chosen meanwhile.
  await expect.poll(() => brands.getAttribute('href')).toBe('/kazan/brands')
  expect(await page.locator('#footer [type="email"]').inputValue()).toBe('anna@mail.ru')
  expect(await page.locator('#female').isChecked()).toBe(true)
  // The notice about cookies is closed first, so that it cannot take the press meant for the link.
  await page.getByTestId('closeCookieButton').click()
  await brands.click()
  await page.waitForURL('**/kazan/brands')
})

test('without scripts the columns of a phone stand open', async ({ openPage }) => {
  const page = await openPage('/shops', { width: 390, javaScriptEnabled: false })
  // Playwright clicks only what is visible, so this fails if the column is folded.
  await page.locator('#footer').getByRole('link', { name: 'Бренды' }).click()
  await page.waitForURL('**/brands')
})

test('on a phone a heading opens its column, even if it is no link that can be pressed', async ({ openPage }) => {
  const page = await openPage('/shops', { width: 390, cookies: { 'cookie-policy-viewed': 'true' } })
  await page.locator('#footer').getByRole('button', { name: 'Каталог' }).tap()
  await page.locator('#footer').getByRole('link', { name: 'Бренды' }).tap()
  await page.waitForURL('**/brands')
})
