/*
 * Drives sign-in, registration and password reset through dispatched store actions, with `openApp`
 * giving each test a store and a storefront to steer. Accounts and faults go into the storefront
 * first, then an action runs, then the outcome is read from the state, from local storage or from
 * what the storefront received. A confirmation code takes a longer path: the action returns its
 * token, the storefront is asked for the code itself, and the next action needs both.
 */
import { openApp } from '@tests/openApp'
import { expect, test, vi } from 'vitest'
import { $bus } from '@/core/application'
import * as shell from '@/native/saveUserTokenToPreferences'
import type { Store } from '../../store'

const phone = '+7 (900) 123-45-67'
const password = 'secret-1'
/**
 * `loginByPhone` copies `username` into `phone`, so the body carries the number under both names.
 * `as const` keeps `constantPassword` at the literal `true` that `SignInForm` asks for.
 */
const form = { username: phone, password, constantPassword: true } as const
type App = Awaited<ReturnType<typeof openApp>>

async function signIn(store: Store) {
  await store.dispatch('user/loginByPhone', form)
  // The dispatch can resolve while the wishlist is still loading; waiting here keeps that load
  // from running into the assertions that follow.
  await expect.poll(() => store.state.wishlist.isLoading).toBe(false)
}

/**
 * The tests below ask with 1 for a registration code and with 2 for a password reset; the action
 * sends the number as `type`.
 */
const askForCode = async ({ store, storefront }: App, mGateTypeId: 1 | 2) => {
  const { token } = await store.dispatch('user/generateConfirmationCode', {
    mGateTypeId,
    phone,
    confirmCodeType: 'sms',
  })
  return { token, code: (await storefront.getCode(phone))! }
}

test('a customer signs in with the cart of a guest, and nothing secret is logged', async () => {
  const { store, storefront } = await openApp()
  await storefront.signIn({ phone, password, firstname: 'Анна' })
  const announced = vi.fn()
  $bus.$on('user-after-loggedin', announced)
  localStorage.setItem('shop/carts/current-cart-token', 'guest-cart')

  // The refused attempt comes first, so the checks after the good one also show that it left
  // nothing behind: one announcement, and a guest's cart that is still sent along.
  await expect(store.dispatch('user/loginByPhone', { ...form, password: 'wrong' })).rejects.toThrow('Неправильный')
  expect(store.getters['user/isLoggedIn']).toBe(false)
  // An array in `toMatchObject` has to match in length too, so a second log entry would fail this.
  await expect.poll(storefront.getLogs).toMatchObject([{ type: 'warn', tags: ['user', 'loginByPhone'] }])
  expect(JSON.stringify(await storefront.getLogs())).not.toMatch(/wrong|guest-cart/)

  await signIn(store)
  expect(announced).toHaveBeenCalledOnce()
  expect(store.state.user.current?.firstname).toBe('Анна')
  expect(localStorage.getItem('shop/user/current-token')).toBe(store.getters['user/getUserToken'])
  // The skipped first call is the one with the wrong password.
  const [, call] = await storefront.getCalls('/api/ext/bx-user/login-by-phone')
  expect(call.body).toMatchObject({ phone, quoteId: 'guest-cart' })
})

test('an answer that names nobody signs nobody in', async () => {
  const { store, storefront } = await openApp()
  // Status 200 with a token but no customer: the sign-in has to reject without leaving that token
  // in the state.
  const body = { result: { extension_attributes: { login_token: 'whose?' } } }
  await storefront.addFault({ path: '/api/ext/bx-user/login-by-phone', do: 'fail', status: 200, body })
  await expect(store.dispatch('user/loginByPhone', form)).rejects.toThrow('names no customer')
  expect(store.state.user).toMatchObject({ token: '', current: null })
})

test('a shell that can’t keep the token doesn’t stop a sign-in half-way', async () => {
  const { store, storefront } = await openApp({ target: 'android' })
  await storefront.signIn({ phone, password })
  // The failure is logged under `processLoginResult` and goes no further, so `loginByPhone`
  // resolves and the customer stays signed in.
  vi.spyOn(shell, 'saveUserTokenToPreferences').mockRejectedValue(new Error('Storage is full'))
  await signIn(store)
  expect(store.getters['user/isLoggedIn']).toBe(true)
  await expect
    .poll(storefront.getLogs)
    .toContainEqual(expect.objectContaining({ tags: ['user', 'processLoginResult'] }))
})

