/*
 * Checks what a modal does to the page around it: where the focus goes, which presses close it,
 * whether the page keeps its scroll position, and where the dialog stands in the document. Three
 * tests use the workbench, where buttons open the modals; the last opens the cart with a coupon in
 * the address and finds a dialog there. Two tests ask for reduced motion and wait for the dialog
 * to stand still before they measure or press.
 */
import { expect, inject } from 'vitest'
import { makeOld, test } from './browserTest'

const workbench = '/workbench?show=Modal'

test('the keyboard stays in an open modal and returns to where it was, in old browsers too', async ({ openPage }) => {
  const page = await openPage(workbench, { baseURL: inject('workbenchUrl'), prepare: makeOld })
  const focused = () =>
    page.evaluate(() => {
      const element = document.activeElement as HTMLInputElement
      // An input has no text content, so the text of its label stands for it. A button without a
      // label falls back to its own text.
      return (element.labels?.[0] ?? element).textContent!.trim()
    })
  const opener = page.getByRole('button', { name: 'Изменить имя' })
  const modal = page.getByRole('dialog', { name: 'Как к вам обращаться?' })
  await opener.focus()
  // The second round presses Enter without focusing the opener again, so it works only if the
  // first round has given the focus back.
  for (const _ of ['first', 'second']) {
    await page.keyboard.press('Enter')
    await modal.waitFor()
    expect(await focused()).toBe('Имя')
    await page.keyboard.press('Escape')
    await modal.waitFor({ state: 'hidden' })
    expect(await focused()).toBe('Изменить имя')
  }

  await page.keyboard.press('Enter')
  await modal.waitFor()
  const stops: string[] = []
  // The focus starts on the name field. Three Tabs reach the close button, the fourth wraps round
  // to the field, and Shift+Tab wraps back to the close button.
  for (const key of ['Tab', 'Tab', 'Tab', 'Tab', 'Shift+Tab']) {
    await page.keyboard.press(key)
    stops.push(await focused())
  }
  expect(stops).toEqual(['Показать условия', 'Отмена', 'Закрыть', 'Имя', 'Закрыть'])
})

test('a press that begins in the box and ends beside it leaves the modal open', async ({ openPage }) => {
  const page = await openPage(workbench, { baseURL: inject('workbenchUrl'), reducedMotion: 'reduce' })
  await page.getByRole('button', { name: 'Изменить имя' }).click()
  await page.getByRole('textbox', { name: 'Имя' }).hover() // waits until the dialog has stopped moving
  // When a press and its release hit different elements, the browser sends the click to their
  // nearest common ancestor. That can be the dialog itself, so the click's target alone doesn't
  // tell where the press began.
  await page.mouse.down()
  await page.mouse.move(20, 300)
  await page.mouse.up()
  expect(await page.locator('dialog[open]').count()).toBe(1)
  // A whole click at the same point closes the modal, which shows that the point does lie beside
  // the box.
  await page.mouse.click(20, 300)
  await expect.poll(() => page.locator('dialog[open]').count()).toBe(0)
})

test.for([390, 1280])('at %i px the page keeps its place under a modal', async (width, { openPage }) => {
  const page = await openPage(workbench, { width, baseURL: inject('workbenchUrl') })
  await page.evaluate(() => {
    // Makes the page long enough to be scrolled to 700 at both widths.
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

test('a modal stands above the tab bar, wherever its owner is, in the size that its owner gave it', async ({
  openPage,
}) => {
  const page = await openPage('/cart?coupon=SPRING', { width: 390, reducedMotion: 'reduce' })
  const modal = page.getByRole('dialog')
  await modal.click({ trial: true }) // waits until the dialog has stopped moving
  const [tabs, room, box] = await Promise.all(
    [page.locator('.tabs'), modal, modal.locator('.modal-container')].map(item => item.boundingBox()),
  )
  // The dialog ends exactly where the tab bar begins: a bar at 780 needs a dialog whose top and
  // height add up to 780.
  expect(room!.y + room!.height).toBe(tabs!.y)
  expect(box!.height).toBe(300)
  // The dialog is two levels below the body, outside the markup of the cart that owns it.
  expect(await modal.evaluate(element => element.parentElement!.parentElement === document.body)).toBe(true)
})
