/*
 * Checks the canonical address in the page's head. The city's prefix and the "-pwa" ending
 * disappear, and letter case is settled: "/About" becomes "/about", but the shop's code becomes
 * "VL102".
 */
import { openApp } from '@tests/openApp'
import { expect, test } from 'vitest'
import { RouterView } from 'vue-router'

test.for([
  ['/kazan/about', '/about'],
  ['/About', '/about'],
  ['/about/markirovka-pwa', '/about/markirovka'],
  ['/guarantee-pwa', '/guarantee'],
  ['/shops/vl102', '/shops/VL102'],
  ['/lookbook-limited-edition', '/lookbook-limited-edition'],
])('search engines know %s as %s', async ([path, address]) => {
  const { mount, head, store } = await openApp({ path })
  mount(RouterView)
  await expect.poll(head.render).toContain(`rel="canonical" href="${store.state.config.baseUrl}${address}"`)
})
