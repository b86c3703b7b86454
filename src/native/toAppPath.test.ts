/*
 * Runs a table of addresses through toAppPath, with the www form of the shop's domain as the base,
 * to fix which ones become a path in the app and which give undefined.
 */
import { expect, test } from 'vitest'
import { toAppPath } from './toAppPath'

test.for([
  ['https://shop.example/catalog/platya?utm_source=mail.ru#top', '/catalog/platya?utm_source=mail.ru#top'],
  ['https://www.shop.example/?coupon=SPRING', '/?coupon=SPRING'],
  ['https://kazan.shop.example/brands', '/brands'],
  ['/catalog/novinki', '/catalog/novinki'],
  ['catalog/novinki', '/catalog/novinki'],
  ['https://shop.example', undefined],
  ['https://shop.example.evil.example/brands', undefined],
  ['https://myshop.example/brands', undefined],
  ['//evil.example/brands', undefined],
  ['velmora://brands', undefined],
  ['javascript:alert(1)', undefined],
  ['https://', undefined],
])('%s opens %s', ([address, path]) => {
  expect(toAppPath(address!, 'https://www.shop.example')).toBe(path)
})
