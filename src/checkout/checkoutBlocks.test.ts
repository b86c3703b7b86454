/*
 * Mounts single blocks of the checkout over one shared store and storefront, and drives them as a
 * customer would, by filling fields and submitting forms. The outcome is read from the rendered
 * text, from the store's getters and from the `checkout` state. Answers arrive later than the
 * press that asks for them, so the tests poll before they go on. A fault has to be added before
 * the request that it is meant to spoil.
 */
import { chooseCourier, openCheckout } from '@tests/openCheckout'
import { expect, test } from 'vitest'
import { customerAttribute } from '@/data/customerAttribute'
import AddLastname from './AddLastname.vue'
import BonusInfo from './BonusInfo.vue'
import CartSummary from './CartSummary.vue'
import CouponInfo from './CouponInfo.vue'
import PaymentMethods from './PaymentMethods.vue'

const dress = 'zhenskaya-odezhda/platya'
/**
 * Whole messages in the getter's order, so a comparison with a full list also fails on a notice
 * that nobody expected.
 */
const notices = ({ store }: Awaited<ReturnType<typeof openCheckout>>) =>
  store.getters['notification/notifications'].map(({ message }) => message)

test('the last name that the customer adds is the buyer’s, and another recipient stays', async () => {
  const { store, checkout, mount } = await openCheckout(dress)
  await store.dispatch('vl-checkout/setBillingPersonalDetails', { firstname: 'Анна', lastname: '', telephone: '79' })
  // Only the recipient's name is passed, and the cast lets such a partial record through. The
  // names set just before have to survive it.
  await store.dispatch('vl-checkout/setShippingPersonalDetails', { another_recipient_lastname: 'Орлов' } as never)
  await store.dispatch('vl-checkout/setShowErrors', true)
  expect(store.getters['vl-checkout/isCorrectLastName']).toBe(false)
  const dialog = mount(AddLastname)
  await store.dispatch('ui/setActiveModalName', 'add-lastname')
  await expect.poll(() => dialog.find('input').exists()).toBe(true)
  await dialog.get('input').setValue('Королёва')
  await dialog.get('form').trigger('submit')
  await expect.poll(() => store.state.ui.activeModalName).toBe('')
  expect(store.getters['vl-checkout/isCorrectLastName']).toBe(true)
  // `toEqual` compares the whole record: "Королёва" went to `lastname` alone and did not overwrite
  // "Орлов".
  expect(checkout.shippingPersonalDetails).toEqual({
    firstname: 'Анна',
    lastname: 'Королёва',
    telephone: '79',
    another_recipient_lastname: 'Орлов',
  })
})

test('a way to pay that is refused says why, and can be chosen again', async () => {
  const app = await openCheckout(dress)
  const { checkout, storefront } = app
  await chooseCourier(app)
  const step = app.mount(PaymentMethods)
  const summary = app.mount(CartSummary)
  // The refusal comes with status 200 and its reason in the body, so a check of the status alone
  // would take it for success. `times: 1` lets the second try through.
  await storefront.addFault({
    path: '/api/ext/bx-checkout/selected-payment-method',
    do: 'fail',
    status: 200,
    body: { result: { error: 'Банк не отвечает' } },
    times: 1,
  })
  const card = step.get('#rbs')
  await card.setValue(true)
  await expect.poll(() => step.get('[role=alert]').text()).toBe('Банк не отвечает')
  // The choice has to be empty again once the loader ends, or the summary would go on offering
  // "Оплатить" for a way that was refused.
  await expect.poll(() => checkout.loader).toBe(false)
  expect(checkout.paymentMethod).toBeNull()
  expect(summary.text()).toContain('Оформить')

  // The fault is used up, so the same radio button works now. One `validate` in all also shows
  // that the refused try emitted none.
  await card.setValue(true)
  await expect.poll(() => step.emitted('validate')).toHaveLength(1)
  expect(summary.text()).toContain('Оплатить')
})

