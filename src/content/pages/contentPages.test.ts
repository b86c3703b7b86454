/*
 * Opens the editors' pages by their addresses in the whole app and checks that each shows its own
 * text. It also covers the city's prefix in links, moving from one page to another, and a page
 * that fails to load.
 */
import { openApp } from '@tests/openApp'
import { expect, test } from 'vitest'
import RootComponent from '@/app/RootComponent.vue'
import { pages } from '../../../sample/content/pages'

/**
 * Despite its name, `faults` takes any options of `openApp`, so callers pass an object that has
 * `faults` inside.
 */
async function openPage(path: string, faults: Parameters<typeof openApp>[0] = {}) {
  const app = await openApp({ path, ...faults })
  return { ...app, page: app.mount(RootComponent) }
}

// The second column is the key of the sample text. It often differs from the path: "/kazan/return"
// loses its city and gains "-pwa", whereas "/club" stays as it is.
test.for([
  ['/payment', 'payment-pwa'],
  ['/kazan/return', 'return-pwa'],
  ['/about/contacts', 'about/contacts-pwa'],
  ['/about', 'about-pwa'],
  ['/about/markirovka', 'about/markirovka-pwa'],
  ['/club', 'club'],
  ['/services', 'services'],
  ['/cookies-policy', 'cookies-policy'],
  ['/guarantee', 'guarantee'],
  ['/page-one-column-pwa', 'page-one-column-pwa'],
  ['/lookbook-limited-edition', 'lookbook-limited-edition'],
])('%s shows its own text under one main heading', async ([path, name]) => {
  const { page, store } = await openPage(path)
  // Exactly one heading: a second would mean that both the page and its text bring their own.
  await expect.poll(() => page.findAll('#default-wrapper h1').length).toBe(1)
  expect(store.state.cmsPage.current?.title).toBe(pages[name!]![0])
})

test('a text knows its city, whichever page shows it', async () => {
  const result = { title: 'Июнь', content: '<a href="{{city_prefix}}/return">Возврат</a>' }
  // With status 200 this fault isn't a failure but a way to answer with a text of the test's own.
  // Its placeholder must turn into "/kazan".
  const faults = [{ path: '/es/cms-page', do: 'fail' as const, status: 200, body: { result } }]
  const { page } = await openPage('/kazan/june', { faults })
  await expect.poll(() => page.find('#cms-page a').attributes('href')).toBe('/kazan/return')
})

test('from one page to the next, and to one that does not load', async () => {
  const { page, router, store, storefront } = await openPage('/reserv')
  const text = () => page.get('#default-wrapper').text()
  await expect.poll(text).toContain('Мы отложим вещь до закрытия')
  await router.push('/tax-free')
  await expect.poll(text).toContain('могут вернуть налог')
  expect(text()).not.toContain('Мы отложим вещь до закрытия')

  await storefront.addFault({ path: '/es/cms-page', do: 'fail' })
  await router.push('/privacy')
  await expect.poll(() => store.state.ui.errorStatus).toBe(503)
  // The text of the page before must not stay under the address of the one that failed.
  expect(text()).not.toContain('могут вернуть налог')
})
