/*
 * Follows a customer through the delivery page: the terms for the first city, a failed request for
 * another, and a second try that succeeds. Throughout, the terms on the page must belong to the
 * place that is chosen.
 */
import { openApp } from '@tests/openApp'
import { expect, test } from 'vitest'
import DeliveryMain from './DeliveryMain.vue'

const path = '/api/ext/bx-shopping-centers/city-shipping-info'

test('shows the terms for the customer’s city, and for another place none but its own', async () => {
  const { store, storefront, mount } = await openApp({ path: '/about' })
  await store.need('delivery')
  const page = mount(DeliveryMain)
  // The option is enabled only once the terms have arrived.
  await expect.poll(() => page.find('[value=tk_pickup]:not([disabled])').exists()).toBe(true)
  await page.get('[value=courier]').trigger('change')
  expect(page.text()).toContain('до 2 дней')

  // Fails a single time, so the button for another try gets a real answer.
  await storefront.addFault({ path, do: 'fail', status: 400, times: 1 })
  await page.get('[name=delivery-city]').setValue('Томск')
  await expect.poll(() => page.find('[role=option]').exists()).toBe(true)
  await page.get('[role=option]').trigger('click')
  await expect.poll(() => page.text()).toContain('Не удалось загрузить условия доставки')
  expect(page.text()).not.toContain('до 2 дней')
  expect(store.getters['delivery/isAvailableMethods']('courier')).toBe(false)

  await page.get('.load-failure button').trigger('click')
  await expect.poll(() => page.text()).toContain('до 6 дней')
  // The last request is the second try: it still carries the chosen city, though the button was
  // only clicked.
  const { body } = (await storefront.getCalls(path)).at(-1)!
  expect(body).toMatchObject({ city: 'Томск', dadata_details: expect.stringContaining('"postal_code":') })
})
