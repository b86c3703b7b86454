/*
 * Checks the choice of day and hours for each courier shipment, and the choice of how a shop hands
 * over a pickup order. The courier tests start from openShipments and pick from the lists with
 * choose; the pickup test confirms a point first. They compare the page, the checkout state and
 * the requests that the storefront received. Faults set on the storefront make single answers
 * late, refused or lost, and polling waits for what follows a choice.
 */
import { chooseCourierAddress, choosePayment, choosePickup, openCheckout } from '@tests/openCheckout'
import type { DOMWrapper, VueWrapper } from '@vue/test-utils'
import { expect, test } from 'vitest'
import { isOwnShop } from '@/data/modules/vl-checkout/checkoutRules'
import { confirmPickupPoint } from '../confirmPickupPoint'
import { clearAddress } from '../courierAddress'
import ShippingEstimates from './ShippingEstimates.vue'

const dress = 'zhenskaya-odezhda/platya'
const boots = 'zhenskaya-obuv/botinki'
const slotPath = '/api/ext/bx-checkout/delivery-date-time'

/**
 * Opens a checkout in which each product is expected to form a shipment of its own. The address is
 * chosen, cleared and chosen again, so every courier test also covers the forms going away and
 * coming back.
 */
async function openShipments(...slugs: string[]) {
  const app = await openCheckout(...slugs)
  const page = app.mount(ShippingEstimates)
  await chooseCourierAddress(app)
  const forms = () => page.findAll('[data-testid=dateTimeForm]')
  await expect.poll(forms).toHaveLength(slugs.length)
  await clearAddress(app.store)
  await expect.poll(forms, { message: 'days for no address' }).toEqual([])
  await chooseCourierAddress(app)
  await expect.poll(forms).toHaveLength(slugs.length)
  // The blocks are looked up last, because those from before the address was cleared may no longer
  // be in the page.
  return { ...app, page, shipments: page.findAll('[data-testid=shippingEstimateBlock]') }
}
/**
 * Picks the option at a zero-based index: Time 0 is 10:00–14:00, 1 is 14:00–18:00 and 2 is
 * 18:00–22:00.
 */
async function choose(block: DOMWrapper<Element> | VueWrapper, list: 'Date' | 'Time', index: number) {
  const box = block.get(`[data-testid=courierDelivery${list}]`)
  // The options may arrive after the block itself, and an index into an empty list would find
  // nothing.
  await expect.poll(() => box.findAll('[role=option]')).not.toEqual([])
  await box.get('[role=combobox]').trigger('click')
  await box.findAll('[role=option]')[index]!.trigger('click')
}

test('each shipment has its day and hours; the last one completes the order', async () => {
  const { store, storefront, checkout, page, shipments } = await openShipments(dress, boots)
  await store.dispatch('vl-checkout/setShowErrors', true)
  expect(page.text()).toContain('Не выбрана дата и время доставки')
  // The plain id marks the first shipment that still lacks its slot; the others carry their index.
  // Once the first is done, the ids become date-0 and date.
  expect(shipments.map(({ element }) => element.id)).toEqual(['date', 'date-1'])

  await choose(shipments[0]!, 'Date', 0)
  await choose(shipments[0]!, 'Time', 1)
  await expect.poll(() => storefront.getCalls(slotPath)).toHaveLength(1)
  await expect.poll(() => checkout.loader).toBe(false)
  expect(shipments[0]!.text()).toContain('в промежутке: 14:00–18:00')
  expect(shipments.map(({ element }) => element.id)).toEqual(['date-0', 'date'])
  // One shipment still has no slot, so no payment can be offered yet.
  expect(checkout.paymentMethods).toEqual([])

  await choose(shipments[1]!, 'Date', 1)
  await choose(shipments[1]!, 'Time', 0)
  await expect.poll(() => checkout.paymentMethods).not.toEqual([])
  expect(page.text()).not.toContain('Не выбрана дата')
  // Skips the first day and takes the second, which is the one chosen with index 1 above.
  const [day] = checkout.childEstimates[1]!.estimates[0]!.extension_attributes.delivery_days!.slice(1)
  const { quote_id } = checkout.childEstimates[1]!
  // The second request carries the cart of the second shipment, not that of the whole order.
  expect((await storefront.getCalls(slotPath))[1]!.body).toEqual({
    cartId: quote_id,
    delivery_date: day!.date,
    delivery_time_interval: '10:00–14:00',
  })
})

