/*
 * Gives the top navigation links as editors type them, with stray blanks or without a slash, and
 * compares the addresses that come out on a page of the city "kazan".
 */
import { openApp } from '@tests/openApp'
import { expect, test } from 'vitest'
import HeaderTopnav from './HeaderTopnav.vue'

test('each link leads where its editor meant it to, and one without an address takes nothing away', async () => {
  const { mount } = await openApp({ path: '/kazan/shops' })
  const links = [
    { name: 'Акции дня', value: 'actions ' },
    { name: 'Корзина', value: '/cart' },
    { name: 'Без адреса' },
    { name: 'Почта', value: 'hello@shop.example' },
    { type: 'category' as const, name: 'Пальто', value: ' zhenskaya-odezhda/palto' },
    { type: 'category' as const, name: 'Платья', value: '/catalog/zhenskaya-odezhda/platya' },
    { type: 'phone' as const, name: '8 800 555-01-27', value: '88005550127' },
  ]
  const shown = mount(HeaderTopnav, { props: { links } }).findAll('a')
  // Seven links go in and six come out: the phone number is not among them. "/cart" gets no city,
  // while "actions " loses its blank and gains "/kazan/".
  expect(shown.map(link => [link.text(), link.attributes('href')])).toEqual([
    ['Акции дня', '/kazan/actions'],
    ['Корзина', '/cart'],
    ['Без адреса', undefined],
    ['Почта', 'mailto:hello@shop.example'],
    ['Пальто', '/kazan/catalog/zhenskaya-odezhda/palto'],
    ['Платья', '/kazan/catalog/zhenskaya-odezhda/platya'],
  ])
})
