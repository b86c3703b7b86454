/*
 * Mounts the block with the ways of delivery and presses its two buttons under varied conditions:
 * a remembered address or pickup point, a checkout that is still loading, a storefront that
 * refuses, and a change of city. A press leads either to a filled-in place or to the dialog that
 * asks for one, so the tests watch `checkout`, the active modal and the `validate` events
 * together. They wait for the loader to end before they press again, except where a press during
 * loading is the very subject.
 */
import { openCheckout } from '@tests/openCheckout'
import { expect, test } from 'vitest'
import { withLoader } from '@/data/modules/vl-checkout/withLoader'
import type { ShippingMethodEstimate } from '@/data/records/checkout'
import { methodError } from './methodError'
import ShippingBlock from './ShippingBlock.vue'

const dress = 'zhenskaya-odezhda/platya'

/**
 * `prepare` runs after the checkout is open but before the block is mounted, so the block finds
 * the remembered address or point in the store from the start.
 */
async function openBlock(prepare: (app: Awaited<ReturnType<typeof openCheckout>>) => unknown = () => {}) {
  const app = await openCheckout(dress)
  await prepare(app)
  const block = app.mount(ShippingBlock)
  const choose = (kind: 'carrier' | 'pickup') =>
    block.get(`[data-testid="shipping-method-${kind}"] button`).trigger('click')
  return { ...app, block, choose }
}

test('the address of the last order is filled in, and what is missing opens its dialog', async () => {
  const { checkout, choose, store, block } = await openBlock(({ store, address }) =>
    store.dispatch('vl-checkout/setPreselectedAddressCarrier', address.id),
  )
  await expect.poll(() => checkout.chosenAddress?.id).toBe(71)
  await expect.poll(() => checkout.loader).toBe(false)
  expect(checkout.method_code).toContain('carrier')

  // No pickup point is remembered here, so the map opens. The courier's address has to go at once,
  // or the order would keep an address that doesn't belong to pickup.
  await choose('pickup')
  await expect.poll(() => store.state.ui.activeModalName).toBe('pickup-map-modal')
  await expect.poll(() => block.emitted('validate')).toHaveLength(1)
  expect(checkout).toMatchObject({ chosenAddress: null, shippingAddress: null, loader: false })
})

test('who presses while the checkout still loads gets what was pressed last', async () => {
  const { checkout, choose, store, block } = await openBlock()
  // `end` does nothing until `withLoader` runs the callback, which puts the promise's `resolve`
  // there. The checkout then counts as loading until the test calls `end()`.
  let end = () => {}
  withLoader(store, () => new Promise<void>(resolve => (end = resolve)))
  await choose('carrier')
  await choose('pickup')
  // The button shows the last press immediately, while `method_code` stays empty until the loading
  // is over.
  expect(block.get('[aria-pressed="true"]').text()).toBe('Самовывоз')
  expect(checkout.method_code).toBe('')
  end()
  await expect.poll(() => store.state.ui.activeModalName).toBe('pickup-map-modal')
  // Two presses, but one `validate`: the courier, given up for pickup, must not be carried out as
  // well.
  await expect.poll(() => block.emitted('validate')).toHaveLength(1)
  expect(checkout.method_code).toContain('pickup')
})

test('a way that was pressed, but given up for another press, doesn’t show as chosen', async () => {
  const { checkout, choose, store, block } = await openBlock(({ store, address }) =>
    store.dispatch('vl-checkout/setPreselectedAddressCarrier', address.id),
  )
  await expect.poll(() => checkout.chosenAddress?.id).toBe(71)
  await expect.poll(() => checkout.loader).toBe(false)
  let end = () => {}
  // Holds the loader once more, now with the courier already chosen, so that the press on pickup
  // can only wait.
  withLoader(store, () => new Promise<void>(resolve => (end = resolve)))
  await choose('pickup')
  expect(block.get('[aria-pressed="true"]').text()).toBe('Самовывоз')
  // A press on the chosen address replaces the waiting pickup. After `end()` the pressed button
  // has to go back to what the order really has, "Курьером".
  await block.get('[data-testid=chosenAddressBlock] button').trigger('click')
  end()
  await expect.poll(() => block.get('[aria-pressed="true"]').text()).toBe('Курьером')
  expect(store.state.ui.activeModalName).not.toContain('pickup')
})

