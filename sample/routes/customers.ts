/*
 * Handles the customer's session, e-mail confirmation, city and newsletter. A confirmation goes in
 * two steps: a letter is sent for the address on the account, and its hash later comes back
 * through either of two routes, which share `confirmEmail`. Newsletter addresses are kept by the
 * shop, apart from the customers.
 */
import { type Answers, type Call, Refusal } from '../answers'
import { customerOf, endSession } from '../customers/customerOf'
import { findByEmail, toRecord } from '../customers/customers'
import { sendConfirmationLetter, useLetter } from '../customers/letters'
import type { Shop } from '../Shop'

/** Addresses that get the newsletter, whether their owners have an account or not. */
const newSubscribers = () => new Set<string>()

/** Confirms the address that the letter went to. Its link works once. */
function confirmEmail(shop: Shop, hash: string) {
  const refusal = 'Ссылка для подтверждения почты устарела'
  // The letter yields an address, not a customer. If the customer has changed the address since,
  // nobody is found and the link is refused as outdated.
  const customer = findByEmail(shop, useLetter(shop, 'confirmation', hash, refusal))
  if (!customer) throw new Refusal(refusal, 404)
  customer.record.custom_attributes!.find(({ attribute_code }) => attribute_code === 'is_email_confirmed')!.value = '1'
  return customer.record.email
}

export const customers: Answers = {
  'GET /api/user/me': call => toRecord(customerOf(call)),

  'POST /api/ext/bx-user/logout': call => endSession(call),
  'GET /api/ext/bx-user/logout-all-devices': call => endSession(call, true),

  'POST /api/ext/bx-user/send-link-to-confirm-email': (call: Call<{ email: string }>) => {
    const customer = customerOf(call)
    // Compares the customers themselves: the address must already belong to the one who asks, so
    // an unsaved or another person's address gets no letter.
    if (findByEmail(call.shop, call.body.email) !== customer) throw new Refusal('Сначала сохраните новый адрес')
    sendConfirmationLetter(call.shop, customer)
    return true
  },
  'POST /api/ext/bx-user/email-confirmation-by-hash': ({ shop, body }: Call<{ hash: string }>) => {
    const email = confirmEmail(shop, body.hash)
    return { success: true, message: `Адрес ${email} подтверждён`, form_type: 'modal', email }
  },
  'GET /api/ext/bx-user/email-confirmation/:hash/:id': ({ shop, params }) => ({
    email: confirmEmail(shop, params.hash),
  }),

  'POST /api/ext/bx-user/bind-client-to-city': (call: Call<{ city_id: number }>) => {
    customerOf(call).cityId = call.body.city_id
    return true
  },

  /** Promotions that only some customers see are for members of the loyalty programme. */
  'GET /api/ext/bx-user/get/stretch-mark/:id/is-show': call => customerOf(call).record.loyalty_program?.status === 1,

  'POST /api/user/subscribe': ({ shop, body }: Call<{ email: string }>) => {
    const subscribers = shop.keep(newSubscribers)
    // Lower case makes "Anna@" and "anna@" one subscriber. A repeated address gets a normal reply
    // with `success: false`, not a refusal.
    const email = body.email.toLowerCase()
    if (subscribers.has(email)) return { success: false, message: 'Вы уже подписаны на рассылку' }
    subscribers.add(email)
    return { success: true, message: 'Спасибо! Вы подписались на рассылку' }
  },

  /** Whether receipts come by e-mail. */
  'GET /api/ext/bx-user/electronic-checks-activation-status': () => true,
}
