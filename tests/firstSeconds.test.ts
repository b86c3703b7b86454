/*
 * Checks that nothing is lost of what a customer does before the app's scripts have arrived. The
 * tests hold back the requests for scripts, act on the page as the server drew it, and then let
 * the scripts through. What was pressed, chosen or written must still hold once the app is
 * running.
 */
import type { Page, Route } from 'playwright-core'
import { expect } from 'vitest'
import { test } from './browserTest'

/** For `prepare`: holds back the page's scripts until the customer has done something. */
const actFirst = (act: (page: Page) => Promise<unknown>) => (page: Page) => {
  // Shared by all requests for scripts of the page: the first one starts the act, and the others
  // wait for the same promise, so the customer acts only once.
  let acted: Promise<unknown> | undefined
  return page.route(/\.js$/, async (route: Route) => {
    acted ??= page.waitForFunction(() => document.readyState !== 'loading').then(() => act(page))
    await acted
    await route.continue().catch(() => {}) // fails if the page has been left
  })
}

test('what a link brings comes on the next page, if that is opened before the app is there', async ({
  storefront,
  openPage,
}) => {
  const path = '/api/ext/bx-user/email-confirmation-by-hash'
  const body = { result: { success: true, message: 'Адрес подтверждён' } }
  // Here the fault serves to choose the answer: status 200 and a body that reports success.
  await storefront.addFault({ path, do: 'fail', status: 200, body })
  const page = await openPage('/brands')
  await page.route(/\.js$/, () => {}) // the scripts never arrive
  // Waits for the commit only, because the load event would not come while scripts are held up.
  await page.goto('/?coupon=SPRING_2&confirmed=abc', { waitUntil: 'commit' })
  await page.waitForFunction(() => document.readyState !== 'loading')
  // From here on scripts load again, so the app starts on the page that the link below opens, not
  // on this one.
  await page.unroute(/\.js$/)
  await page.locator('a[href="/shops"]').first().dispatchEvent('click')
  const offer = page.getByRole('dialog', { name: 'Ваш купон' })
  await offer.getByText('SPRING').waitFor()
  await page.keyboard.press('Escape')
  await offer.waitFor({ state: 'hidden' })

  await page.goBack()
  await expect.poll(() => page.url()).not.toContain('confirmed')
  // The list must have exactly this one call, so a confirmation that is sent twice fails.
  await expect.poll(() => storefront.getCalls(path)).toMatchObject([{ body: { hash: 'abc' } }])
})

test('tabs, fields and forms that are used before the app is there keep what the customer has made of them', async ({
  openPage,
}) => {
  const men = (page: Page) => page.getByRole('tab', { name: 'Мужчинам' })
  const sizes = await openPage('/sizes', { prepare: actFirst(page => men(page).click()) })
  await expect.poll(() => men(sizes).getAttribute('aria-selected')).toBe('true')

  const pickup = (page: Page) => page.getByText('Самовывоз из магазина', { exact: true })
  const delivery = await openPage('/dostavka-tovarov', { prepare: actFirst(page => pickup(page).click()) })
  // Before the app runs, the text is there once; the second one proves that the early click has
  // counted.
  await expect.poll(() => pickup(delivery).count()).toBe(2) // once in the list, once as the chosen way

  const write = async (page: Page) => {
    await page.getByLabel('Комментарий').fill('Быстро и вежливо')
    await page.getByRole('button', { name: 'Отправить' }).click()
  }
  const feedback = await openPage('/feedback/12/4', { prepare: actFirst(write) })
  await feedback.getByText('ваш отзыв получен').waitFor()
})
