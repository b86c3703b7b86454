/*
 * Lets customers manage their account: password, phone, personal data, bank details and deletion.
 * Apart from the password reset, which finds the customer through a letter's token, the routes
 * start from customerOf. A new phone takes two calls: confirm-phone exchanges a code for a token,
 * and change-me accepts the number only with that token. Checks come before the changes they
 * guard, so a refusal leaves the customer's record as it was.
 */
import type { Customer, UserRequisite } from '@/data/records/customer'
import { type Answers, type Call, Refusal } from '../answers'
import { takeOverCart } from '../cart/carts'
import { offeredCoupons } from '../cart/coupons'
import { getCodes, purposes, useCode } from '../customers/codes'
import { dropConfirmedPhone, isConfirmed, keepConfirmedPhone } from '../customers/confirmedPhones'
import { customerOf, endSession, openSession } from '../customers/customerOf'
import { findByEmail, findByPhone, getCustomers, phoneOf, toPhone, toRecord } from '../customers/customers'
import { useLetter } from '../customers/letters'
import { chooseNextDevice } from './devices'

const checkPassword = (password: string) => {
  if (password.length < 8) throw new Refusal('Пароль должен содержать минимум 8 символов')
}

/** Bank details for refunds, by the customer's id. */
const newRequisites = () => new Map<number, UserRequisite[]>()

function requisitesOf(call: Call) {
  const all = call.shop.keep(newRequisites)
  const { id } = customerOf(call)
  // The empty list is stored and not just returned, because callers add to and remove from the
  // array they get.
  if (!all.has(id)) all.set(id, [])
  return all.get(id)!
}

/** What signed-in customers do with their own data. */
export const profile: Answers = {
  'POST /api/user/authorization': (call: Call<{ userToken: string; quoteId?: string }>) => {
    const customer = customerOf(call)
    takeOverCart(call.shop, call.body.quoteId, customer.id)
    return toRecord(customer)
  },

  /** The token comes from the link in a letter and works once. */
  'POST /api/ext/bx-user/reset-password': ({
    shop,
    body: { email, resetToken, newPassword },
  }: Call<{ email: string; resetToken: string; newPassword: string }>) => {
    // Checked before the letter is used, so a password that is too short does not cost the
    // customer their link.
    checkPassword(newPassword)
    const refusal = `Нет такого объекта с rp_token = ${resetToken}`
    const customer = findByEmail(shop, useLetter(shop, 'password', resetToken, refusal))
    // The letter and the request must lead to the same customer object. All failures share one
    // text, so the answer does not tell which part was wrong.
    if (!customer || customer !== findByEmail(shop, email)) throw new Refusal(refusal, 404)
    customer.password = newPassword
    return { user_token: openSession(shop, customer.id) }
  },

  'POST /api/user/change-password': (call: Call<{ currentPassword: string; newPassword: string }>) => {
    const customer = customerOf(call)
    if (customer.password !== call.body.currentPassword) throw new Refusal('Неправильный текущий пароль')
    checkPassword(call.body.newPassword)
    customer.password = call.body.newPassword
    return true
  },

  /** Gives a token that proves that the phone is the customer's. */
  'POST /api/ext/bx-user/confirm-phone': (call: Call<{ token: string; confirmCode: number }>) => {
    const { token, confirmCode } = call.body
    const customer = customerOf(call)
    // The code that was sent tells both the purpose and the phone, so the client cannot choose
    // either. An unknown token counts as a phone change with an empty number and is left to
    // useCode.
    const sent = getCodes(call.shop).find(code => code.token === token)
    const purpose = sent?.purpose === purposes.pushApproval ? purposes.pushApproval : purposes.phoneChange
    const phone = sent?.phone ?? ''
    useCode(call.shop, purpose, { token, phone, code: confirmCode })
    // This and the next step are reached only if useCode has not thrown.
    if (purpose === purposes.pushApproval) chooseNextDevice(call.shop, customer.id)
    return keepConfirmedPhone(call.shop, phone)
  },

  'POST /api/user/change-me': (call: Call<{ customer: Customer }>) => {
    const { shop } = call
    const customer = customerOf(call)
    // The id is taken out so that the Object.assign below cannot overwrite the record's own.
    const { id: _, extension_attributes, custom_attributes = [], ...data } = call.body.customer
    // These two follow from what the customer buys.
    delete data.loyalty_program
    delete data.redemption
    const owner = findByEmail(shop, data.email)
    // Finding oneself is no conflict: customers who keep their email must be able to save other
    // changes.
    if (owner && owner !== customer) throw new Refusal('Эта электронная почта уже занята')

    const phone = toPhone(custom_attributes.find(({ attribute_code }) => attribute_code === 'phone')?.value ?? '')
    const token = extension_attributes?.confirm_phone_token
    // A missing phone or the same one needs no confirmation. For a new number both checks come
    // before the token is dropped, so a refusal does not use it up.
    if (phone && phone !== phoneOf(customer)) {
      if (!isConfirmed(shop, token, phone)) throw new Refusal('Подтвердите новый номер телефона')
      if (findByPhone(shop, phone)) throw new Refusal('Этот номер уже зарегистрирован')
      dropConfirmedPhone(shop, token!)
    }
    // Keyed by code, so attributes that were sent replace the old ones and the rest survive.
    // Entries set after the loop win over what the client sent.
    const attributes = new Map(customer.record.custom_attributes!.map(entry => [entry.attribute_code, entry]))
    for (const entry of custom_attributes) attributes.set(entry.attribute_code, entry)
    // Stored with a leading 7 in front of the form that toPhone returns, however the customer
    // typed it.
    if (phone) attributes.set('phone', { attribute_code: 'phone', value: `7${phone}` })
    // A change of case alone is no new address and keeps the email's confirmation; any other
    // change resets it to "0".
    if (data.email.toLowerCase() !== customer.record.email.toLowerCase()) {
      attributes.set('is_email_confirmed', { attribute_code: 'is_email_confirmed', value: '0' })
    }
    Object.assign(customer.record, data, { custom_attributes: [...attributes.values()] })
    return toRecord(customer)
  },

  'GET /api/ext/bx-user/delete-user': call => {
    const customers = getCustomers(call.shop)
    const customer = customerOf(call)
    endSession(call, true)
    // The array is changed in place, and indexOf compares by identity. The customer must therefore
    // be the very object in this array, since -1 would make splice remove the last one.
    customers.splice(customers.indexOf(customer), 1)
    return { is_need_logout: true }
  },

  'GET /api/ext/bx-user/user-coupones-list': call => {
    customerOf(call)
    return offeredCoupons
  },

  'GET /api/ext/bx-user/requisites/': call => requisitesOf(call),
  'POST /api/ext/bx-user/add-requisites/': (call: Call<{ requisites: Omit<UserRequisite, 'entity_id'> }>) => {
    requisitesOf(call).push({ ...call.body.requisites, entity_id: call.shop.newId() })
    return requisitesOf(call)
  },
  'POST /api/ext/bx-user/del-requisites/': (call: Call<{ id: number | string }>) => {
    const list = requisitesOf(call)
    // The id may arrive as text, while the stored ones are compared as numbers. An id that is not
    // in the list leaves it unchanged, and the customer still gets the list back.
    const index = list.findIndex(({ entity_id }) => entity_id === Number(call.body.id))
    if (index >= 0) list.splice(index, 1)
    return list
  },
}
