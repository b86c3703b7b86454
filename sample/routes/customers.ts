import { type Answers, type Call, Refusal } from '../answers'
import { customerOf, endSession } from '../customers/customerOf'
import { findByEmail, toRecord } from '../customers/customers'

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

  /** Receipts come by e-mail. */
  'GET /api/ext/bx-user/electronic-checks-activation-status': () => true,
}
