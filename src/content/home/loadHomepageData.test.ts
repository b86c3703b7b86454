/*
 * Runs `loadHomepageData` against a test storefront and reads the results from the store's
 * getters, the recorded calls and the log. The audience decides the flow: while it is empty or
 * unknown, no segments are requested; once it is valid, they are loaded for the current city. The
 * tests also cover repeated, late and failed requests.
 */
import { openApp } from '@tests/openApp'
import { expect, test } from 'vitest'
import { loadHomepageData } from './loadHomepageData'

const segmentsPath = '/elastic/segments/load-segments'
const kazan = { entity_id: 5, title: 'Казань', prefix_url: 'kazan', latitude: 55.79, longitude: 49.11 }

test('who has not chosen an audience is asked; the choice is kept, and brings its segments once', async () => {
  const { store, storefront } = await openApp()
  await loadHomepageData(store)
  expect(store.getters['homepage/getIsHomePageVariantEmpty']).toBe(true)
  // These banners are loaded only while the choice is still open.
  expect(store.getters['homepage/getSliderBanners'](10)).toHaveLength(1)
  expect(await storefront.getCalls(segmentsPath)).toEqual([])

  await store.dispatch('homepage/setHomepageVariant', 'male')
  expect(document.cookie).toContain('homepageVariant=male')
  // Two loads at the same moment and a third through `loadHomepageData` must share a single
  // request, which the empty `others` proves.
  await Promise.all([store.dispatch('homepage/loadSegments'), store.dispatch('homepage/loadSegments')])
  await loadHomepageData(store)
  const [call, ...others] = await storefront.getCalls(segmentsPath)
  expect(others).toEqual([])
  expect(call!.body).toMatchObject({ variant: 'male', code: 'audience', type: 'all-devices', cityId: 1 })
  expect(store.getters['homepage/getSliderSegment'].banners?.length).toBeGreaterThan(1)
  const types = store.getters['homepage/getSegments'].map(({ type }) => type)
  expect(types).toContain('ProductListByGroupSegment')
  // The slider has a getter of its own, so it must not appear again among the segments.
  expect(types).not.toContain('slider')
})

test('nobody is asked to choose among audiences without a picture: the first one is taken', async () => {
  const { store } = await openApp()
  await store.dispatch('homepage/loadHomepageMainList')
  const variants = store.getters['homepage/getVariantList']
  // The list stays filled, so `loadHomepageData` doesn't fetch it again and works with these
  // variants, whose pictures are both empty.
  store.commit(
    'homepage//HOMEPAGE_SET_VARIANT_LIST',
    variants.map(variant => ({ ...variant, image: '', mobile_image: '' })),
  )
  await loadHomepageData(store)
  expect(store.state.homepage.variant).toBe(variants[0]!.variant)
  expect(store.getters['homepage/getSegments'].length).toBeGreaterThan(0)
})

test('an audience that the storefront no longer has is asked for again, and stays until then', async () => {
  // biome-ignore lint/suspicious/noDocumentCookie: this is how the choice is kept
  document.cookie = 'homepageVariant=constructor'
  // The cookie has to be set before the app opens. "constructor" is also a name that plain objects
  // inherit, so a lookup that doesn't check for own keys would find something and take the
  // audience for a known one.
  const { store, storefront } = await openApp()
  await loadHomepageData(store)
  expect(store.getters['homepage/getIsHomePageVariantEmpty']).toBe(true)
  expect(store.getters['homepage/getSegments']).toEqual([])
  expect(store.state.homepage.variant).toBe('constructor')
  expect(await storefront.getCalls(segmentsPath)).toEqual([])
})

test('a late answer for the city before does not throw out what this one has', async () => {
  const { store, storefront } = await openApp()
  await loadHomepageData(store)
  await store.dispatch('homepage/setHomepageVariant', 'female')
  // Only the first request is slowed down, so the one for the new city overtakes it.
  await storefront.addFault({ path: segmentsPath, do: 'delay', ms: 300, times: 1 })
  const late = store.dispatch('homepage/loadSegments')
  // The city may change only after the slow request has reached the storefront; otherwise that
  // request could already be for the new city.
  await expect.poll(() => storefront.getCalls(segmentsPath)).toHaveLength(1)
  store.commit('geo/UPDATE_CURRENT_CITY', kazan)
  await store.dispatch('homepage/loadSegments')
  await late
  // Segments are kept under the id of their city. Only 5, the `entity_id` of `kazan`, may remain
  // after the late answer.
  expect(Object.keys(store.state.homepage.segments)).toEqual(['5'])
  expect(store.getters['homepage/getSegments'].length).toBeGreaterThan(0)
})

test('what fails is told in the log, and the next visit asks again', async () => {
  const { store, storefront } = await openApp()
  // The first path is a beginning that covers the list of variants as well as the segments.
  for (const path of ['/elastic/segments', '/es/cms-page']) await storefront.addFault({ path, do: 'fail' })
  await store.dispatch('homepage/setHomepageVariant', 'female')
  // Resolves in spite of the failures, so the home page can still be drawn.
  await loadHomepageData(store)
  expect(store.getters['homepage/getVariantList']).toEqual([])
  expect(store.getters['homepage/hasSegments']).toBe(false)
  await expect.poll(storefront.getLogs).toHaveLength(2)
  await storefront.reset()
  // Nothing was stored by the failed visit, so this one requests everything again.
  await loadHomepageData(store)
  expect(store.getters['homepage/hasSegments']).toBe(true)
})
