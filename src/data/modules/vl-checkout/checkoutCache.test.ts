/*
 * Checks which copy of a checkout wins, the tab's in `sessionStorage` or the device's in
 * `localStorage`, as other tabs, a new tab, another customer and a logout change them. The steps
 * build on each other, since a read may itself copy the device's value into the tab.
 */
import { openApp } from '@tests/openApp'
import { expect, test } from 'vitest'
import type { ChosenCart } from '../../records/checkout'
import { keepInCheckoutCache, readCheckoutCache, removeFromCheckoutCache } from './checkoutCache'

const cart = (quote_id: number) => ({ quote_id, items: [], items_qty: 0 }) as ChosenCart
/** Another tab writes to the device alone. */
const keepElsewhere = (key: string, value: unknown) =>
  localStorage.setItem(`shop/checkout/${key}`, JSON.stringify(value))

test('a tab goes on with its own checkout; of the same one it learns what other tabs have made of it', async () => {
  const { store, storefront } = await openApp()
  const { token } = await storefront.signIn()
  localStorage.setItem('shop/user/current-token', token)
  await store.dispatch('user/startSession')
  keepInCheckoutCache('chosen-cart', cart(1))
  keepInCheckoutCache('maxAvailableBonuses', 100)
  removeFromCheckoutCache('totals')
  const read = () => Promise.all((['chosen-cart', 'maxAvailableBonuses', 'totals'] as const).map(readCheckoutCache))

  keepElsewhere('maxAvailableBonuses', 50)
  // Both copies have cart 1, so the device's 50 beats the tab's 100 and is copied into the tab.
  expect(await read()).toEqual([cart(1), 50, null])
  keepElsewhere('chosen-cart', cart(2))
  keepElsewhere('maxAvailableBonuses', 7)
  keepElsewhere('totals', { items: [] })
  // The device now has cart 2, so the tab's copies count. The removed totals were kept as the text
  // "null", which hides the other tab's totals.
  expect(await read()).toEqual([cart(1), 50, null])

  sessionStorage.clear() // a new tab
  expect(await read()).toEqual([cart(2), 7, { items: [] }])
  keepElsewhere('chosen-cart', cart(3))
  // The read before this one gave the new tab its copies of cart 2, so cart 3 doesn't reach it.
  expect(await read()).toEqual([cart(2), 7, { items: [] }])

  // Somebody else has signed in, in another tab.
  localStorage.setItem('shop/user/current-user', '{"id":1}')
  // The tab's keys contain the customer's id, so the copies made before aren't found under id 1,
  // and the device's cart is taken.
  expect((await read())[0]).toEqual(cart(3))
  await store.dispatch('user/logout')
  expect(await read()).toEqual([null, null, null])
  expect(Object.keys(sessionStorage)).toEqual([])
})