test('a new customer confirms the phone and registers; the phone is taken from then on', async () => {
  const app = await openApp()
  const { store, storefront } = app
  localStorage.setItem('shop/wishlist/default-wishlist', '[{"product_id":7}]')
  localStorage.setItem('shop/carts/current-cart-token', 'guest-cart')
  const { token, code } = await askForCode(app, 1)
  const check = { phone, token, confirmCode: Number(code) }
  await expect(store.dispatch('user/checkRegisterPhone', { ...check, confirmCode: 10_000 })).rejects.toThrow('код')
  const words = 'Введён неверный код'
  // A refusal inside a 200 answer, without `can_register`. `checkRegisterPhone` asks for such
  // answers with `readsError`, finds no flag and throws the storefront's own words; `times: 1`
  // lets the next check through.
  const body = { result: { error: { errorMessage: words } } }
  await storefront.addFault({
    path: '/api/ext/bx-user/confirm-registration-phone',
    do: 'fail',
    status: 200,
    body,
    times: 1,
  })
  await expect(store.dispatch('user/checkRegisterPhone', check)).rejects.toThrow(words)
  // Neither failed attempt has used up the token: the same `check` passes now.
  const { can_register, unique_id } = await store.dispatch('user/checkRegisterPhone', check)
  expect(can_register).toBe(true)

  const person = { firstname: 'Пётр', lastname: 'Белов', email: 'petr@example.com', dob: '1990-05-14', gender: 1 }
  await store.dispatch('user/registrationUser', {
    phone,
    customer: {
      ...person,
      extension_attributes: { confirm_phone_token: unique_id! },
      custom_attributes: { electronic_checks_allowed: '1', not_use_email: '0', not_use_sms: '1' },
    },
  })
  expect(store.state.user.current).toMatchObject(person)
  // What a guest has collected is now this customer's, and nobody's after them.
  expect(localStorage.getItem('shop/carts/current-cart-token')).not.toBe('guest-cart')
  await expect.poll(() => localStorage.getItem('shop/wishlist/default-wishlist')).toBe('[]')
  expect(store.getters['user/getCurrentUserPhone']).toBe('79001234567')
  // `registrationUser` dispatches the binding without awaiting it, so the call may come after the
  // action has resolved.
  await expect.poll(() => storefront.getCalls('/api/ext/bx-user/bind-client-to-city')).toHaveLength(1)

  await store.dispatch('user/subscribeLoyaltyProgram', { ...person, phone_number: phone })
  await store.dispatch('user/me')
  expect(store.state.user.current!.loyalty_program).toMatchObject({ status: 1, next_level: { percent_discount: 3 } })

  const again = await askForCode(app, 1)
  const answer = store.dispatch('user/checkRegisterPhone', {
    phone,
    token: again.token,
    confirmCode: Number(again.code),
  })
  expect(await answer).toMatchObject({ can_register: false, error: expect.stringContaining('уже зарегистрирован') })
  const [first] = await storefront.getCalls('/api/ext/bx-user/generate-confirmation-code')
  expect(first.headers).toMatchObject({ 'x-notify-type': 'sms', 'x-device-hash': '' })
})

test.for([
  ['a customer sets a new password by phone', true],
  ['a phone without an account leads on to the registration', false],
] as const)('%s', async ([, hasAccount]) => {
  const app = await openApp()
  const { store, storefront } = app
  if (hasAccount) await storefront.signIn({ phone, password: 'forgotten' })
  const { token, code } = await askForCode(app, 2)
  const reset = { phone: '79001234567', confirmCode: code, newPassword: password, secureToken: token }
  expect(typeof (await store.dispatch('user/resetPhonePassword', reset))).toBe(hasAccount ? 'boolean' : 'string')
  await expect(store.dispatch('user/resetPhonePassword', reset)).rejects.toThrow('Код устарел')
  // `form` holds the new password, not `forgotten`, so this sign-in proves the change.
  if (hasAccount) await signIn(store)
  expect(store.getters['user/isLoggedIn']).toBe(hasAccount)
})

test('a letter leads to a new password; the newsletter takes an address once', async () => {
  const { store } = await openApp()
  const email = 'anna@example.com'
  expect(await store.dispatch('user/resetPassword', { email })).toBe(true)
  expect(await store.dispatch('user/setSubscribe', { email, gender: 'female' })).toMatchObject({ success: true })
  await expect(store.dispatch('user/setSubscribe', { email, gender: 'female' })).rejects.toThrow('Вы уже подписаны')
})

test('some strips are for members of the loyalty programme', async () => {
  const { store, storefront } = await openApp()
  const strip = { id: 7, is_need_check_customer: true }
  // A guest gets the marked strip; a signed-in customer outside the programme doesn't, but still
  // gets one without the mark.
  expect(await store.dispatch('user/checkStretchByUser', strip)).toBe(true)
  await storefront.signIn({ phone, password })
  await signIn(store)
  expect(await store.dispatch('user/checkStretchByUser', strip)).toBe(false)
  expect(await store.dispatch('user/checkStretchByUser', { id: 7 })).toBe(true)
})
