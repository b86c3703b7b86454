import { expect, inject } from 'vitest'
import { test } from './browserTest'

const workbench = '/workbench?show=Modal'

test('the keyboard stays in an open modal and returns to where it was', async ({ openPage }) => {
  const page = await openPage(workbench, { baseURL: inject('workbenchUrl') })
  const focused = () =>
    page.evaluate(() => document.activeElement?.textContent?.trim() || document.activeElement?.ariaLabel)
  await page.getByRole('button', { name: 'Изменить имя' }).focus()
  await page.keyboard.press('Enter')
  await page.getByRole('dialog', { name: 'Как к вам обращаться?' }).waitFor()

  const stops: unknown[] = []
  for (const key of ['Tab', 'Tab', 'Tab', 'Tab', 'Shift+Tab']) {
    stops.push(await focused())
    await page.keyboard.press(key)
  }
  expect(stops).toEqual(['Закрыть', 'Имя', 'Показать условия', 'Отмена', 'Закрыть'])
  expect(await focused()).toBe('Отмена')

  await page.keyboard.press('Escape')
  await page.getByRole('dialog').waitFor({ state: 'hidden' })
  expect(await focused()).toBe('Изменить имя')
})

test('a press that begins in the box and ends beside it leaves the modal open', async ({ openPage }) => {
  const page = await openPage(workbench, { baseURL: inject('workbenchUrl'), reducedMotion: 'reduce' })
  await page.getByRole('button', { name: 'Изменить имя' }).click()
  const { x, y } = (await page.getByRole('textbox', { name: 'Имя' }).boundingBox())!
  await page.mouse.move(x + 60, y + 25)
  await page.mouse.down()
  await page.mouse.move(20, y + 25)
  await page.mouse.up()
  expect(await page.locator('dialog[open]').count()).toBe(1)
  await page.mouse.click(20, y + 25)
  await expect.poll(() => page.locator('dialog[open]').count()).toBe(0)
})

test.for([390, 1280])('at %i px the page keeps its place under a modal', async (width, { openPage }) => {
  const page = await openPage(workbench, { width, baseURL: inject('workbenchUrl') })
  await page.evaluate(() => {
    document.body.style.paddingBlock = '1000px'
    window.scrollTo(0, 700)
  })
  const button = page.getByRole('button', { name: 'Условия возврата' })
  const place = await button.boundingBox()
  await button.click()
  const modal = page.getByRole('dialog')
  await page.locator('.open-overlay').waitFor({ state: 'attached' })
  expect((await button.boundingBox())?.y).toBe(place?.y)

  await modal.getByRole('button', { name: 'Закрыть' }).click()
  await modal.waitFor({ state: 'hidden' })
  expect(await page.evaluate(() => window.scrollY)).toBe(700)
})
