/*
 * Mounts the footer in an app whose requests a test storefront answers, and works it as a customer
 * does: by clicks, fields and a submitted form. `openFooter` prepares the store and a mounted
 * footer for each test. What arrives later is polled for, since neither the dialog nor the answer
 * to a subscription is there right after the event.
 */
import { openApp } from '@tests/openApp'
import { expect, test, vi } from 'vitest'
import MainFooter from './MainFooter.vue'

async function openFooter() {
  const app = await openApp({ path: '/shops' })
  // The menu is read from the store once and handed over as a prop, so its links have to be there
  // before the footer is mounted.
  await expect.poll(() => app.store.getters['cmsBlock/getFooterMenuBlock'].links).toBeTruthy()
  const menu = app.store.getters['cmsBlock/getFooterMenuBlock'].links
  return { ...app, footer: app.mount(MainFooter, { props: { cityPrefix: '/kazan', menu } }) }
}

test('links lead to the pages of the city; of the columns one is open at a time', async () => {
  const { footer } = await openFooter()
  expect(footer.get('nav a[href$="/brands"]').attributes('href')).toBe('/kazan/brands')
  const open = () => footer.findAll('.toggle').map(toggle => toggle.attributes('aria-expanded'))
  const [first, second] = footer.findAll('.toggle')
  await first!.trigger('click')
  await second!.trigger('click')
  // Opening the second column has closed the first; a click on an open one closes it, too.
  expect(open()).toEqual(['false', 'true', 'false'])
  await second!.trigger('click')
  expect(open()).toEqual(['false', 'false', 'false'])
})

test('a block that its editors have emptied is left out, one on its way keeps its place', async () => {
  const { mount } = await openFooter()
  // An empty text stands for the emptied block. The blocks that get no prop at all count as still
  // on their way.
  const footer = mount(MainFooter, { props: { cityPrefix: '', social: '' } })
  expect(footer.text()).not.toContain('Мы в соцсетях')
  expect(footer.text()).toContain('Способ оплаты')
})

test('a computer shows the QR code of the store whose badge was clicked', async () => {
  const { footer } = await openFooter()
  await footer.get('img[alt="Play market"]').trigger('click')
  await vi.waitFor(() => expect(footer.get('dialog title').text()).toBe('QR-код: Play market'), 5000)
})

test('a subscription goes out once everything is filled in, and tells how it went', async () => {
  const { footer, storefront } = await openFooter()
  const button = footer.get('form button[type="submit"]')
  const answer = () => footer.get('form [role="status"]').text()
  await footer.get('#male').setValue(true)
  await footer.get('input[type="email"]').setValue('a@b.ru')
  // The consent is still missing here, so gender and address alone don't enable the button.
  expect(button.attributes()).toHaveProperty('disabled')
  await footer.get('#subscribe-agree').setValue(true)
  expect(button.attributes()).not.toHaveProperty('disabled')

  await storefront.addFault({ path: '/api/user/subscribe', do: 'fail', status: 502, body: {}, times: 1 })
  // The fault holds for one call, so the three submits meet a failure, a success and an address
  // that is known by then. The second pattern matches neither the apology nor an empty text, which
  // makes the poll wait for the new answer.
  for (const expected of [/^Извините, сервис временно недоступен$/, /^(?!Извините)./, /Вы уже подписаны/]) {
    await footer.get('form').trigger('submit')
    await expect.poll(answer).toMatch(expected)
  }
  const [call] = await storefront.getCalls('/api/user/subscribe')
  expect(call!.body).toEqual({ email: 'a@b.ru', gender: 'male', formType: '' })
})
