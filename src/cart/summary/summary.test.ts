/*
 * Tests the rows of the cart's summary and two parts of the checkout that follow from the cart.
 * One test runs a real cart through prepareCheckout and checks, after each step of choosing a
 * delivery, what a refresh of the payment information sends. The last one follows the dialog about
 * a changed cart through both ways of leaving it.
 */
import { fillCart } from '@tests/fillCart'
import { openApp } from '@tests/openApp'
import { expect, test } from 'vitest'
import { defineComponent } from 'vue'
import { carrierMethodClick } from '@/checkout/delivery/courierAddress'
import ExitPageConfirmModal from '@/checkout/ExitPageConfirmModal.vue'
import { usePaymentInformationRefresh } from '@/checkout/usePaymentInformationRefresh'
import { checkoutOf } from '@/data/modules/vl-checkout/checkoutOf'
import { prepareCheckout } from '../prepareCheckout'
import { splitTotals } from './splitTotals'

test('the summary shows what has a value, and what discounts are made of', () => {
  const info = [{ title: 'Распродажа', amount: 100 }]
  const { rows, grandTotal } = splitTotals([
    { code: 'original_subtotal', title: 'Стоимость товаров', value: 1000 },
    { code: 'discount', title: 'Скидка', value: -100, info },
    { code: 'shipping', title: 'Доставка', value: 'Бесплатно' },
    { code: 'coupon', title: 'Промокод', value: 0 },
    { code: 'grand_total', title: 'Итог', value: 900 },
  ])
  // A coupon of 0 is dropped, while the text "Бесплатно" counts as a value. The grand total is
  // given separately.
  expect(rows.map(({ code }) => code)).toEqual(['original_subtotal', 'discount', 'shipping'])
  expect(rows[1].discountInfoList).toEqual(info)
  expect(grandTotal?.value).toBe(900)
})

test('after a coupon the chosen delivery is sent again, as far as it is chosen', async () => {
  const app = await openApp({ path: '/cart' })
  const { store, storefront, mount } = app
  const { address } = await fillCart(app, 'zhenskaya-odezhda/platya')
  await prepareCheckout(store, store.getters['basket/productsInCart'])
  // Replaced during the mount below, because the composable has to be called in a component's
  // setup.
  let refresh = async () => {}
  mount(
    defineComponent(() => {
      refresh = usePaymentInformationRefresh().updatePaymentInformation
      return () => null
    }),
  )
  const sent = () => storefront.getCalls('/api/ext/bx-checkout/shipping-information')
  // Held for the whole test: the later steps read what the store has since put into this same
  // object.
  const checkout = checkoutOf(store.state)
  await store.dispatch('vl-checkout/setDeliveryMethod', checkout.shippingMethods[1]!)
  await refresh()
  // A method without a pickup point isn't enough to send.
  expect(await sent()).toEqual([])

  await store.dispatch('vl-checkout/loadPickupPointsInfo', { city: 'Москва' })
  await store.dispatch('vl-checkout/setPickupAddress', { point: checkout.pickupPointsByCity!.Москва![0]! })
  await store.dispatch('vl-checkout/setAvailability', { availability: { code: 'fitting', items: [] } })
  await refresh()
  expect(JSON.stringify(await sent())).toContain('"selected_availability_type":"fitting"')

  // A delivery day is chosen, but no hours yet.
  await store.dispatch('vl-checkout/setDeliveryMethod', checkout.shippingMethods[0]!)
  await carrierMethodClick(store, address)
  const [day] = checkout.shippingMethods[0]!.extension_attributes.delivery_days!
  await store.dispatch('vl-checkout/setShippingDate', { date: day!.date, cartId: checkout.cartId })
  await refresh()
  // Compares the whole body, so addressInformation has to be its only key while the hours are
  // missing.
  expect((await sent()).at(-1)!.body).toEqual({ addressInformation: expect.anything() })
})

test('from a changed cart every way leads out, once', async () => {
  const { store, mount } = await openApp({ path: '/cart' })
  const open = () => store.dispatch('ui/setActiveModalName', 'exit-page-confirm-modal-errorChangeCart')
  const modal = mount(ExitPageConfirmModal, { props: { type: 'errorChangeCart' } })
  // emitted gives undefined until the first event, which counts as 0.
  const exits = () => modal.emitted('go-to-route')?.length ?? 0
  await store.dispatch('vl-checkout/setStateCartIsChanged', true)
  await open()
  await expect.poll(() => modal.findAll('.buttons button').length).toBe(1)
  await modal.get('.buttons button').trigger('click')
  await expect.poll(exits).toBe(1)
  await open()
  // Closing the dialog without its button has to lead out as well: one exit from the press, one
  // from this, 2 in all.
  await store.dispatch('ui/setActiveModalName', '')
  await expect.poll(exits).toBe(2)
  modal.unmount()
  // Unmounting clears the mark of a changed cart that was set at the start.
  await expect.poll(() => checkoutOf(store.state).isCartBeChanged).toBe(false)
})
