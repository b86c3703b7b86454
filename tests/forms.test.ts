/*
 * Checks forms on the workbench, a site with an address of its own, which is why each test sets
 * baseURL. The tests watch what happens while a finger, a mouse button or a key is down: messages
 * appear and the focus moves in just that time, and neither may spoil the press.
 */
import { expect, inject } from 'vitest'
import { test } from './browserTest'

test.for([390, 1280])('at %i px a message does not push away what is being pressed', async (width, { openPage }) => {
  const page = await openPage('/workbench?show=Form', { width, baseURL: inject('workbenchUrl') })
  await page.getByLabel('Эл. почта').focus()
  const tick = page.getByRole('checkbox')
  // Pressing the box takes the focus from the empty field, which brings up its message. The point
  // lies only 3 px below the top edge, so even a small push downwards would make the release miss.
  // The delay keeps the mouse button down for 80 ms, long enough for the message to appear.
  await (width < 600 ? tick.tap({ position: { x: 12, y: 3 } }) : tick.click({ position: { x: 12, y: 3 }, delay: 80 }))
  expect(await tick.isChecked()).toBe(true)
  await page.getByText('Поле не заполнено').waitFor()
})

test('a form that is not right leads the keyboard to its first fault', async ({ openPage }) => {
  const page = await openPage('/workbench?show=Form', { baseURL: inject('workbenchUrl') })
  await page.getByLabel('Эл. почта').fill('anna@velmora.example')
  await page.keyboard.press('Enter')
  // Found by its description as well, so the message must be tied to the field for screen readers,
  // not just stand next to it.
  const password = page.getByRole('textbox', { name: 'Пароль', description: 'Поле не заполнено' })
  await expect.poll(() => password.evaluate(field => field === document.activeElement)).toBe(true)

  await password.fill('velvet-32')
  // The key stays down for 100 ms, so the focus can reach the checkbox before the key is released.
  await page.keyboard.press('Enter', { delay: 100 })
  const tick = page.getByRole('checkbox')
  expect(await tick.evaluate(field => field === document.activeElement)).toBe(true)
  expect(await tick.isChecked()).toBe(false) // releasing the key must not tick it
})

test('a button that is pressed twice keeps the focus, and no text of the page is marked', async ({ openPage }) => {
  const page = await openPage('/workbench?show=Form', { baseURL: inject('workbenchUrl') })
  await page.getByLabel('Эл. почта').fill('maria@velmora.example')
  await page.getByRole('textbox', { name: 'Пароль' }).fill('velvet-32')
  await page.getByRole('checkbox').check()
  const button = page.locator('form').getByRole('button').last()
  await button.dblclick()
  expect(await button.evaluate(pressed => pressed === document.activeElement)).toBe(true)
  // A double click normally selects the text around it.
  expect(await page.evaluate(() => String(getSelection()))).toBe('')
})

test('a phone does not zoom into a field', async ({ openPage }) => {
  const page = await openPage('/workbench', { width: 390, baseURL: inject('workbenchUrl') })
  const small = await page
    .locator('input:not([type=checkbox], [type=radio]), textarea, select')
    .evaluateAll(fields => fields.filter(field => Number.parseFloat(getComputedStyle(field).fontSize) < 16).length)
  expect(small).toBe(0)
})
