/*
 * Opens category addresses in the whole app and checks what a visitor and a search engine get:
 * heading, title, canonical address and description. Each row of the table gives an address with
 * its expected heading and title.
 */
import { openApp } from '@tests/openApp'
import { expect, test } from 'vitest'
import { RouterView } from 'vue-router'

const dresses = '/catalog/zhenskaya-odezhda/platya'
const shop = 'цены и доставка в интернет-магазине Вельмора'

test.for([
  [dresses, 'Платья женские', `Платья женские - купить в Москве, ${shop}`],
  [`${dresses}?p=2`, 'Платья женские страница - 2', `Платья женские - купить в Москве, ${shop} страница - 2`],
  [
    `${dresses}/cvet-chernyy`,
    'Платья женские Чёрного цвета',
    `Платья женские Чёрного цвета - купить в Москве, ${shop}`,
  ],
  [
    '/catalog/zhenskaya-odezhda/palto/cvet-chernyy',
    'Пальто женские Цвет Чёрный',
    `Пальто женские Цвет Чёрный - купить в Москве, ${shop}`,
  ],
])('%s is called "%s"', async ([path, heading, title]) => {
  const { mount, head, store } = await openApp({ path })
  const page = mount(RouterView)
  await expect
    .poll(() => page.find('[data-testid=categoryTitle]').exists() && page.get('[data-testid=categoryTitle]').text())
    .toBe(heading)
  expect(head.render()).toContain(`<title>${title}</title>`)
  // The page number is dropped and a filter stays: `platya?p=2` has `platya` as its canonical
  // address, but `platya/cvet-chernyy` keeps its own.
  const address = store.state.config.baseUrl + path!.replace('?p=2', '')
  expect(head.render()).toContain(`rel="canonical" href="${address}"`)
  const hasDescription = () => page.find('[data-testid=categoryDescription]').exists()
  // Page 2 still counts as the plain category, so it must show the description; filtered addresses
  // must not.
  await expect.poll(hasDescription).toBe(path!.split('?')[0] === dresses)
})
