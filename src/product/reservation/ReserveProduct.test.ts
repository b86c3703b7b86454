/*
 * Walks one guest through a whole booking in the app that openApp starts. The first press of the
 * button ends at the sign-in dialog without a booking, and after the sign-in the same mounted
 * component must still hold the chosen shop. The steps share one store and one page, so their
 * order matters.
 */
import { openApp } from '@tests/openApp'
import { expect, test } from 'vitest'
import { loginModalName } from '@/data/modules/user/loginModalName'
import { caseProduct } from '../../../sample/assortment/cases'
import ReserveProduct from './ReserveProduct.vue'

const phone = '+7 (900) 123-45-67'
const password = 'velvet-32'

test('a guest signs in on the way, and books the chosen size in the chosen shop, once', async () => {
  const { store, storefront, mount } = await openApp()
  await storefront.signIn({ phone, password })
  const { record, sizes } = caseProduct('plain')
  await store.dispatch('product/fetchOriginalProduct', { url_key: record.url_key })
  await store.dispatch('product/setupProduct', { selectSize: sizes[2].value })

  const page = mount(ReserveProduct, { props: { product: store.getters['product/productCurrent']! } })
  const shops = () => page.findAll('[data-testid=deliveryAddressList] button')
  // Clicks the DOM element directly, so two calls in a row run without a render in between, as
  // with a fast double tap.
  const reserve = () => page.get<HTMLButtonElement>('[data-testid=reserve]').element.click()
  await page.get('[data-testid=openReservation]').trigger('click')
  await expect.poll(() => shops().length).toBeGreaterThan(1)
  await shops()[1].trigger('click')
  // Kept from before the sign-in, to compare with the shop that is pressed afterwards.
  const chosen = shops()[1].text()
  reserve()
  await expect.poll(() => store.state.ui.activeModalName).toBe(loginModalName)

  await store.dispatch('user/loginByPhone', { username: phone, password, constantPassword: true })
  await store.dispatch('ui/setActiveModalName', '')
  await expect.poll(() => page.find('[data-testid=deliveryAddressList] [aria-pressed=true]').exists()).toBe(true)
  expect(page.get('[data-testid=deliveryAddressList] [aria-pressed=true]').text()).toBe(chosen)
  expect(await storefront.getCalls('/api/cart/reserve')).toEqual([])

  // Two presses, yet the list of calls below must hold exactly one booking.
  reserve()
  reserve()
  await expect.poll(() => page.find('[data-testid=reserveSuccessModal]').exists()).toBe(true)
  expect(await storefront.getCalls('/api/cart/reserve')).toMatchObject([
    { body: { sku: record.sku, option_value: sizes[2].value } },
  ])
})
