/*
 * Hands one mounted card a series of links and compares the address that it offers for each.
 */
import { openApp } from '@tests/openApp'
import { expect, test } from 'vitest'
import PushNotification from './PushNotification.vue'

test('a message leads to pages of the shop within the app, elsewhere by "https:", and never to a script', async () => {
  const { mount, store } = await openApp()
  const shop = store.state.config.baseUrl
  const card = mount(PushNotification)
  // A row without a second value expects no `a` at all: one that merely lacked its `href` would
  // give null, which doesn't equal undefined.
  for (const [link, href] of [
    ['/catalog/novinki', '/catalog/novinki'],
    [`${new URL(shop).origin}/brands?from=push`, '/brands?from=push'],
    [new URL(shop).origin, '/'],
    ['https://partner.example/sale', 'https://partner.example/sale'],
    ['http://partner.example/sale'],
    ['javascript:alert(1)'],
    [' javascript:alert(1)'],
    [''],
  ]) {
    await card.setProps({ link })
    // The link is compared along with the result so that a failure names its row.
    expect([link, card.element.querySelector('a')?.getAttribute('href')]).toEqual([link, href])
  }
})
