/*
 * Tests how a customer's city is set: from the list, by search, by the device's position, or by
 * confirming the shop's guess. Most cases open the dialog through openChooser and then read the
 * city from the store or the address from the router. Several slow one server call down on
 * purpose, to show that an outdated answer changes nothing.
 */
import { openApp } from '@tests/openApp'
import { expect, test, vi } from 'vitest'
import type { AddressSuggestion } from '@/data/records/address'
import CityOffer from './CityOffer.vue'
import GeoIpModal from './GeoIpModal.vue'
import { useCityChooser } from './useCityChooser'

/** A place near Kazan, which the shop serves from there. */
const position = { latitude: 55.85, longitude: 48.5 }
/** The device is at this place, or its owner keeps that private. */
function standAt(coords?: { latitude: number; longitude: number }) {
  // Answers within the call itself, so no test has to wait for the device.
  const getCurrentPosition: Geolocation['getCurrentPosition'] = (found, refused) =>
    coords
      ? found({ coords } as GeolocationPosition)
      : refused?.({ message: 'User denied Geolocation' } as GeolocationPositionError)
  // Replaces the getter, so a later standAt in the same test changes the answer: first refused,
  // then found.
  vi.spyOn(navigator, 'geolocation', 'get').mockReturnValue({ getCurrentPosition } as Geolocation)
}

async function openChooser(path: string, target?: 'android') {
  const app = await openApp({ path, target })
  const modal = app.mount(GeoIpModal, { props: { name: 'modal-geoip' } })
  await app.store.dispatch('ui/setActiveModalName', 'modal-geoip')
  // The dialog's content is not there right after the store names it, so wait before anything is
  // looked up in it.
  await vi.waitFor(() => modal.get('.geo-modal'))
  const isOpen = () => app.store.state.ui.activeModalName === 'modal-geoip'
  return { ...app, modal, isOpen }
}

test('a city of the list opens the same page there', async () => {
  const { modal, isOpen, router, store } = await openChooser('/catalog/zhenskaya-odezhda')
  await modal.get('[data-testid="city-kazan"]').trigger('click')
  await expect.poll(isOpen).toBe(false)
  await expect.poll(() => router.currentRoute.value.path).toBe('/kazan/catalog/zhenskaya-odezhda')
  expect(store.state.geo).toMatchObject({ currentCity: { entity_id: 5 }, isCityResolvedByUser: true })
})

test('a place that the shop does not serve itself gets the nearest city, under its own name', async () => {
  const { modal, isOpen, store } = await openChooser('/cart')
  await modal.get('input').setValue('балаш')
  await expect.poll(() => modal.findAll('[data-testid="geoSearchListItem"]').length).toBe(1)
  await modal.get('[data-testid="geoSearchListItem"]').trigger('click')
  await expect.poll(isOpen).toBe(false)
  // The title keeps the place that was searched for, while the city behind it is the one with id
  // 1.
  expect(store.getters['geo/getCityTitle']).toBe('Балашиха')
  expect(store.state.geo.currentCity.entity_id).toBe(1)
})

test.for([
  ['another one is chosen', '[data-testid="city-kazan"]', 'Казань'],
  ['the dialog is left', '.end button', 'Москва'],
] as const)('a city that is still looked up no longer counts once %s', async ([, next, title]) => {
  const { modal, isOpen, store, storefront } = await openChooser('/cart')
  await modal.get('input').setValue('томск')
  await expect.poll(() => modal.findAll('[data-testid="geoSearchListItem"]').length).toBe(1)
  const path = '/api/ext/bx-addresses/nearest-city'
  // Keeps the lookup of the nearest city under way for 700 ms, long enough to make the next choice
  // meanwhile.
  await storefront.addFault({ path, do: 'delay', ms: 700, times: 1 })
  const place = modal.get('[data-testid="geoSearchListItem"]')
  await place.trigger('click')
  // Proves that the lookup has started; otherwise the next click would interrupt nothing.
  expect(place.attributes('aria-busy')).toBe('true')
  await modal.get(next).trigger('click')
  await expect.poll(isOpen).toBe(false)
  // Outlasts the 700 ms, so the late answer has come by the time the title is read.
  await new Promise(resolve => setTimeout(resolve, 1000))
  expect(store.getters['geo/getCityTitle']).toBe(title)
})

test.for([undefined, 'android'] as const)('by position, if the customer allows it: %s', async target => {
  const { modal, isOpen, store } = await openChooser('/shops', target)
  const detect = modal.findAll('button').find(button => button.text() === 'Определить автоматически')!
  standAt()
  await detect.trigger('click')
  // A refusal is told once, and the dialog stays open with the city unchanged.
  await expect.poll(() => store.state.notification.notifications.length).toBe(1)
  expect(isOpen()).toBe(true)
  expect(store.getters['geo/getCityTitle']).toBe('Москва')

  standAt(position)
  await detect.trigger('click')
  await expect.poll(isOpen).toBe(false)
  expect(store.getters['geo/getNearestCityTitle']).toBe('Казань')
})

test('of two searches the newer one counts, whichever answers last', async () => {
  const { mount, storefront } = await openApp()
  let chooser!: ReturnType<typeof useCityChooser>
  // The chooser is called in the setup of a component that renders nothing, so the test can use
  // its functions directly.
  mount({
    setup() {
      chooser = useCityChooser()
      return () => null
    },
  })
  await storefront.addFault({ path: '/api/ext/bx-user/get/dadata/address', do: 'delay', ms: 500, times: 1 })
  const searches = [chooser.debouncedAutocomplete('Каз')]
  // The first answer is held for 500 ms, so after 460 ms it cannot have come when the second
  // search starts.
  await new Promise(resolve => setTimeout(resolve, 460))
  searches.push(chooser.debouncedAutocomplete('Томск'))
  await Promise.all(searches)
  // Gives the slower answer more time to arrive before the result is read.
  await new Promise(resolve => setTimeout(resolve, 300))
  expect(chooser.geoSearchResult.value.map(({ data }: AddressSuggestion) => data?.city)).toEqual(['Томск'])
})

test('an answer that comes while the customer types on shows nothing', async () => {
  const { modal, storefront } = await openChooser('/cart')
  const path = '/api/ext/bx-user/get/dadata/address'
  await storefront.addFault({ path, do: 'delay', ms: 300, times: 1 })
  await modal.get('input').setValue('каз')
  // The first search must have left before the text changes, or there would be no outdated answer
  // to ignore.
  await expect.poll(() => storefront.getCalls(path)).toHaveLength(1)
  await modal.get('input').setValue('томск')
  // Collects each option seen at any poll. A suggestion for "каз" that showed up only briefly
  // would stay in the set and fail the test.
  const found = new Set<string>()
  await expect
    .poll(() => {
      for (const place of modal.findAll('[role=option]')) found.add(place.text())
      return [...found]
    })
    .toEqual(['Томская обл, г Томск'])
})

test('the shop asks whether the city found by position is right, and takes the answer', async () => {
  // Set before the app opens, because here the position is used without a press on any button.
  standAt({ latitude: 55.79, longitude: 49.11 })
  const { mount, router, store } = await openApp({ path: '/shops' })
  const offer = mount(CityOffer)
  await expect.poll(() => offer.text()).toContain('Ваш город Казань?')
  await offer.get('[data-testid="cityConfirmButton"]').trigger('click')
  // Saying yes leads to the same page under the city's prefix, and the question disappears.
  await expect.poll(() => router.currentRoute.value.path).toBe('/kazan/shops')
  expect(store.state.geo.isCityResolvedByUser).toBe(true)
  expect(offer.text()).toBe('')
})