test('a coupon is applied, locked and taken back; a wrong one stays in the field', async () => {
  const app = await openCheckout(dress)
  const { checkout } = app
  const block = app.mount(CouponInfo)
  const field = block.get<HTMLInputElement>('[data-testid=coupon-input]')
  const button = block.get('[data-testid=coupon-button]')
  // Waits for both flags, the checkout's loader and the coupon's own, so that the next step
  // doesn't start in the middle of a request.
  const press = async () => {
    await block.get('form').trigger('submit')
    await expect.poll(() => checkout.loader || app.store.state.basket.isLoadingCoupon).toBe(false)
  }
  // An empty field is submitted first, which must not bring up a notice.
  await press()
  expect(notices(app)).toEqual([])
  await field.setValue('NONE')
  await press()
  await expect.poll(() => notices(app)).toEqual(['Такого промокода нет'])
  expect(field.element.value).toBe('NONE')

  // Typed in lower case, the code shows as "DRESS10" once it is applied, and the field is locked
  // until the same button takes the code back.
  await field.setValue('dress10')
  await press()
  await expect.poll(() => button.text()).toBe('Отменить')
  expect(field.element).toMatchObject({ value: 'DRESS10', disabled: true })
  // The code has lapsed, and the storefront refuses the sum until it is taken back.
  const totals = '/api/ext/bx-checkout/totals'
  // The sums fail just once: the direct `loadSums` uses up the fault and rejects with the
  // storefront's text. The press after it can then take the code back, and the checkout must not
  // be left without totals.
  await app.storefront.addFault({ path: totals, do: 'fail', status: 400, body: { result: 'Срок истёк' }, times: 1 })
  await expect(app.store.dispatch('vl-checkout/loadSums')).rejects.toThrow('Срок истёк')
  await press()
  await expect.poll(() => button.text()).toBe('Применить')
  expect(field.element).toMatchObject({ value: '', disabled: false })
  expect(notices(app), 'the customer knows that it is off').toHaveLength(1)
  expect(checkout.totals).not.toBeNull()
})

test('bonuses pay a part after a code, and come back without a word; another price resets them', async () => {
  const app = await openCheckout(dress)
  const { store, storefront, checkout } = app
  // A failure here doesn't matter, since the two commits below set both the limit and the balance
  // to 100.
  await store.dispatch('vl-checkout/fetchAvailablePayBonusesByCart').catch(() => {})
  store.commit('vl-checkout//SET_MAX_AVAILABLE_BONNUSES', 100)
  store.commit('bonuses/UPDATE_USER_INFO', { amount: 100 })
  const block = app.mount(BonusInfo)
  await block.get('[type=checkbox]').setValue(true)
  // Looked up at each call, so the text comes from the button that is rendered at that moment.
  const button = () => block.get('[data-testid=bonus-button]')
  const press = () => block.get('form').trigger('submit')
  await press()
  const code = '[data-testid=confirmation-code-for-bonus] input'
  await expect.poll(() => block.find(code).exists()).toBe(true)
  await expect.poll(() => button().text()).toBe('Применить')
  await block.get(code).setValue('12')
  await press()
  // Two presses so far, the second with the incomplete code "12", must add up to one call.
  expect(await storefront.getCalls('/api/ext/bx-bonuses/apply')).toHaveLength(1)

  const phone = customerAttribute(store.state.user.current, 'phone')!
  await block.get(code).setValue((await storefront.getCode(phone))!)
  await press()
  await expect.poll(() => button().text()).toBe('Отменить')
  // The balance drops to 0 while bonuses are applied: taking them back must work even with nothing
  // left. Since the customer does it himself, the notice about a reset must not appear.
  store.commit('bonuses/UPDATE_USER_INFO', { amount: 0 })
  await press()
  await expect.poll(() => button().text()).toBe('Применить')
  expect(notices(app)).not.toContain('Сумма заказа изменилась, бонусные рубли были сброшены.')

  // No code is entered this time; one press is enough to apply the bonuses again.
  store.commit('bonuses/UPDATE_USER_INFO', { amount: 100 })
  await press()
  await expect.poll(() => button().text()).toBe('Отменить')
  // The coupon changes the sum of the order, which resets the applied bonuses, and now the
  // customer is told.
  await store.dispatch('basket/applyCoupon', { quoteId: checkout.cartId, code: 'DRESS10' })
  await expect.poll(() => notices(app)).toContain('Сумма заказа изменилась, бонусные рубли были сброшены.')

  // They have been spent on the phone: how many are left is asked for anew.
  const path = '/api/ext/bx-bonuses/apply'
  await storefront.addFault({ path, do: 'fail', status: 400, body: { result: 'Столько нельзя' }, times: 2 })
  await press()
  await expect.poll(() => notices(app)).toContain('Столько нельзя')
  // The balance of 100 was committed by hand above. Nothing here sets 1500, so it shows that the
  // amount was fetched after the refusal.
  await expect.poll(() => store.state.bonuses!.userBonusInfo.amount).toBe(1500)
})
