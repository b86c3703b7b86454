/*
 * Checks how the shop settles on a city before its first page. The table tries the choice alone,
 * from an address, the list of cities and a saved record; the other tests start a whole app, with
 * the list at hand, with a failed request for it, and from a link that opens the phone app.
 */
import { openApp } from '@tests/openApp'
import { expect, test } from 'vitest'
import type { City } from '@/core/City'
import { shell } from '@/native/standIn/shell'
import { chooseCity } from './resolveInitialCity'
import { startUnrendered } from './startUnrendered'

/**
 * Moscow has no prefix, so no address can name it.
 */
const moscow = { entity_id: 1, prefix_url: null } as City
const kazan = { entity_id: 5, prefix_url: 'kazan' } as City
const savedKazan = { ...kazan, requested_city: 'Зеленодольск' }

// The address goes first, but only if its whole first segment is a prefix: `/kazantip` is not
// Kazan. A saved record is matched with the list by its id, so an old prefix gives way to the
// listed one, and id 99 gives no city. Of the saved record, `requested_city` survives if it is
// text, cut to 100 characters.
test.for([
  ['no city is known', '/cart', undefined, undefined],
  ['the saved city', '/cart', savedKazan, savedKazan],
  ['the city of the address', '/kazan/brands', undefined, kazan],
  ['the address goes before another saved city', '/kazan?a=b', moscow, kazan],
  ['the saved record of the same city', '/kazan/', savedKazan, savedKazan],
  ['a segment that is no city', '/kazantip', moscow, moscow],
  ['a saved record that is out of date', '/cart', { ...kazan, prefix_url: 'old-kazan' }, kazan],
  ['a name that is no text', '/cart', { ...kazan, requested_city: { a: { a: {} } } as unknown as string }, kazan],
  [
    'a name without end',
    '/cart',
    { ...kazan, requested_city: 'a'.repeat(9_000) },
    { ...kazan, requested_city: 'a'.repeat(100) },
  ],
  ['a saved city that is not served', '/cart', { entity_id: 99, prefix_url: '/evil.example' } as City, undefined],
] as const)('%s', ([, path, saved, chosen]) => expect(chooseCity(path, [moscow, kazan], saved)).toEqual(chosen))

test('a page that no server rendered asks for the cities and takes that of its address', async () => {
  const { store } = await openApp({ path: '/kazan/brands' })
  expect(store.getters['geo/getCityTitle']).toBe('Казань')
  expect(document.cookie).toContain('selected-city')
})

test('without a city list the shop opens in Moscow, and asks again for the next page', async () => {
  // Only the first request for the cities fails, so the one made for the next page gets its
  // answer.
  const { store, storefront, router } = await openApp({
    path: '/brands',
    faults: [{ path: '/es/cities', do: 'fail', status: 500, times: 1 }],
  })
  expect(store.getters['geo/getCityTitle']).toBe('Москва')
  await router.push('/kazan/brands')
  expect(store.getters['geo/getCityTitle']).toBe('Казань')
  await expect.poll(storefront.getLogs).toContainEqual(expect.objectContaining({ tags: ['mobile-cities'] }))
})

test('a link that starts the phone app opens in its own city', async () => {
  await shell.reset()
  // The link has to be waiting in the shell before the app starts.
  shell.openLink('https://shop.example/kazan/brands')
  const application = await openApp({ target: 'android' })
  const { app, router, store } = application
  // Gives the shop the same origin as the link, before the start reads it.
  store.state.config.baseUrl = 'https://shop.example'
  await startUnrendered(application)
  // Installing the router begins the first navigation, so the start has to be finished by then.
  app.use(router)
  await router.isReady()
  expect(store.getters['geo/getCityTitle']).toBe('Казань')
  expect(router.currentRoute.value.path).toBe('/kazan/brands')
})
