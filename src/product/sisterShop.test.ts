/*
 * Checks that the token joins an address with "?" or, after an existing query, with "&", is
 * escaped, and is left out when empty.
 */
import { expect, test } from 'vitest'
import type { Store } from '@/data/store'
import { sisterShopAddress } from './sisterShop'

test.for([
  ['/product/dress', '', ''],
  ['/product/dress', 'a&b', '?user-token=a%26b'],
  ['/product/dress?size=42', 'ab', '&user-token=ab'],
])('%s of the sister shop, token "%s"', ([path, token, end]) => {
  const state = { config: { crossDomainHost: 'https://sister.example' }, user: { token } }
  expect(sisterShopAddress({ state } as Store, path)).toBe(`https://sister.example${path}${end}`)
})
