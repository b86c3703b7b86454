/*
 * Answers the calls that let a customer into an account, by password or by a code sent to the
 * phone, and enrol one in the loyalty programme. Registration takes three calls in order: one
 * sends a code and returns its token, the next trades both for the id of a confirmed phone, and
 * the last spends that id on a new account. Password sign-in and registration both end in
 * `withSession`, which hands over the guest's cart. Refusals are thrown, so nothing after a failed
 * check runs.
 */
import type { Customer } from '@/data/records/customer'
import { type Answers, type Call, Refusal } from '../answers'
import { takeOverCart } from '../cart/carts'
import { purposes, sendCode, useCode } from '../customers/codes'
import { dropConfirmedPhone, isConfirmed, keepConfirmedPhone } from '../customers/confirmedPhones'
import { customerOf, openSession } from '../customers/customerOf'
import { addCustomer, findByEmail, findByPhone, type StoredCustomer, toPhone, toRecord } from '../customers/customers'
import { sendPasswordLetter } from '../customers/letters'
import type { Shop } from '../Shop'

/** The customer with a new session and with the cart that they had as a guest. */
function withSession(shop: Shop, customer: StoredCustomer, guestCart?: string): Customer {
  takeOverCart(shop, guestCart, customer.id)
  const login_token = openSession(shop, customer.id)
  // The token comes after the spread, so it replaces any `extension_attributes` that the record
  // brings.
  return { ...toRecord(customer), extension_attributes: { login_token } }
}

interface Registration {
  phone: string
  quoteId?: string
  customer: Pick<Customer, 'firstname' | 'lastname' | 'email' | 'dob' | 'gender'> & {
    extension_attributes: { confirm_phone_token: string }
    custom_attributes: Record<string, string>
  }
}

export const signIn: Answers = {
  'POST /api/ext/bx-user/login-by-phone': ({
    shop,
    body: { username, password, quoteId },
  }: Call<{ username: string; password: string; quoteId?: string }>) => {
    const customer = username.includes('@') ? findByEmail(shop, username) : findByPhone(shop, username)
    // An unknown name and a wrong password get the same answer. A customer stored without a
    // password can't enter this way, as the first test stops before the comparison.
    if (!customer?.password || customer.password !== password) throw new Refusal('Неправильный логин или пароль', 401)
    return withSession(shop, customer, quoteId)
  },

  'POST /api/ext/bx-user/generate-confirmation-code': ({ shop, body }: Call<{ type: number; phone: string }>) => ({
    token: sendCode(shop, body.phone, body.type),
  }),

  'POST /api/ext/bx-user/confirm-registration-phone': ({
    shop,
    body: { token, phone, confirmCode },
  }: Call<{ token: string; phone: string; confirmCode: number }>) => {
    // The result isn't read, so only a throw from `useCode` keeps the lines below from running.
    useCode(shop, purposes.registration, { token, phone, code: confirmCode })
    // A taken number is an ordinary answer here, with `can_register` false, while the registration
    // itself throws for it.
    return findByPhone(shop, phone)
      ? { can_register: false, error: 'Этот номер уже зарегистрирован. Войдите в личный кабинет' }
      : { can_register: true, unique_id: keepConfirmedPhone(shop, phone) }
  },

  'POST /api/ext/bx-user/registration': ({ shop, body }: Call<Registration>) => {
    const { extension_attributes, custom_attributes, ...data } = body.customer
    const phone = toPhone(body.phone)
    // The token counts only together with the phone it was given for, compared in the form that
    // `toPhone` returns.
    if (!isConfirmed(shop, extension_attributes.confirm_phone_token, phone))
      throw new Refusal('Подтвердите номер телефона ещё раз')
    // Checked again, since the number may have been registered after it was confirmed.
    if (findByPhone(shop, phone)) throw new Refusal('Этот номер уже зарегистрирован')
    if (findByEmail(shop, data.email)) throw new Refusal('Эта электронная почта уже занята')
    // Dropped only once every check has passed: a customer refused for a taken e-mail can try
    // another one without confirming the phone again.
    dropConfirmedPhone(shop, extension_attributes.confirm_phone_token)
    // The flag comes last, so a value sent in the call can't override it. Below, each pair becomes
    // a record: `{ is_email_confirmed: '0' }` turns into `{ attribute_code: 'is_email_confirmed',
    // value: '0' }`.
    const attributes = { ...custom_attributes, is_email_confirmed: '0' }
    const customer = addCustomer(shop, {
      ...data,
      phone,
      custom_attributes: Object.entries(attributes).map(([attribute_code, value]) => ({ attribute_code, value })),
    })
    return withSession(shop, customer, body.quoteId)
  },

  /** For a phone without an account, the answer is a token, which the registration asks for. */
  'POST /api/ext/bx-user/reset-password-by-phone': ({
    shop,
    body: { phone, confirmCode, newPassword, secureToken },
  }: Call<{ phone: string; confirmCode: string; newPassword: string; secureToken: string }>) => {
    useCode(shop, purposes.passwordReset, { token: secureToken, phone, code: confirmCode })
    const customer = findByPhone(shop, phone)
    if (!customer) return keepConfirmedPhone(shop, phone)
    // Changes the stored customer in place. No session is opened, so the customer still has to
    // sign in.
    customer.password = newPassword
    return true
  },

  /** Says the same about every address, so that nobody learns who has an account. */
  'POST /api/user/reset-password': ({ shop, body }: Call<{ email: string }>) => {
    if (findByEmail(shop, body.email)) sendPasswordLetter(shop, body.email)
    return true
  },

  'POST /api/user/join-loyalty-program': (call: Call<Omit<Customer, 'id'> & { phone_number: string }>) => {
    const { phone_number, ...data } = call.body
    const { id, record } = customerOf(call)
    // Must run before the search below: if the call brings its own `custom_attributes`, they
    // replace the old list, and the number has to be looked for in the new one.
    Object.assign(record, data, { loyalty_program: { status: 1, is_staff: false } })
    // The number in the loyalty programme, under which bonuses are kept.
    const isKnown = record.custom_attributes!.some(({ attribute_code }) => attribute_code === 'bpm_contact_id')
    // Added only if absent, so joining twice leaves one entry. Customer 12 gets "sample-12".
    if (!isKnown) record.custom_attributes!.push({ attribute_code: 'bpm_contact_id', value: `sample-${id}` })
    return true
  },
}
