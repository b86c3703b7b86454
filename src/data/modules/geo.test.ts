/*
 * Checks the geo module through a running app: what is remembered of a chosen city, how typed text
 * goes into the address request, and which suggestions count as cities.
 */
import { openApp } from '@tests/openApp'
import { expect, test } from 'vitest'
import { keyValueStorage } from '../storage/keyValueStorage'

const kazan = { entity_id: 7, title: 'Казань', prefix_url: 'kazan', latitude: 55.79, longitude: 49.11 }

test('the next visit finds the city', async () => {
  const { store } = await openApp()
  await store.dispatch('geo/setAvailableCities', [{ ...kazan, case_word: 'в Казани' }])
  // This record has no case_word; the getter finds it among the available cities by entity_id 7.
  await store.dispatch('geo/updateCurrentCity', { ...kazan, requested_city: 'Зеленодольск' })

  expect(store.getters['geo/getCurrentCityCaseWord']).toBe('в Казани')
  // The requested name wins in the title, while the nearest city keeps its own.
  expect(store.getters['geo/getCityTitle']).toBe('Зеленодольск')
  expect(store.getters['geo/getNearestCityTitle']).toBe('Казань')
  expect(JSON.parse(keyValueStorage.getItem('selected-city')!)).toMatchObject({ entity_id: 7, title: 'Казань' })
})

test('typed text reaches the address search as it was typed', async () => {
  const { store, storefront } = await openApp()
  // Has characters such as & that would change the query if they weren't encoded.
  const term = 'Казань & Ко, 5/2 ?'
  await store.dispatch('geo/searchSimilarAddress', term)
  await store.dispatch('geo/searchSimilarCities', term)
  const calls = await storefront.getCalls('/api/ext/bx-user/get/dadata/address')
  expect(calls.map(({ query }) => query)).toEqual([{ term, onlyValues: 'true' }, { term }])
})

test('a district is no answer to the search for a city', async () => {
  const { store, storefront } = await openApp()
  const [city, district] = [{ city: 'Казань' }, { city: 'Казань', city_district: 'Советский' }]
  // A district, a city and a suggestion without data: only the city may be left.
  const body = { result: [{ data: district }, { data: city }, {}] }
  const path = '/api/ext/bx-user/get/dadata/address'
  // Used up by the first search, so the second one gets the storefront's own answer.
  await storefront.addFault({ path, do: 'fail', status: 200, body, times: 1 })
  expect(await store.dispatch('geo/searchSimilarCities', 'Казань')).toEqual([{ data: city }])
  expect(await store.dispatch('geo/searchSimilarCities', 'Казань, Ленина 5')).not.toEqual([])
})
