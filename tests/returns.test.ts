import type { Page } from 'playwright-core'
import { expect } from 'vitest'
import { test } from './browserTest'
import { checkAccess } from './checkAccess'
import { tokenOfFirst } from './signInFirst'

const photo = { name: 'IMG_1.png', mimeType: 'image/png', buffer: Buffer.from('a torn seam') }
const account = { bankBik: '044525225', bankKs: '30101810400000000225', rs: '40817810099910004312' }
const holder = { bankName: 'Учебный банк', lastname: 'Королёва', firstname: 'Анна Мария', middlename: 'Сергеевна' }

async function choose(page: Page, testId: string, option: string | RegExp) {
  await page.getByTestId(testId).getByRole('combobox').click()
  await page.getByRole('option', { name: option }).first().click()
}

/** Makes a photo that is larger than a return may have. */
async function takeLargePhoto(page: Page) {
  const content = await page.evaluate(() => {
    const canvas = Object.assign(document.createElement('canvas'), { width: 1000, height: 1000 })
    const context = canvas.getContext('2d')!
    const picture = context.createImageData(1000, 1000)
    for (let index = 0; index < picture.data.length; index++)
      picture.data[index] = index % 4 === 3 ? 255 : Math.random() * 256
    context.putImageData(picture, 0, 0)
    return canvas.toDataURL('image/png').split(',')[1]!
  })
  const buffer = Buffer.from(content, 'base64')
  expect(buffer.length).toBeGreaterThan(2_097_152)
  return buffer
}

test('a faulty thing goes back with photos; the account that the money goes to is written down nowhere', async ({
  storefront,
  shop,
  openPage,
}) => {
  const page = await openPage('/customer/returns', { token: await tokenOfFirst(shop.url), width: 390 })
  const next = page.getByTestId('horizontal-stepper-next')
  await choose(page, 'return-order-number-select', /Заказ/)
  const line = page.getByTestId('return-item-0')
  await line.getByRole('checkbox').check()
  await choose(page, 'return-reason-select', 'Брак')
  await line.getByLabel('фото товара целиком').setInputFiles(photo)
  await line.getByLabel('фото брака').setInputFiles({ ...photo, buffer: await takeLargePhoto(page) })
  // The photo takes a while to load. Changing the reason meanwhile must not lose it.
  await choose(page, 'return-reason-select', 'Не подошел размер')
  await choose(page, 'return-reason-select', 'Брак')
  for (const label of ['вшивной бирки', 'внутренней бирки']) {
    await line.locator('label', { hasText: label }).tap()
    await page.getByRole('dialog').waitFor()
    await checkAccess(page, 'dialog[open]')
    const chooser = page.waitForEvent('filechooser')
    await page.getByRole('button', { name: 'Выбрать фото' }).tap()
    await (await chooser).setFiles(photo)
  }
  await line.getByLabel('Описание брака').fill('Разошёлся "шов" <b>слева</b>')
  await checkAccess(page)
  await next.tap()

  await choose(page, 'city-select', 'Другой')
  await page.getByLabel('Другой город').pressSequentially('Томс')
  await page.getByRole('option', { name: 'Томск' }).tap()
  await next.and(page.locator(':enabled')).waitFor()
  await checkAccess(page)
  await next.tap()

  await next.and(page.getByText('Введите реквизиты')).tap()
  // Banks show their numbers with blanks.
  for (const [name, text] of Object.entries({ ...account, ...holder, bankKs: '3010 1810 4000 0000 0225' })) {
    await page.getByRole('dialog').getByTestId(`BankForm-${name}`).getByRole('textbox').fill(text)
  }
  await checkAccess(page, 'dialog[open]')
  await page.getByTestId('BankForm-saveButton').tap()
  const day = page.getByTestId('return-date').locator('input')
  await day.fill((await day.getAttribute('min'))!)
  await checkAccess(page)
  const markup = await page.content()
  await next.and(page.getByText('Оформить')).tap()

  await page.getByRole('link', { name: 'Возвраты в процессе' }).tap()
  await page.getByRole('link', { name: 'Подробнее о возврате' }).first().tap()
  await page.getByText('photo_vnutrennei_birki.png').waitFor()
  await page.getByText('photo_braka.jpg').waitFor() // the photo that had to be made smaller
  await page.getByText('Разошёлся "шов" <b>слева</b>').waitFor()
  await checkAccess(page)
  const download = page.waitForEvent('download')
  await page.getByRole('button', { name: 'Скачать заявление' }).tap()
  expect((await download).suggestedFilename()).toMatch(/\.pdf$/)

  const kept = await page.evaluate(() => JSON.stringify([localStorage, sessionStorage, location.href]))
  const logs = JSON.stringify(await storefront.getLogs())
  for (const text of [markup, await page.content(), kept, logs]) {
    expect(Object.values(account).filter(number => text.includes(number))).toEqual([])
  }
})

test('the list follows the address, whichever answer comes last', async ({ storefront, shop, openPage }) => {
  const path = '/api/ext/bx-user/get/order/get-return-requests'
  const page = await openPage('/customer/returns?tab=history&page=99', {
    token: await tokenOfFirst(shop.url),
    expected: /400/,
  })
  await page.waitForURL(/page=3/)
  await page.getByRole('button', { name: 'Страница 3' }).and(page.locator('[aria-current]')).waitFor()
  await storefront.addFault({ path, do: 'delay', ms: 700, times: 1 })
  await page.getByRole('tab', { name: 'Возвраты в процессе' }).click()
  await page.waitForURL(/tab=process/)
  await page.goBack()
  await page.getByText('Возврат выполнен').first().waitFor()
  await page.waitForTimeout(900)
  expect(await page.getByText('Оформлена заявка на возврат').count()).toBe(0)

  await storefront.addFault({ path, do: 'fail', status: 400, times: 1 })
  await page.getByRole('tab', { name: 'Возвраты в процессе' }).click()
  await page.getByRole('button', { name: 'Попробовать ещё раз' }).click()
  await page.getByRole('link', { name: 'Подробнее о возврате' }).first().click()
  await page.getByRole('button', { name: 'Скачать заявление' }).waitFor()
  await page.reload()
  await page.getByRole('link', { name: 'К списку возвратов' }).click()
  await page.waitForURL(/tab=process/)
})
