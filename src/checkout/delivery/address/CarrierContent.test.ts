/*
 * Tests the list of saved addresses in the checkout: choosing one, deleting one and typing a new
 * one. `openAddresses` prepares a customer with a cart and addresses in at least two cities and
 * returns helpers that press buttons by their text. Each test compares the pressed card with
 * `checkout`, since the list and the order must agree after a refusal or a deletion too.
 */
import { fillCart } from '@tests/fillCart'
import { openApp } from '@tests/openApp'
import { expect, test } from 'vitest'
import { prepareCheckout } from '@/cart/prepareCheckout'
import { checkoutOf } from '@/data/modules/vl-checkout/checkoutOf'
import CarrierContent from './CarrierContent.vue'

/**
 * The order of the steps matters: the cart is filled before `prepareCheckout` reads its products,
 * and a delivery method is set from the loaded list before the content is mounted.
 */
async function openAddresses() {
  const app = await openApp()
  const { store, mount } = app
  await fillCart(app, 'zhenskaya-odezhda/platya')
  const other = { firstname: 'Анна', lastname: 'Королёва', telephone: '79000000001', city: 'Казань', street: ['Мира'] }
  await store.dispatch('user/userAddress', other)
  await prepareCheckout(store, store.getters['basket/productsInCart'])
  const checkout = checkoutOf(store.state)
  await store.dispatch('vl-checkout/setDeliveryMethod', checkout.shippingMethods[0]!)
  const content = mount(CarrierContent)
  const choose = (city: string) =>
    content
      .findAll('button.choice')
      .find(button => button.text().includes(city))!
      .trigger('click')
  // Texts of the pressed cards; an empty array means that no address is chosen.
  const active = () => content.findAll('[aria-pressed=true]').map(button => button.text())
  // Finds the button anew for the click and waits for it first, since "Да" and "Удалить" appear
  // only after an earlier press.
  async function press(text: string) {
    const find = () => content.findAll('button').find(button => button.text() === text)
    await expect.poll(find).toBeTruthy()
    await find()!.trigger('click')
  }
  async function askToRemove(city: string) {
    await content.get(`[aria-label^="Изменить адрес: ${city}"]`).trigger('click')
    await press('Удалить')
  }
  // Returns only when the city has gone from the list, so the next step starts from the finished
  // deletion.
  async function remove(city: string) {
    await askToRemove(city)
    await press('Да')
    await expect.poll(() => content.text()).not.toContain(city)
  }
  return { ...app, checkout, content, choose, active, press, askToRemove, remove }
}

test('the order goes to the address that is pressed, until the storefront refuses', async () => {
  const { storefront, checkout, content, choose, active } = await openAddresses()
  await choose('Казань')
  await expect.poll(() => content.emitted('select-address')).toHaveLength(1)
  expect(active()).toEqual(['Казань, Мира'])
  expect(checkout).toMatchObject({ chosenAddress: { city: 'Казань' }, loader: false })

  const path = '/api/ext/bx-checkout/estimate-shipping-methods-by-address-id'
  // An error inside an answer with status 200. The choice doesn't return to Казань: neither
  // address stays, and the single event is still the one from the first choice.
  await storefront.addFault({ path, do: 'fail', status: 200, body: { result: { error: 'Сбой' } }, times: 1 })
  await choose('Москва')
  await expect.poll(active).toEqual([])
  expect(checkout).toMatchObject({ chosenAddress: null, shippingAddress: null, loader: false })
  expect(content.emitted('select-address')).toHaveLength(1)
})

test('another address can be deleted without a change to the order; after the chosen one comes the next', async () => {
  const { checkout, choose, active, remove, store } = await openAddresses()
  // Without a street, so the card's whole text is "Тула".
  const other = { firstname: 'Анна', lastname: 'Королёва', telephone: '79000000001', city: 'Тула' }
  await store.dispatch('user/userAddress', other)
  await choose('Казань')
  await expect.poll(active).toEqual(['Казань, Мира'])
  // Removing Москва, which isn't chosen, leaves the order alone. Removing the chosen Казань moves
  // the order to Тула, and after the last address is gone it has none.
  await remove('Москва')
  expect(checkout.chosenAddress).toMatchObject({ city: 'Казань' })
  await remove('Казань')
  await expect.poll(active).toEqual(['Тула'])
  await remove('Тула')
  expect(checkout).toMatchObject({ chosenAddress: null, shippingAddress: null })
})

test('an address that has become another one on the phone isn’t deleted before the customer has read it', async () => {
  const { content, press, askToRemove, taskClient, store } = await openAddresses()
  const address = store.state.user.current!.addresses.find(({ city }) => city === 'Казань')!
  await askToRemove('Казань')
  // Changes the address at the storefront without the store's action, so the open dialog still
  // shows the old text.
  await taskClient.post('/api/ext/bx-user/user-address', { address: { ...address, city: 'Тула', street: ['Мира, 5'] } })
  // The first "Да" deletes nothing: the dialog changes to the new street and a notice explains it.
  // Only the second one, given to the new text, removes the address.
  await press('Да')
  await expect.poll(() => content.get('dialog').text()).toContain('Мира, 5')
  expect(store.getters['notification/notifications'][0]!.message).toContain('Адрес изменён')
  await press('Да')
  await expect.poll(() => store.state.user.current!.addresses.map(({ city }) => city)).toEqual(['Москва'])
})

test('an address that is being typed stays when the phone is turned; the next form begins anew', async () => {
  const { store, content } = await openAddresses()
  const turn = (windowWidth: number) => store.dispatch('client-device/resize', { windowWidth, windowHeight: 800 })
  const field = () => content.find<HTMLInputElement>('[name=vl-address-user-postal]')
  // Gives false while there is no field, so polling goes on through a change of layout instead of
  // throwing.
  const typed = () => field().exists() && field().element.value
  await turn(390)
  await content.get('[data-testid=addNewAddress]').trigger('click')
  await field().setValue('Казань, Баумана')
  // Once to the wide screen and back to the narrow one: the text must outlive both changes.
  for (const width of [844, 390]) {
    await turn(width)
    await expect.poll(typed).toBe('Казань, Баумана')
  }
  // Leaving the form by its back button is different from a turn: the text is thrown away.
  await content.get('.back').trigger('click')
  await content.get('[data-testid=addNewAddress]').trigger('click')
  expect(typed()).toBe('')
})
