/*
 * Takes a signed-in customer through the wizard for returns: products and reason, then city and
 * store, then bank data and day. `openWizard` loads the returnable orders and mounts the wizard,
 * and `fillIn` goes through the steps up to the missing day. The choices live in the `returns`
 * state of the store, not in the component, so tests can unmount the wizard, mount it again and
 * look at what was kept or cleared. Some tests move the shop's clock with `learnShopTime` or have
 * the storefront fail or answer late.
 */
import { openApp } from '@tests/openApp'
import { signInFirst } from '@tests/signInFirst'
import type { DOMWrapper } from '@vue/test-utils'
import { expect, test } from 'vitest'
import { learnShopTime } from '@/core/shopTime'
import RequestReturn from './RequestReturn.vue'
import { returnPayload } from './returnPayload'

/**
 * Meets `requisiteRules`: both account numbers have 20 digits and `bik` has 9. The purpose may be
 * empty, since it has no rule.
 */
const account = {
  bank_name: 'Банк',
  firstname: 'Анна Мария',
  lastname: 'Королёва',
  middlename: 'Сергеевна',
  ks: '30101810400000000225',
  rs: '40817810099910004312',
  bik: '044525225',
  purpose_of_payment: '',
}

async function openWizard() {
  const app = await openApp({ path: '/shops' })
  await signInFirst(app)
  await app.store.dispatch('returns/getOrderReturnForm')
  // Read after the form is loaded: the state of this module can be undefined, which the `!` rules
  // out here.
  const returns = app.store.state.returns!
  const wizard = app.mount(RequestReturn)
  // Looks the button up at each call, so that it is the one of the step now shown.
  const next = () => wizard.get<HTMLButtonElement>('[data-testid=horizontal-stepper-next]')
  async function choose(select: string, text: string) {
    // The select may appear only after its step has loaded.
    await expect.poll(() => wizard.find(`${select} [role=combobox]`).exists()).toBe(true)
    await wizard.get(`${select} [role=combobox]`).trigger('click')
    // Takes the first option that contains the text, so an empty text picks the first option of
    // all.
    const isWanted = (option: DOMWrapper<Element>) => option.text().includes(text)
    await wizard.findAll(`${select} [role=option]`).find(isWanted)!.trigger('click')
  }
  return { ...app, returns, wizard, next, choose }
}
type Wizard = Awaited<ReturnType<typeof openWizard>>

/** Fills in all steps. Only the day is missing in the last one. */
async function fillIn({ wizard, next, choose, store, returns }: Wizard) {
  await choose('[data-testid=return-order-number-select]', 'Заказ')
  await expect.poll(() => wizard.find('[data-testid=return-item-0]').exists()).toBe(true)
  await wizard.get('[data-testid=return-item-0] input').setValue(true)
  // A ticked product isn't enough: without a reason the line is not complete.
  expect(next().element.disabled).toBe(true)
  // This reason asks for no photos or description, as "Брак" would.
  await choose('[data-testid=return-item-0]', 'Не подошел размер')
  await expect.poll(() => next().element.disabled).toBe(false)
  await next().trigger('click')
  await choose('[data-testid=city-select]', 'Москва')
  // A city without a store doesn't complete the step.
  expect(next().element.disabled).toBe(true)
  await choose('[data-testid=store-select]', '')
  await expect.poll(() => next().element.disabled).toBe(false)
  await next().trigger('click')
  await expect.poll(() => next().text()).toBe('Введите реквизиты')
  // Puts the bank data straight into the store instead of typing it into the form. The field for
  // the day appears once it is there.
  await store.dispatch('returns/setRequisiteInfo', account)
  await expect.poll(() => wizard.find('[type=date]').exists()).toBe(true)
  expect(next().element.disabled).toBe(true)
  // The earliest day, as it was when the orders were loaded. If the clock has moved on since, it
  // may be too early.
  return (returns.chosenReturnOrder as { min: string }).min
}