test('of two quick choices the newer holds; one that is refused is taken back, with an address that is gone', async () => {
  const { store, storefront, checkout, page, taskClient, address } = await openShipments(dress)
  // Only the first answer is late, so the second choice of hours is made while the first is still
  // under way.
  await storefront.addFault({ path: slotPath, do: 'delay', ms: 200, times: 1 })
  await choose(page, 'Date', 0)
  await choose(page, 'Time', 0)
  await choose(page, 'Time', 2)
  // Three choices make two requests: a day without hours isn't sent.
  await expect.poll(() => storefront.getCalls(slotPath)).toHaveLength(2)
  expect((await storefront.getCalls(slotPath))[1]!.body).toMatchObject({ delivery_time_interval: '18:00–22:00' })
  await expect.poll(() => checkout.loader).toBe(false)

  const slot = () => checkout.singleOrderShippingTime[checkout.cartId]!
  const notices = () => store.getters['notification/notifications'].map(({ message }) => message)
  // Both refusals come with status 200. An empty result shows the general text, and an error in
  // the result shows its own.
  for (const [result, text] of [
    [null, 'Ошибка выбора даты и времени доставки'],
    [{ error: 'Это время уже занято' }, 'Это время уже занято'],
  ]) {
    await storefront.addFault({ path: slotPath, do: 'fail', status: 200, body: { result }, times: 1 })
    await choose(page, 'Time', 1)
    await expect.poll(() => notices()).toContain(text)
    // The refused hours are taken back but the day stays, so the next round can choose hours
    // straight away.
    expect(slot()).toMatchObject({ delivery_date: expect.stringContaining('-'), delivery_time_interval: '' })
    await expect.poll(() => checkout.loader).toBe(false)
  }

  // Another device has deleted the address since.
  await taskClient.post('/api/ext/bx-user/user-address-delete', { addressId: address.id })
  // The same choice now fails for another reason: the address must leave both the checkout and the
  // customer's list.
  await choose(page, 'Time', 1)
  await expect.poll(notices).toContain('Этого адреса больше нет. Выберите другой')
  await expect.poll(() => checkout.shippingAddress).toBeNull()
  expect(store.state.user.current!.addresses).toEqual([])
})

test('a tick takes the hand-over of the chosen shop; a look at another one, or its refusal, changes nothing', async () => {
  const app = await openCheckout(dress, 'zhenskaya-odezhda/zhakety')
  const { store, storefront, checkout } = app
  await choosePickup(app)
  await confirmPickupPoint(store, checkout.pickupPoint!)
  await choosePayment(app, 'cashondelivery')
  const page = app.mount(ShippingEstimates)
  const ticks = () => page.findAll<HTMLInputElement>('[type=radio]').map(({ element }) => element.checked)
  await expect.poll(() => ticks()).toEqual([true, false])
  await page.findAll('[type=radio]')[1]!.trigger('click')
  await expect.poll(() => checkout.loader).toBe(false)
  expect(ticks()).toEqual([false, true])
  const path = '/api/ext/bx-checkout/shipping-information'
  // The last request has to name the newly ticked way, not only the page.
  expect(JSON.stringify((await storefront.getCalls(path)).at(-1))).toContain('"selected_availability_type":"today"')

  // Kept as they are after the tick; whatever follows is compared with these values.
  const { pickupPoint, availability, paymentMethod, paymentMethods, totals } = checkout
  const isUnchanged = () => {
    expect(checkout).toMatchObject({ pickupPoint, availability, paymentMethod, paymentMethods, totals })
    expect(ticks()).toEqual([false, true])
  }
  const others = checkout.pickupPointsByCity!.Москва!.filter(isOwnShop).slice(1)
  // The answer to the next confirmation is lost, so the page can't know whether the storefront
  // took the new point.
  await storefront.addFault({ path, do: 'lose', status: 504, times: 1 })
  await expect(confirmPickupPoint(store, checkout.pickupPointsByCity!.Москва!.at(-1)!)).rejects.toThrow()
  // The last request names the former point again: after the loss, the storefront is set back to
  // it as well.
  expect(JSON.stringify((await storefront.getCalls(path)).at(-1))).toContain(pickupPoint!.source_code)
  isUnchanged()

  let refused: unknown
  for (const point of others) {
    await store.dispatch('vl-checkout/preSelectPickupPoint', { ...point, preselect: true })
    // Preselecting another shop is only a look and must leave the confirmed choice alone.
    isUnchanged()
    // A shop with at least one available piece wouldn't refuse, so the search goes on to one that
    // has nothing. If there were none, refused would stay undefined and the check below would
    // fail.
    if (checkout.extendedPickupPoint!.some(({ items }) => items.some(item => item.qty_available))) continue
    refused = await confirmPickupPoint(store, point).catch(failure => failure)
    break
  }
  expect(refused).toMatchObject({ message: expect.stringContaining('нет ваших товаров') })
  isUnchanged()
})
