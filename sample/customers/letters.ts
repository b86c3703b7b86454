import { randomUUID } from 'node:crypto'
import type { Shop } from '../Shop'

/** A letter whose link leads to a new password. */
export interface PasswordLetter {
  email: string
  /** What the link carries. */
  token: string
}
const newLetters = (): PasswordLetter[] => []

export const getLetters = (shop: Shop) => shop.keep(newLetters)

/** "Sends" the letter: its link stands in the terminal. */
export function sendPasswordLetter(shop: Shop, email: string) {
  const token = randomUUID()
  getLetters(shop).push({ email, token })
  shop.print(`${email} gets a letter with the link /customer/account/createpassword?id=${email}&token=${token}`)
}
