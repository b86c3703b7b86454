/*
 * Walks a signed-in customer through saving, deleting and re-entering cards and accounts.
 * `openList` signs in and adds the wanted number of cards through the store before it mounts the
 * list, so they are there from the start. The tests then type and press as a customer would, and
 * compare what the page shows with the state of the store. Answers arrive later than the press,
 * hence the polling.
 */
import { openApp } from '@tests/openApp'
import { expect, test } from 'vitest'
import EditBankForm from './EditBankForm.vue'
import RequisitesList from './RequisitesList.vue'

/**
 * The key is spelled `midlename`, as in `holderFields`; the refund requisites of a return spell it
 * `middlename`.
 */
const names = { firstname: 'Анна', lastname: 'О’Коннор', midlename: 'Ивановна' }
const card = (detail_name: string) => ({ type: 'card' as const, detail_name, ...names, card_number: '0000 1111' })

async function openList(count: number) {
  const { store, storefront, mount, router } = await openApp({ path: '/customer/requisites' })
  const { token } = await storefront.signIn({})
  await store.dispatch('user/setUserTokenWithoutSubscription', token)
  await store.dispatch('user/me')
  // Each card is awaited before the next is added, so their order doesn't depend on how fast the
  // answers come.
  for (let number = 1; number <= count; number++) {
    await store.dispatch('user/addNewRequisite', { requisites: card(`Карта ${number}`) })
  }
  const list = mount(RequisitesList)
  // Cuts "Карта " off, which leaves the bare number of a card made here. Other titles, such as
  // "Моя карта", stay whole.
  const shown = () => list.findAll('h2').map(title => title.text().replace('Карта ', ''))
  const type = (name: string, text: string) => list.get(`input[name=${name}]`).setValue(text)
  // Despite the `!`, this gives undefined while no dialog is open, so the tests poll for the
  // button before they press it.
  const confirm = () => list.findAll('dialog button').find(button => button.text() === 'Да')!
  return { store, storefront, mount, list, shown, type, router, confirm }
}

test('five to a page, the newest first; a page that is no longer there gives way to the last', async () => {
  const { list, shown, router, store, storefront, confirm } = await openList(6)
  expect(shown().join()).toBe('5,4,3,2,1')
  // Six cards at five to a page fill two pages, so page 9 falls back to page 2 with its single
  // card.
  await router.replace('/customer/requisites?page=9')
  await expect.poll(shown).toEqual(['6'])

  const path = '/api/ext/bx-user/del-requisites/'
  // The failure comes with status 200 and only the body tells of it. It happens once, so the
  // second confirmation below succeeds.
  await storefront.addFault({ path, do: 'fail', status: 200, body: { result: { error: 'Сбой' } }, times: 1 })
  await list.get('li button').trigger('click')
  await expect.poll(confirm).toBeTruthy()
  await confirm().trigger('click')
  await expect.poll(() => store.state.notification.notifications).toHaveLength(1)
  expect(shown()).toEqual(['6'])
  await expect.poll(() => confirm()?.exists()).toBe(true)
  await confirm().trigger('click')
  // The deleted card was the only one on its page, so the page before it is shown.
  await expect.poll(() => shown().join()).toBe('5,4,3,2,1')
})

test('a card is saved with its digits in groups; once it is deleted its number is nowhere', async () => {
  const { list, shown, type, store, storefront, confirm } = await openList(0)
  await expect.poll(() => list.find('[aria-expanded=false]').exists()).toBe(true)
  await list.get('[aria-expanded=false]').trigger('click')
  const submit = () => list.get('form').trigger('submit')
  await submit()
  // An empty form marks all five fields as invalid but shows a single message.
  expect(list.findAll('[data-testid=errorMessage]').map(message => message.text())).toEqual(['Введите имя'])
  expect(list.findAll('[aria-invalid]')).toHaveLength(5)

  // The blank at the end has to be gone from what is saved: the store is compared with "Анна"
  // below.
  await type('first-name', 'Анна ')
  await type('last-name', 'О’Коннор')
  await type('middle-name', '-')
  await type('requisites-name', 'Моя карта')
  // These are 15 digits, one fewer than the shortest number allowed.
  await type('card-number', '000011112222333')
  await submit()
  expect(list.text()).toContain('Номер банковской карты должен содержать от 16 до 19 цифр')
  await type('card-number', '0000111122223333')
  expect(list.get('input[name=card-number]').attributes('data-private')).toBe('true')
  await submit()
  await expect.poll(shown).toEqual(['Моя карта'])
  expect(store.state.user.requisites).toMatchObject([{ ...names, midlename: '-', card_number: '0000 1111 2222 3333' }])
  expect(list.get<HTMLInputElement>('input[name=card-number]').element.value).toBe('')

  await list.get('li button').trigger('click')
  await expect.poll(confirm).toBeTruthy()
  await confirm().trigger('click')
  await expect.poll(shown).toEqual([])
  const logs = await storefront.getCalls('/logger')
  // Gathers the places where a number could linger: the page, its address, both storages and what
  // was sent to the logger.
  const traces = [document.documentElement.outerHTML, location.href, { ...localStorage }, { ...sessionStorage }, logs]
  // `.?` allows for one character between the groups, so both "11112222" and "1111 2222" would be
  // found.
  expect(JSON.stringify(traces)).not.toMatch(/1111.?2222/)
})

test('what was typed for an account comes back after the end of the session', async () => {
  const { list, mount, type, store } = await openList(0)
  await expect.poll(() => list.find('[aria-expanded=false]').exists()).toBe(true)
  await list.get('[aria-expanded=false]').trigger('click')
  await list.get('[role=tab]:last-child').trigger('click')
  await type('beneficiary-account', '40817810000000000001')
  // Read before the logout, because the same token signs the customer in again below.
  const { token } = store.state.user
  await store.dispatch('user/logout', { expiredToken: token })
  list.unmount()
  await store.dispatch('user/authorization', token)
  const next = mount(RequisitesList)
  const account = () => next.find<HTMLInputElement>('input[name=beneficiary-account]')
  await expect.poll(() => next.find('.loading').exists()).toBe(false)
  expect(account().element.value).toBe('40817810000000000001')
})

test('the number of an account is saved without the blanks between its groups', async () => {
  const { store, mount } = await openList(0)
  const form = mount(EditBankForm)
  const texts = ['Мой счёт', 'Анна', 'О’Коннор', 'Ивановна', '40817 810 0 0000 0000001', '044 525 225']
  // Fills the inputs by position, so `texts` has to keep the order of the fields in the form.
  for (const [index, text] of texts.entries()) await form.findAll('input')[index]!.setValue(text)
  await form.get('form').trigger('submit')
  const saved = { detail_name: 'Мой счёт', rs: '40817810000000000001', bik: '044525225' }
  await expect.poll(() => store.state.user.requisites).toMatchObject([saved])
})
