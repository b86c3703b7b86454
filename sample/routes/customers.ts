import { randomUUID } from 'node:crypto'
import type { Customer } from '@/data/records/customer'
import { type Answers, type Call, Refusal } from '../answers'

/** Signed-in customers, by their token. */
export const newSessions = () => new Map<string, Customer>()

export const customers: Answers = {
  'GET /api/user/me': ({ shop, query }) => {
    const customer = shop.keep(newSessions).get(query.token)
    if (!customer) throw new Refusal('Ваша сессия устарела. Войдите ещё раз', 401)
    return customer
  },

  'POST /api/ext/bx-user/logout': ({ shop, headers }) =>
    shop.keep(newSessions).delete(headers.authorization?.replace('Bearer ', '') ?? ''),

  /** No letter goes out: its link would have the address in base64 behind "?confirmed=". */
  'POST /api/ext/bx-user/send-link-to-confirm-email': () => true,

  /** The letter's link names the address in base64. */
  'POST /api/ext/bx-user/email-confirmation-by-hash': ({ shop, body }: Call<{ hash: string }>) => {
    const email = Buffer.from(body.hash, 'base64url').toString()
    const customer = [...shop.keep(newSessions).values()].find(customer => customer.email === email)
    if (!customer) throw new Refusal('Ссылка для подтверждения почты устарела')
    customer.custom_attributes = [{ attribute_code: 'is_email_confirmed', value: '1' }]
    return { success: true, message: `Адрес ${email} подтверждён`, form_type: 'modal', email }
  },

  /** Receipts come by e-mail. */
  'GET /api/ext/bx-user/electronic-checks-activation-status': () => true,

  /** For tests: a customer who has signed in already. */
  'POST /test/customers': ({ shop, body }: Call<Partial<Customer>>) => {
    const sessions = shop.keep(newSessions)
    const token = randomUUID()
    const id = 501 + sessions.size
    sessions.set(token, {
      id,
      firstname: 'Анна',
      lastname: 'Королёва',
      email: `anna${id}@example.com`,
      dob: '14.05.1990',
      gender: 2,
      custom_attributes: [
        { attribute_code: 'phone', value: `79990000${id}` },
        { attribute_code: 'is_email_confirmed', value: '1' },
      ],
      ...body,
    })
    return { token }
  },
}
