/*
 * Builds the pixel's query for addresses that carry secrets, and checks that only their public
 * part gets into it.
 */
import { expect, test } from 'vitest'
import { adriverQuery } from './adriverPixel'

const cookies = { adrcid: 'a b', _ga: 'GA1.2', other: 'no' }

test.for([
  ['/product/x?user-token=secret', '/product/x'],
  ['/product/x?user-token=secret&size=44', '/product/x?size=44'],
  ['/product/x?size=44&user-token=secret#top', '/product/x?size=44#top'],
  ['/customer/account/createpassword?id=a@b.ru&token=secret&from=mail', '/customer/account/createpassword?from=mail'],
  ['/?confirmed=secret&utm_source=mail', '/?utm_source=mail'],
  ['/#/customer/account/confirm_email?hash=secret&id=7', '/#/customer/account/confirm_email'],
])('the counter never learns who the customer is: %s', ([path, told]) => {
  const page = `https://shop.example${path}`
  const query = new URLSearchParams(
    adriverQuery({ button: 'knopka_oformit', siteId: '7', page, referrer: page, cookies }, 0.5),
  )
  // loc is encoded twice: URLSearchParams undoes one round and this call the other. tail256 is
  // encoded once.
  expect(decodeURIComponent(query.get('loc')!)).toBe(`https://shop.example${told}`)
  expect(query.get('tail256')).toBe(`https://shop.example${told}`)
  // rnd comes from the fixed 0.5 times 1,000,000.
  expect(Object.fromEntries(query)).toMatchObject({
    sid: '7',
    sz: 'knopka_oformit',
    cid: 'a b',
    gid1: 'GA1.2',
    rnd: '500000',
  })
  // Without a _ym_uid cookie, the pair is left out, not sent empty.
  expect(query.has('yid1')).toBe(false)
})