test('the point of the last order is taken with the choice of pickup', async () => {
  // The id "gone" matches no point in the list, so the first press falls back to the map. It also
  // loads the points of the city, from which a real id is taken below.
  const { checkout, choose, store, block } = await openBlock(({ store }) =>
    store.dispatch('vl-checkout/setDataForSelectPoint', { cityTitle: 'Казань', pointId: 'gone' }),
  )
  await choose('pickup')
  await expect.poll(() => store.state.ui.activeModalName).toBe('pickup-map-modal')
  const { source_code: pointId, name } = checkout.pickupPointsByCity!.Казань![0]!
  // The name is cleared, so that the empty name at the end proves that the second press on pickup
  // opened no map.
  await store.dispatch('ui/setActiveModalName', '')
  await store.dispatch('vl-checkout/setDataForSelectPoint', { cityTitle: 'Казань', pointId })
  // Goes over to the courier and waits for it to finish, so that the next press on pickup is a
  // real change with nothing else under way.
  await choose('carrier')
  await expect.poll(() => checkout.method_code).toContain('carrier')
  await expect.poll(() => checkout.loader).toBe(false)
  await choose('pickup')
  await expect.poll(() => checkout.pickupPoint?.name).toBe(name)
  await expect.poll(() => checkout.paymentMethods.length).toBeGreaterThan(0)
  await expect.poll(() => checkout.loader).toBe(false)
  expect(store.state.ui.activeModalName).toBe('')
  await expect.poll(() => block.emitted('validate')).toHaveLength(3) // by now nothing is under way any more
})

test('a last place that has nothing of this order leaves the choice to the customer', async () => {
  const { checkout, choose, store, storefront } = await openBlock()
  // Loads the points only to get the id of one that exists; the refusal below must come from the
  // shop's stock and not from an unknown id.
  await store.dispatch('vl-checkout/loadPickupPointsInfo', { city: 'Москва' })
  const { source_code: pointId } = checkout.pickupPointsByCity!.Москва![0]!
  await store.dispatch('vl-checkout/setDataForSelectPoint', { cityTitle: 'Москва', pointId })
  const body = { result: { error: 'В этом магазине нет ваших товаров' } }
  // Without `times` the fault isn't limited to one call. The customer sees the map instead of an
  // error, since he didn't pick this place himself just now.
  await storefront.addFault({ path: '/api/ext/bx-checkout/shipping-information', do: 'fail', status: 400, body })
  await choose('pickup')
  await expect.poll(() => store.state.ui.activeModalName).toBe('pickup-map-modal')
  expect(store.getters['notification/notifications']).toEqual([])
})

test('a way that can’t be chosen says so; without a last name the customer is asked for it first', async () => {
  const { checkout, choose, store, storefront } = await openBlock(({ store }) =>
    store.dispatch('vl-checkout/setDataForSelectPoint', { cityTitle: 'Москва', pointId: '1' }),
  )
  // Here the list of points itself can't be loaded, so there is no map to fall back on: a notice
  // has to appear and the loader has to end.
  await storefront.addFault({ path: '/api/ext/bx-checkout/pickup-points-info', do: 'fail' })
  await choose('pickup')
  const told = () => store.getters['notification/notifications'].map(({ message }) => message)
  await expect.poll(told).toContain('Ошибка при выборе способа доставки')
  expect(checkout.loader).toBe(false)

  // With the last name empty, the press on the courier opens the name dialog and goes no further:
  // `method_code` keeps the earlier pickup.
  store.state.user.current!.lastname = ''
  await choose('carrier')
  expect(store.state.ui.activeModalName).toBe('add-lastname')
  expect(checkout.method_code).toContain('pickup')
})

