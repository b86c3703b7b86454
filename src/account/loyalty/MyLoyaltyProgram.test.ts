/*
 * Checks the loyalty page for customers who join and for one who is a member already.
 * `openProgram` signs a customer in, loads the bonuses and mounts the page; `openPage` also waits
 * for the joining form. The tests fill that form in, often with a fault added to the storefront
 * first, and compare what the page says with the calls that arrived.
 */
import { openApp } from '@tests/openApp'
import { expect, test } from 'vitest'
import type { Fault } from '../../../sample/Shop'
import MyLoyaltyProgram from './MyLoyaltyProgram.vue'

const call = '/api/user/join-loyalty-program'

async function openProgram(customer: object) {
  const opened = await openApp({ path: '/shops' })
  const { token } = await opened.storefront.signIn(customer)
  localStorage.setItem('shop/user/current-token', token)
  await opened.store.dispatch('user/startSession')
  await opened.store.need('bonuses')
  return { ...opened, page: opened.mount(MyLoyaltyProgram) }
}
async function openPage(customer = {}) {
  const opened = await openProgram(customer)
  await expect.poll(() => opened.page.find('form').exists()).toBe(true)
  return opened
}

test('who joins says gender and birthday first', async () => {
  const { page, storefront } = await openPage({ gender: 0, dob: '' })
  const button = page.get('[data-testid=loyaltyJoin]')
  await page.get('#personal-data').setValue(true)
  // One tick is not enough: the button stays disabled until both boxes are ticked.
  expect(button.attributes('disabled')).toBeDefined()
  await page.get('#confirm').setValue(true)
  await page.get('form').trigger('submit')
  expect(page.text()).toContain('Выберите пол')

  await page.get('[value=Female]').setValue()
  // A real date, but one in the future, so its form alone doesn't make it acceptable.
  await page.get('[name=dob]').setValue('05.03.2999')
  await page.get('form').trigger('submit')
  expect(page.text()).toContain('Выберите корректный день')
  // Both refusals above came from the page itself, before anything was sent.
  expect(await storefront.getCalls(call)).toEqual([])

  await page.get('[name=dob]').setValue('05.03.1991')
  await page.get('form').trigger('submit')
  await expect.poll(() => page.find('[data-testid=loyaltyLevel]').exists()).toBe(true)
  // The storefront gets its own forms of the values: "Female" as 2, and "05.03.1991", with the day
  // first, as "1991-03-05".
  expect(await storefront.getCalls(call)).toMatchObject([{ body: { gender: 2, dob: '1991-03-05' } }])
})

// In the first two cases the customer has joined although an answer is missing, and the page must
// not offer joining again. In each case a single call is made: a failure doesn't make the page
// send it twice.
test.for<[string, Fault, string]>([
  ['the yes is lost', { path: call, do: 'lose' }, 'Ваша скидка'],
  ['the customer does not load afterwards', { path: '/api/user/me', do: 'fail', status: 400 }, 'Вы стали участником'],
  ['the storefront refuses', { path: call, do: 'fail', status: 400 }, 'Стать участником'],
])('joining once, when %s', async ([, fault, text]) => {
  const { page, storefront } = await openPage()
  await page.get('#personal-data').setValue(true)
  await page.get('#confirm').setValue(true)
  // Added only when the page is open, so that the fault meets the calls after the submit and not
  // those that sign the customer in.
  await storefront.addFault(fault)
  await page.get('form').trigger('submit')
  await expect.poll(() => page.text()).toContain(text)
  expect(await storefront.getCalls(call)).toHaveLength(1)
})

test('who has joined reads of no failure while the discount loads', async () => {
  const { page, storefront } = await openPage()
  await page.get('#personal-data').setValue(true)
  await page.get('#confirm').setValue(true)
  // The delay leaves a gap in which the form is gone and the customer is still loading. A message
  // of failure would show there.
  await storefront.addFault({ path: '/api/user/me', do: 'delay', ms: 300 })
  await page.get('form').trigger('submit')
  await expect.poll(() => page.find('form').exists()).toBe(false)
  expect(page.text()).not.toContain('не загрузились')
  await expect.poll(() => page.text()).toContain('Ваша скидка')
})

test('a member’s bonuses are not called 0 while they load', async () => {
  // `openPage` won't do here: it waits for the joining form, which members don't get.
  const { page } = await openProgram({
    loyalty_program: { status: 1 },
    custom_attributes: [{ attribute_code: 'bpm_contact_id', value: 'c-1' }],
    bonuses: 123,
  })
  // The number is read as soon as the balance is seen to be no longer busy, so a 0 shown as final
  // would fail the test.
  await expect.poll(() => page.find('.balance[aria-busy=false]').exists()).toBe(true)
  expect(page.get('.balance').text()).toMatch(/^123/)
})