test('a return takes three steps, and can be sent again after a failure', async () => {
  const opened = await openWizard()
  const { wizard, next, storefront, returns } = opened
  const day = await fillIn(opened)
  await wizard.get('[type=date]').setValue('2020-01-01')
  expect(next().element.disabled).toBe(true)
  await wizard.get('[type=date]').setValue(day)
  await expect.poll(() => next().element.disabled).toBe(false)

  const path = '/api/ext/bx-user/create-return-request'
  await storefront.addFault({ path, do: 'fail', status: 400, times: 1 })
  // Two presses in a row must send one request, which the count of calls below confirms.
  await next().trigger('click')
  await next().trigger('click')
  await expect.poll(() => next().element.disabled).toBe(false)
  expect(await storefront.getCalls(path)).toHaveLength(1)

  // The failure was set for one request only, so this attempt goes through with the same choices.
  await next().trigger('click')
  await expect.poll(() => wizard.find('[data-testid=returns-final-step]').exists()).toBe(true)
  expect(wizard.text()).toContain(returns.finalData.returnId)
  wizard.unmount()
  // Leaving after the final step clears the return. An unfinished one is kept, as the last test
  // shows.
  await expect.poll(() => returns.startStep).toBe(0)
  expect(returns.productList).toEqual([])
})

test('after midnight, the day before can’t be chosen any more', async () => {
  const opened = await openWizard()
  const { wizard, next } = opened
  // The clock moves after the orders were loaded, so the `min` that `fillIn` gives is now a day
  // behind.
  learnShopTime(new Date(Date.now() + 24 * 60 * 60 * 1000).toUTCString())
  const yesterday = await fillIn(opened)
  const day = wizard.get<HTMLInputElement>('[type=date]')
  await day.setValue(yesterday)
  expect(next().element.disabled).toBe(true)
  // The field's own `min` has followed the clock, so this day is accepted.
  await day.setValue(day.element.min)
  await expect.poll(() => next().element.disabled).toBe(false)
})

test('a month later, the return says that it is too late for this order', async () => {
  const opened = await openWizard()
  await fillIn(opened)
  // Shows that the order was still in time at first, so the text below results from the moved
  // clock.
  expect(opened.wizard.text()).not.toContain('Срок возврата')
  opened.wizard.unmount()
  learnShopTime(new Date(Date.now() + 30 * 24 * 60 * 60 * 1000).toUTCString())
  const wizard = opened.mount(RequestReturn)
  await expect.poll(() => wizard.text()).toContain('Срок возврата этого заказа истёк')
})

test('who goes back while a return is made begins the next one empty', async () => {
  const opened = await openWizard()
  const { wizard, next, storefront, returns } = opened
  const day = await fillIn(opened)
  await wizard.get('[type=date]').setValue(day)
  await expect.poll(() => next().element.disabled).toBe(false)
  // The delay of 300 ms makes sure that the wizard is unmounted while the request is still under
  // way.
  await storefront.addFault({ path: '/api/ext/bx-user/create-return-request', do: 'delay', ms: 300 })
  await next().trigger('click')
  wizard.unmount()
  await expect.poll(() => returns.startStep).toBe(0)
  expect(returns).toMatchObject({ productList: [], requisite: { rs: '' } })
})

test('what another tab has returned meanwhile leads back to the first step, which says so', async () => {
  const opened = await openWizard()
  const { wizard, next, store, returns } = opened
  const day = await fillIn(opened)
  await wizard.get('[type=date]').setValue(day)
  await expect.poll(() => next().element.disabled).toBe(false)
  // Sends the same choices past the wizard, which for the storefront is no different from another
  // tab.
  const payload = returnPayload(store.state.user.current!, { ...returns, returnDate: day })
  await store.dispatch('returns/createReturnRequest', payload)
  await next().trigger('click')
  const told = () => store.getters['notification/notifications'].map(({ message }) => message)
  // This is the text of `renewChoices` for an order that still has something to return. Had the
  // whole order dropped out, the text would give its number instead.
  await expect.poll(told).toEqual(['Некоторые из выбранных вещей уже нельзя вернуть'])
  expect(returns).toMatchObject({ startStep: 0, productList: [] })
})

test('who comes back finds the step and what was chosen', async () => {
  const opened = await openWizard()
  await fillIn(opened)
  opened.wizard.unmount()
  const wizard = opened.mount(RequestReturn)
  await expect.poll(() => wizard.find('[type=date]').exists()).toBe(true)
  // Searches anew each time, since every step may render its own button.
  const goBack = () =>
    wizard
      .findAll('button')
      .find(button => button.text() === 'Назад')!
      .trigger('click')
  await goBack()
  await expect.poll(() => wizard.find('[data-testid=store-select]').exists()).toBe(true)
  await goBack()
  await expect.poll(() => wizard.find('[data-testid=return-item-0]').exists()).toBe(true)
  expect(wizard.get<HTMLInputElement>('[data-testid=return-item-0] input').element.checked).toBe(true)
  expect(opened.returns.productList).toHaveLength(1)
})
