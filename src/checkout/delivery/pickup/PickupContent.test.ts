/*
 * Runs the pickup part of the checkout with the map's module broken, so that the list alone has to
 * carry the choice. `openPickup` sets the delivery method and the city but leaves the mounting to
 * each test, which can thus prepare a fault first. Requests and rendering take time, so the tests
 * poll the page or the checkout's state before they go on.
 */
import { openCheckout } from '@tests/openCheckout'
import { expect, test, vi } from 'vitest'
import { getProducts } from '../../../../sample/assortment/products'
import PickupContent from './PickupContent.vue'

// All of this has to work without a map.
vi.mock('@/ui/map/createDrawnGround', () => {
  // Thrown in the mock's factory, this makes the import of the module itself fail, not just a call
  // to it.
  throw new Error('No map')
})

const dress = 'zhenskaya-odezhda/platya'

async function openPickup() {
  const app = await openCheckout(dress)
  const { dispatch } = app.store
  await dispatch('vl-checkout/setDeliveryMethod', app.checkout.shippingMethods[1]!)
  await dispatch('vl-checkout/setChosenCity', { city: 'Москва' })
  return { ...app, open: () => app.mount(PickupContent) }
}

test('without a map, a point is chosen in the list', async () => {
  const { checkout, storefront, open } = await openPickup()
  const page = open()
  await expect.poll(() => page.findAll('li [data-testid^=pickupAddress]').length).toBe(11)
  await page
    .findAll('li button')
    .find(row => row.text().includes('OZON'))!
    .trigger('click')
  await expect.poll(() => page.find('[data-testid=buttonChosePoint]').exists()).toBe(true)
  await page.get('[data-testid=buttonChosePoint]').trigger('click')
  await page.get('[data-testid=buttonChosePoint]').trigger('click')
  await expect.poll(() => checkout.pickupPoint?.shipping_method).toBe('ozonpickup_ozonpickup')
  await expect.poll(() => checkout.loader).toBe(false)
  // Two presses must lead to one request. It is counted after the loader has gone off, when the
  // sending is over.
  expect(await storefront.getCalls('/api/ext/bx-checkout/shipping-information')).toHaveLength(1)
})

test('points that don’t load are asked for again; a town’s only point opens by itself', async () => {
  const { store, storefront, checkout, open } = await openPickup()
  // Fails once only, so the first loading is refused and the button's second try goes through. It
  // has to be set before the mounting.
  await storefront.addFault({ path: '/api/ext/bx-checkout/pickup-points-info', do: 'fail', status: 400, times: 1 })
  const page = open()
  await expect.poll(() => page.text()).toContain('Пункты самовывоза не загрузились')
  await page.get('.pickup-list .load-failure button').trigger('click')
  await expect.poll(() => page.text()).toContain('ТЦ «Охотный дворик»')

  await store.dispatch('vl-checkout/setChosenCity', { city: 'Бердск' })
  await expect.poll(() => checkout.preSelectedPickupPoint?.city).toBe('Бердск')
  // A city without points must also take back the point that the city before it had preselected.
  await store.dispatch('vl-checkout/setChosenCity', { city: 'Балашиха' })
  await expect.poll(() => page.text()).toContain('Нет доступных точек доставки по данным критериям поиска')
  expect(checkout.preSelectedPickupPoint).toBe(null)
})

test('a shop that has nothing of the order can’t hand it over', async () => {
  const { checkout, open } = await openPickup()
  const [{ product_id }] = checkout.chosenCart!.items
  // The shops that have this size come from the sample products, so the test finds a shop without
  // it by data, not by a fixed name.
  const { inShops } = getProducts()
    .flatMap(({ sizes }) => sizes)
    .find(({ id }) => id === product_id)!
  const page = open()
  await expect.poll(() => page.findAll('li button').length).toBeGreaterThan(0)
  const shops = checkout.pickupPointsByCity!.Москва!.filter(point => point.shipping_method.startsWith('vl'))
  // To the first shop, all products can be brought.
  const shop = shops.find(({ source_code }) => !source_code.endsWith('01') && !inShops.includes(source_code))!
  const row = page.findAll('li button').find(row => row.text().includes(shop.name))!
  await row.trigger('click')
  await expect.poll(() => page.text()).toContain('Здесь нет товаров из вашего заказа')
  expect(page.text()).not.toContain('Забрать:')
  // What counts is that the attribute is there, not its value.
  expect(page.get('[data-testid=buttonChosePoint]').attributes('disabled')).toBeDefined()
})
