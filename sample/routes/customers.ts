import { type Answers, type Call, Refusal } from '../answers'
import { customerOf, endSession } from '../customers/customerOf'
import { findByEmail, toRecord } from '../customers/customers'

/** Addresses that get the newsletter, whether their owners have an account or not. */
const newSubscribers = () => new Set<string>()

export const customers: Answers = {
  'GET /api/user/me': call => toRecord(customerOf(call)),

  'POST /api/ext/bx-user/logout': call => endSession(call),
  'GET /api/ext/bx-user/logout-all-devices': call => endSession(call, true),

  /** No letter goes out: its link would have the address in base64 behind "?confirmed=". */
  'POST /api/ext/bx-user/send-link-to-confirm-email': () => true,

  /** The letter's link names the address in base64. */
  'POST /api/ext/bx-user/email-confirmation-by-hash': ({ shop, body }: Call<{ hash: string }>) => {
    const email = Buffer.from(body.hash, 'base64url').toString()
    const attributes = findByEmail(shop, email)?.record.custom_attributes
    if (!attributes) throw new Refusal('Ссылка для подтверждения почты устарела')
    attributes.find(({ attribute_code }) => attribute_code === 'is_email_confirmed')!.value = '1'
    return { success: true, message: `Адрес ${email} подтверждён`, form_type: 'modal', email }
  },

  /** The link of the profile's letter: here too the hash is the address. */
  'GET /api/ext/bx-user/email-confirmation/:hash/:id': ({ shop, params }) => {
    const email = Buffer.from(params.hash, 'base64url').toString()
    const customer = findByEmail(shop, email)
    if (customer?.id !== Number(params.id)) throw new Refusal('Ссылка для подтверждения почты устарела')
    customer.record.custom_attributes!.find(({ attribute_code }) => attribute_code === 'is_email_confirmed')!.value =
      '1'
    return { email }
  },

  'POST /api/ext/bx-user/bind-client-to-city': (call: Call<{ city_id: number }>) => {
    customerOf(call).cityId = call.body.city_id
    return true
  },

  /** Strips that ask whom they are for are for members of the loyalty programme. */
  'GET /api/ext/bx-user/get/stretch-mark/:id/is-show': call => customerOf(call).record.loyalty_program?.status === 1,

  'POST /api/user/subscribe': ({ shop, body }: Call<{ email: string }>) => {
    const subscribers = shop.keep(newSubscribers)
    const email = body.email.toLowerCase()
    if (subscribers.has(email)) return { success: false, message: 'Вы уже подписаны на рассылку' }
    subscribers.add(email)
    return { success: true, message: 'Спасибо! Вы подписались на рассылку' }
  },

  /** Receipts come by e-mail. */
  'GET /api/ext/bx-user/electronic-checks-activation-status': () => true,
}
