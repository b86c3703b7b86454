/*
 * Walks through signing in by phone: one test registers a guest, the other resets a password. Both
 * get a code through getCode and exchange it, together with the token issued with it, for the next
 * step. Each test opens its own shop, and inside a test the order matters, because codes and
 * proofs are spent and an account changes the later answers.
 */
import { openShop } from '@tests/openShop'
import { expect, test } from 'vitest'
import type { ShortCartInfo } from '@/data/records/cart'
import type { Customer } from '@/data/records/customer'
import { getProducts } from '../assortment/products'

const phone = '+7 (912) 345-67-89'

/** Asks for a code and reads it as its owner would. */
async function getCode({ call, storefront }: ReturnType<typeof openShop>, type: number) {
  // The token and the code belong together: the answer carries the token, while the code is read
  // from the storefront. Type 1 is used here for registration and type 2 for a password reset.
  const path = '/api/ext/bx-user/generate-confirmation-code'
  const { token } = await call<{ token: string }>(path, { body: { type, phone } })
  return { token, code: (await storefront.getCode(phone))! }
}

/**
 * The token here is the unique_id from a confirmed phone, or the proof from a reset, not the token
 * that came with the code. quoteId names the guest's cart to be carried over.
 */
const registration = (confirm_phone_token: string, quoteId?: string) => ({
  phone,
  quoteId,
  customer: {
    firstname: 'Пётр',
    lastname: 'Римский-Корсаков',
    email: 'petr@example.com',
    dob: '1988-02-29',
    gender: 1,
    extension_attributes: { confirm_phone_token },
    custom_attributes: { electronic_checks_allowed: '1', not_use_email: '0', not_use_sms: '1' },
  },
})

test('a guest registers with a code that is good once, and keeps the cart', async () => {
  const shop = openShop()
  const { call } = shop
  // Any size with stock in the warehouse will do; the test needs at least one to exist.
  const size = getProducts()
    .flatMap(({ sizes }) => sizes)
    .find(({ inWarehouse }) => inWarehouse)!
  const cart = await call<string>('/api/cart/create', { body: {} })
  await call('/api/cart/add-item', { cart, body: { cartItem: { product_id: size.id, qty: 1 } } })

  const { token, code } = await getCode(shop, 1)
  const confirm = (confirmCode: number) =>
    call<{ can_register: boolean; unique_id: string }>('/api/ext/bx-user/confirm-registration-phone', {
      body: { phone, token, confirmCode },
    })
  // The remainder keeps the wrong code within four digits: 9999 becomes 0. The right code works on
  // the next line, so one mistake does not spend it.
  expect((await confirm((Number(code) + 1) % 10_000)).error).toContain('Неправильный код')
  const { can_register, unique_id } = await confirm(Number(code))
  expect(can_register).toBe(true)
  // The same code a second time must fail, as must a second registration with the same unique_id
  // below.
  expect(await confirm(Number(code))).toHaveProperty('error')

  const register = () => call<Customer>('/api/ext/bx-user/registration', { body: registration(unique_id, cart) })
  const customer = await register()
  const session = { token: customer.extension_attributes!.login_token! }
  expect(await register()).toHaveProperty('error')

  // This cart is asked for with the new session, so finding the guest's item in it shows that the
  // contents moved to the account.
  const own = await call<string>('/api/cart/create', { ...session, body: {} })
  const info = '/api/ext/bx-basket/get-short-cart-info'
  expect(await call<ShortCartInfo>(info, { ...session, cart: own })).toEqual({
    items: [{ product_id: size.id }],
    qty: 1,
  })

  await call('/api/user/join-loyalty-program', { ...session, body: { gender: 1, phone_number: phone } })
  const me = await call<Customer>('/api/user/me', session)
  // Registration sent no password, hence is_password_set is false.
  expect(me).toMatchObject({ lastname: 'Римский-Корсаков', loyalty_program: { status: 1 }, is_password_set: false })

  // The phone has an account by now, so even a correct fresh code does not open the registration.
  const again = await getCode(shop, 1)
  expect(
    await call('/api/ext/bx-user/confirm-registration-phone', {
      body: { phone, token: again.token, confirmCode: Number(again.code) },
    }),
  ).toMatchObject({ can_register: false, error: expect.any(String) })
})

test('a code sets a new password, or leads who has no account to the registration', async () => {
  const shop = openShop()
  const { call, storefront } = shop
  const reset = async () => {
    const { token, code } = await getCode(shop, 2)
    // The phone is written as bare digits, though the code was requested for the formatted number;
    // both spellings must lead to the same customer.
    const body = { phone: '79123456789', confirmCode: code, newPassword: 'brand-new', secureToken: token }
    return call<string>('/api/ext/bx-user/reset-password-by-phone', { body })
  }
  // Nobody has this phone yet, so the answer is a proof for registering instead of true.
  const proof = await reset()
  expect(proof).toEqual(expect.any(String))

  // From here on the phone has an account with a known password, and the same reset answers true.
  await storefront.signIn({ phone, password: 'forgotten' })
  expect(await reset()).toBe(true)
  const login = (password: string) =>
    call<Customer>('/api/ext/bx-user/login-by-phone', { body: { username: phone, password } })
  // The first letter is left out so that the match does not depend on its case.
  expect((await login('forgotten')).error).toContain('еправильный')
  expect(await login('brand-new')).toMatchObject({ extension_attributes: { login_token: expect.any(String) } })
  // The proof dates from before the account existed and must not register the phone a second time.
  expect(await call('/api/ext/bx-user/registration', { body: registration(proof) })).toHaveProperty('error')
})
