/*
 * Mounts the address form in an opened app with a signed-in customer, and checks it from typing to
 * saving. Each test calls `openForm`, which starts the session, unfolds the form and hands out
 * helpers that look afresh at every call. The tests then follow the lookups, the text that
 * outlasts a session, and the checks before saving. The storefront records its calls and can be
 * told to fail, so the tests see both what was asked and what the customer reads.
 */
import { openApp } from '@tests/openApp'
import { expect, test } from 'vitest'
import EditAddressForm from './EditAddressForm.vue'

async function openForm() {
  const { store, storefront, mount } = await openApp()
  const { token } = await storefront.signIn({ firstname: 'Анна', lastname: 'Королёва' })
  // `startSession` is dispatched without a token, so the stored one has to be there before it.
  localStorage.setItem('shop/user/current-token', token)
  await store.dispatch('user/startSession')
  const form = mount(EditAddressForm, { props: { mode: 'create' } })
  await form.get('[data-testid=editAddressToggle]').trigger('click')
  const address = form.get<HTMLInputElement>('[data-testid=deliveryAddress] input')
  const lookups = () => storefront.getCalls('/api/ext/bx-user/get/dadata/address')
  const save = () => form.get('form').trigger('submit')
  const hasText = (text: string) => expect.poll(() => form.text()).toContain(text)
  return { store, storefront, mount, form, address, lookups, save, hasText }
}

test('an address is found while it is typed, by one question a pause, and goes into the field', async () => {
  const { form, address, lookups } = await openForm()
  for (const text of ['Лес', 'Лесн', 'Лесная']) await address.setValue(text)
  const options = () => form.findAll('[role=option]')
  // Waiting for the option makes sure that the first lookup is done. If the typing went on at
  // once, both texts could fall into one pause and the count below would be 1.
  await expect.poll(options).toHaveLength(1)
  await address.setValue('Москва, Лен')
  await expect.poll(() => options()[0]?.text()).toContain('Ленина')
  await address.trigger('keydown', { key: 'ArrowDown' })
  await address.trigger('keydown', { key: 'Enter' })
  expect(address.element.value).toMatch(/^г Москва, .+ $/)
  expect(address.attributes('aria-expanded')).toBe('false')
  // A lookup set off by the choice would come only after a pause, so the test gives it 400 ms. The
  // two that count are for "Лесная" and "Москва, Лен".
  await new Promise(resolve => setTimeout(resolve, 400))
  expect(await lookups()).toHaveLength(2)
})

test.for([{ mode: 'create' }, { mode: 'edit', address: { id: 71 } }] as const)(
  'what was typed comes back after the end of the session: %o',
  async props => {
    const { store, mount, form: creating } = await openForm()
    const open = () => mount(EditAddressForm, { props })
    const field = (form: typeof creating) => form.get<HTMLInputElement>('[data-testid=deliveryAddress] input')
    await field(props.mode === 'create' ? creating : open()).setValue('г Москва, ул Лесная')
    // Taken before the logout, because the same token signs the customer in again.
    const { token } = store.state.user
    await store.dispatch('user/logout', { expiredToken: token })
    await store.dispatch('user/authorization', token)
    // This is a newly mounted form, so the text can't come from the state of the input in which it
    // was typed.
    expect(field(open()).element.value).toBe('г Москва, ул Лесная')
  },
)

test('only a whole address is saved, for whom the customer names', async () => {
  const { store, storefront, form, address, save, hasText } = await openForm()
  const name = form.get<HTMLInputElement>('[data-testid=fullName] input')
  expect(name.element.value).toBe('Анна Королёва')
  await name.setValue('Пётр')
  await save()
  await hasText('Введите имя и фамилию')
  await name.setValue('Пётр Орлов')
  await save()
  await hasText('Введите адрес')
  await address.setValue('абракадабра')
  await save()
  await hasText('Адрес введен некорректно. Измените и попробуйте снова')
  // A street without a house number is found but is not enough; "Лесная 5" below is.
  await address.setValue('Москва, Лесная')
  await save()
  await hasText('Требуется ввести полный адрес.')

  await address.setValue('Москва, Лесная 5')
  const path = '/api/ext/bx-user/user-address'
  // The failure comes with status 200 and shows only in the body. It happens once, so the second
  // save gets through with nothing typed again.
  await storefront.addFault({ path, do: 'fail', status: 200, body: { result: { error: 'Сбой' } }, times: 1 })
  await save()
  await expect.poll(() => store.state.notification.notifications).toMatchObject([{ message: 'Сбой' }])
  expect(store.state.user.current?.addresses ?? []).toEqual([])
  expect(address.element.value).toBe('Москва, Лесная 5')

  await save()
  await expect.poll(() => form.emitted('success')).toHaveLength(1)
  expect(store.state.user.current?.addresses).toMatchObject([{ firstname: 'Пётр', lastname: 'Орлов', city: 'Москва' }])
  expect(address.element.value).toBe('')
})
