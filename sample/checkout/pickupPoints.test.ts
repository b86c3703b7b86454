/*
 * Plays a pickup checkout through the store with two products and a shop that has just one of
 * them. The other has to remain visible in the checkout without being counted, and has to be in
 * the cart after the order.
 */
import { choosePayment, openCheckout } from '@tests/openCheckout'
import { expect, test } from 'vitest'
import { getProducts } from '../assortment/products'

test('what a shop lacks stays in the checkout’s list and, after the order, in the cart', async () => {
  const app = await openCheckout('zhenskaya-odezhda/platya', 'zhenskaya-odezhda/palto')
  const { checkout, store } = app
  const { dispatch } = store
  const ids = checkout.chosenCart!.items.map(({ product_id }) => product_id)
  // One entry for each pair of size and shop, so a shop code that occurs once belongs to a shop
  // with only one of the two sizes.
  const inShops = getProducts()
    .flatMap(({ sizes }) => sizes)
    .filter(({ id }) => ids.includes(id))
    .flatMap(({ id, inShops }) => inShops.map(code => ({ id, code })))
  // Not the first shop of a city: the warehouse sends it what it lacks.
  const only = inShops.find(
    ({ code }) => !code.endsWith('01') && inShops.filter(other => other.code === code).length === 1,
  )!
  await dispatch('vl-checkout/setDeliveryMethod', checkout.shippingMethods[1]!)
  // The shop found above may be in any of these cities, so the points of all of them are loaded
  // before the search.
  for (const city of ['Москва', 'Санкт-Петербург', 'Екатеринбург', 'Казань', 'Нижний Новгород', 'Новосибирск']) {
    await dispatch('vl-checkout/loadPickupPointsInfo', { city })
  }
  const points = Object.values(checkout.pickupPointsByCity!).flat()
  const point = points.find(({ source_code }) => source_code === only.code)!
  await dispatch('vl-checkout/setPickupInformation', { point, code: 'pvz' })
  await dispatch('vl-checkout/setPickupAddress', { point })
  await dispatch('vl-checkout/updateCartWithChild')
  // Both lines are listed, but only the one that the shop has counts towards `items_qty`.
  expect(checkout.chosenCart).toMatchObject({ items_qty: 1, items: [{ qty: 1 }, { qty: 1 }] })

  await choosePayment(app, 'rbs')
  await dispatch('vl-checkout/placeOrder')
  expect(checkout.createdOrder.items!.map(({ product_id }) => product_id)).toEqual([only.id])
  await dispatch('basket/fetchItems')
  const left = store.getters['basket/cart'].items.map(({ product_id }) => product_id)
  expect(left).toEqual(ids.filter(id => id !== only.id))
})
