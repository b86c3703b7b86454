/*
 * Opens an address that no route has, with a query that must not reach the logs, and checks the
 * heading, the links, the title and the report.
 */
import { openApp } from '@tests/openApp'
import { expect, test } from 'vitest'
import PageNotFound from './PageNotFound.vue'

test('a missing page offers ways out and is reported without its query', async () => {
  const { mount, storefront, store } = await openApp({ path: '/no/such/page?token=secret' })
  // With Kazan chosen, the link home carries the city's prefix, while the one to the account has
  // none.
  await store.dispatch(
    'geo/updateCurrentCity',
    store.state.geo.availableCities.find(city => city.prefix_url === 'kazan')!,
  )
  const page = mount(PageNotFound)
  expect(page.get('h1').text()).toBe('Страница не найдена')
  expect(page.findAll('a').map(link => link.attributes('href'))).toEqual(['/kazan/', '/customer/account/login'])
  await expect.poll(() => document.title).toBe('404 Страница не найдена')
  await expect
    .poll(() => storefront.getLogs())
    .toContainEqual(expect.objectContaining({ message: 'PageNotFound: 404 [/no/such/page]', tags: ['routing'] }))
})
