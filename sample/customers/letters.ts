import { randomUUID } from 'node:crypto'
import { Refusal } from '../answers'
import type { Shop } from '../Shop'
import type { StoredCustomer } from './customers'

/** A letter whose link leads to a new password, or confirms the address. */
export interface Letter {
  kind: 'password' | 'confirmation'
  email: string
  /** The secret part of the link. */
  token: string
}
/** Letters whose links can still be used. */
const newLetters = (): Letter[] => []

export const getLetters = (shop: Shop) => shop.keep(newLetters)

/** "Sends" the letter: prints its link in the terminal. */
function sendLetter(shop: Shop, kind: Letter['kind'], email: string, linkTo: (token: string) => string) {
  const token = randomUUID()
  getLetters(shop).push({ kind, email: email.toLowerCase(), token })
  shop.print(`${email} gets a letter with the link ${linkTo(token)}`)
}

export const sendPasswordLetter = (shop: Shop, email: string) =>
  sendLetter(shop, 'password', email, token => `/customer/account/createpassword?id=${email}&token=${token}`)

/** Prints both links that such a letter can have: to a page of its own, or to the home page. */
export const sendConfirmationLetter = (shop: Shop, { id, record }: StoredCustomer) =>
  sendLetter(
    shop,
    'confirmation',
    record.email,
    hash => `/customer/account/confirm_email?hash=${hash}&id=${id} (or /?confirmed=${hash})`,
  )

/** Each link works once. Gives the address that the letter went to. */
export function useLetter(shop: Shop, kind: Letter['kind'], token: string, refusal: string) {
  const letters = getLetters(shop)
  const index = letters.findIndex(letter => letter.kind === kind && letter.token === token)
  if (index < 0) throw new Refusal(refusal, 404)
  return letters.splice(index, 1)[0].email
}