test('a shipment’s error counts for the way of delivery that it belongs to', () => {
  const method = (method_code: string, error = '') =>
    ({ method_code, extension_attributes: { error } }) as ShippingMethodEstimate
  const shipments = [{ quote_id: 1, estimates: [method('vlcarrier', 'Нет курьера'), method('generalpickup')] }]
  // The method has no error of its own, so the one with the same `method_code` in the shipment
  // counts. "generalpickup" stays without an error although its neighbour has one, and in the last
  // case the method's own text wins over the shipment's.
  expect(methodError(method('vlcarrier'), shipments)).toBe('Нет курьера')
  expect(methodError(method('generalpickup'), shipments)).toBe('')
  expect(methodError(method('vlcarrier', 'Не в этот город'), shipments)).toBe('Не в этот город')
})

test('whoever changes the city is asked anew where the order goes, unless it goes there', async () => {
  const { checkout, choose, store, storefront, address } = await openBlock()
  const moveTo = (title: string) =>
    store.commit('geo/UPDATE_CURRENT_CITY', { entity_id: 99, title, latitude: 1, longitude: 2, prefix_url: title })
  const { dispatch } = store
  // Sending the place takes at least 200 ms, which leaves time to change the city while an address
  // is still on its way.
  await storefront.addFault({ path: '/api/ext/bx-checkout/shipping-information', do: 'delay', ms: 200 })
  await dispatch('vl-checkout/loadPickupPointsInfo', { city: 'Казань' })
  const point = checkout.pickupPointsByCity!.Казань![0]!
  await dispatch('vl-checkout/setDataForSelectPoint', { cityTitle: 'Казань', pointId: point.source_code })

  await choose('pickup')
  await expect.poll(() => checkout.pickupPoint?.name).toBe(point.name) // the last order's place, in another city
  await expect.poll(() => checkout.loader).toBe(false)
  moveTo('Казань')
  // That nothing happens can't be polled for, so the test waits a little and then checks that the
  // point in Казань outlived the move to Казань.
  await new Promise(resolve => setTimeout(resolve, 50))
  expect(checkout.pickupPoint?.name).toBe(point.name)
  const firstDay = () => checkout.shippingMethods[0]?.extension_attributes.min_delivery_date
  // Kept for comparison: a larger number after the move shows that the ways of delivery were
  // estimated anew for Самара.
  const daysToKazan = firstDay()

  await dispatch('vl-checkout/setDataAddressCarrierForSelect', address.id!)
  // The city's dialog is open during the move. The order's place is dropped at once, but the map
  // must wait until this dialog is closed and not replace it.
  await dispatch('ui/setActiveModalName', 'modal-geoip')
  moveTo('Самара')
  await expect.poll(() => checkout.pickupPoint).toBe(null)
  expect(checkout).toMatchObject({ dataPointForSelect: null, dataAddressCarrierForSelect: null })
  expect(store.state.ui.activeModalName).toBe('modal-geoip')
  await dispatch('ui/setActiveModalName', '')
  await expect.poll(() => store.state.ui.activeModalName).toBe('pickup-map-modal')
  await expect.poll(firstDay, { message: 'days until Samara' }).toBeGreaterThan(daysToKazan!)
  await dispatch('ui/setActiveModalName', '')

  // An address that is still being sent is dropped, too.
  await dispatch('vl-checkout/setDataAddressCarrierForSelect', address.id!)
  await choose('carrier')
  // The address shows as chosen before the delayed request has ended, so the move below comes in
  // the middle of it. The late answer must not bring the address back.
  await expect.poll(() => checkout.chosenAddress).toBeTruthy()
  moveTo('Казань')
  await expect.poll(() => checkout.loader).toBe(false)
  await expect.poll(() => [checkout.chosenAddress, checkout.shippingAddress]).toEqual([null, null])
})

test('ways of delivery that the cart’s page didn’t get are loaded here', async () => {
  // The list is emptied before the block is mounted, so the two buttons can only come from a load
  // that the block starts itself.
  const { block } = await openBlock(({ store }) => store.commit('vl-checkout/vl-checkout/REPLACE_SHIPPING_METHODS', []))
  await expect.poll(() => block.findAll('[data-testid^="shipping-method-"]').length).toBe(2)
})
